import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'

/** The steps of a guest's road, the last one first. Each may call those after it. */
const road = ['sharing', 'session', 'processing', 'queue']

test('the steps of the road call each other one way', () => {
  const backwards = road.flatMap((folder, step) => {
    const files = readdirSync(`src/${folder}`, { recursive: true, encoding: 'utf8' }).filter((f) => /\.tsx?$/.test(f))
    const earlier = new RegExp(`from '(?:\\.\\./)+(?:${road.slice(0, step).join('|') || 'none'})/.*'`, 'g')
    return files.flatMap((file) =>
      [...readFileSync(join('src', folder, file), 'utf8').matchAll(earlier)].map(
        ([call]) => `${folder}/${file} ${call}`,
      ),
    )
  })
  expect(backwards).toEqual([])
})

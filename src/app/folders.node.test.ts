import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'

/** The steps of a guest's road, the last one first. Each may call those after it. */
const road = ['screens', 'sharing', 'session', 'processing', 'queue']

/** Each floor may call those after it. What isn't named here is a feature beside the road, on the same floor. */
const floors = [['app'], road, ['event'], ['statistics'], ['ui'], ['shell'], ['core', 'platform', 'i18n']]

const floorOf = (folder: string) => floors.indexOf(floors.find((floor) => floor.includes(folder)) ?? road)

const isBefore = (folder: string, other: string) =>
  floorOf(folder) < floorOf(other) || (road.includes(folder) && road.indexOf(folder) < road.indexOf(other))

test('folders call each other one way', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (file) => /\/.*\.tsx?$/.test(file) && !/^test\/|^ui\/gallery\/|\.(test|gallery)\./.test(file),
  )
  const backwards = files.flatMap((file) =>
    [...readFileSync(join('src', file), 'utf8').matchAll(/(?:from |import |import\()'(\.[^']+)'/g)]
      .map(([, path = '']) => join(file, '..', path))
      .filter((called) => !called.startsWith('..') && isBefore(called.split('/')[0] ?? '', file.split('/')[0] ?? ''))
      .map((called) => `${file} calls ${called}`),
  )
  expect(backwards).toEqual([])
})

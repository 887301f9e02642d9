import { mkdirSync } from 'node:fs'
import { rename, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../../host/paths.ts'
import { makeReel } from './film/reel.mjs'
import { isFormat, looks } from './looks.ts'

const guests = ['friends', 'couple', 'kids', 'family'].map((name) => join(assetFolder, 'art/guests', `${name}.png`))

/** A short film of each look, made when somebody first asks for it. */
export function openPreviews(folder: string) {
  mkdirSync(folder, { recursive: true })
  const made = new Map<string, Promise<string | undefined>>()
  let last: Promise<unknown> = Promise.resolve()

  async function make(path: string, template: (typeof looks)[number], format: string) {
    if (await stat(path).catch(() => undefined)) return path
    const unfinished = path.replace(/mp4$/, 'new.mp4')
    await makeReel({
      ...template.sample,
      template,
      format: format.toLowerCase(),
      media: guests,
      output: unfinished,
      short: 480,
      quality: 25,
    })
    await rename(unfinished, path)
    return path
  }

  return {
    async find(format?: string, name?: string) {
      // biome-ignore lint/suspicious/noExplicitAny: typed with the films
      const look = looks.find((look: any) => `${look.name}.mp4` === name)
      if (!look || !isFormat(format)) return undefined
      const path = join(folder, `${look.name} ${format}.mp4`)
      const film = made.get(path) ?? last.then(() => make(path, look, format))
      made.set(path, film)
      last = film.catch(() => {})
      return film
    },
  }
}

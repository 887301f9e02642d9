import { mkdirSync, readdirSync, statSync } from 'node:fs'
import { rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

/** Files by their whole names, such as "us/bucket/folder/photo.jpg", in one flat folder. */
export function openObjects(data: string) {
  const folder = join(data, 'objects')
  mkdirSync(folder, { recursive: true })
  const pathOf = (name: string) => join(folder, encodeURIComponent(name))
  return {
    /** An object that can be seen is whole. */
    async put(name: string, content: Buffer) {
      const unfinished = join(data, crypto.randomUUID())
      await writeFile(unfinished, content)
      await rename(unfinished, pathOf(name))
    },
    pathOf,
    /** Their names, sorted. */
    list: (prefix = '') =>
      readdirSync(folder)
        .map((file) => decodeURIComponent(file))
        .filter((name) => name.startsWith(prefix))
        .sort(),
    sizeOf: (name: string) => statSync(pathOf(name)).size,
  }
}

import { existsSync, mkdirSync, rmSync } from 'node:fs'
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import { safeName } from '../../src/core/values/texts.ts'
import { openJson } from '../jsonFile.ts'

export const art = join(assetFolder, 'art')

/** Files of the examples are named as below assets/art. Uploaded ones belong to an event. */
type Listed = { name: string; event?: string }

export type Files = ReturnType<typeof openFiles>

/** All files that events name. A file's id is its place in the list, from 1, for good: booths know files by their ids. */
export function openFiles(data: string) {
  const stored = openJson<Listed[]>(join(data, 'files.json'), [])
  const files = stored.read()
  const folder = join(data, 'files')
  mkdirSync(folder, { recursive: true })
  const pathOf = (id: number | string) => join(folder, String(Number(id)))

  return {
    /** Puts a file of the examples on offer. `save` keeps its id. */
    offer(name: string) {
      const known = files.findIndex((file) => !file.event && file.name === name) + 1
      // Guests read the names of those for AI photos.
      return { id: known || files.push({ name }), filename: name.replace(/^(\.\.|ai)\//, '').replaceAll('/', '-') }
    },
    save: () => stored.write(files),

    /** Keeps an uploaded file. Its name may be a path, whatever that is to do here. */
    async store(file: File, event: string) {
      const filename = safeName(file.name.split(/[/\\]/).at(-1) ?? '')
      const id = files.push({ name: filename, event })
      stored.write(files)
      await writeFile(pathOf(id), file.stream())
      return { id, filename }
    },

    /** Deletes uploaded files. Those of the examples stay: an event may start again. */
    remove(ids: Iterable<number | string>) {
      for (const id of ids) rmSync(pathOf(id), { force: true })
    },

    /** Where a file lies that the event may see; undefined when there is none. */
    find(id: string, event: string) {
      const file = files[Number(id) - 1]
      if (!file || (file.event && file.event !== event)) return undefined
      const path = file.event ? pathOf(id) : join(art, file.name)
      return existsSync(path) ? path : undefined
    },
  }
}

// ZIP archives below assets/ that nobody has to keep: they are packed when they are asked for.
import { existsSync } from 'node:fs'
import { readdir, readFile } from 'node:fs/promises'
import { join, sep } from 'node:path'
import { pathToFileURL } from 'node:url'
import { assetFolder } from '../paths.ts'
import { type PackedFile, zip } from './zip.ts'

/**
 * The archive NAME.zip: what lies in the folder NAME, and what the default export of NAME.zip.mjs makes. Undefined when
 * there is neither, and for a file that exists.
 */
export async function pack(archive: string) {
  if (!archive.startsWith(assetFolder + sep) || !archive.endsWith('.zip') || existsSync(archive)) return undefined
  const files = [...(await readFolder(archive.slice(0, -4))), ...(await makeFiles(`${archive}.mjs`))]
  return files.length > 0 ? zip(files) : undefined
}

async function readFolder(folder: string): Promise<PackedFile[]> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => [])
  const paths = entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name))
  const read = async (path: string) => ({ name: path.slice(folder.length + 1), data: await readFile(path) })
  return Promise.all(paths.sort().map(read))
}

const made = new Map<string, Promise<PackedFile[]>>()

async function makeFiles(module: string) {
  if (!existsSync(module)) return []
  const files =
    made.get(module) ?? import(/* @vite-ignore */ pathToFileURL(module).href).then(({ default: make }) => make())
  made.set(module, files)
  return files
}

import { existsSync } from 'node:fs'
import { readdir, readFile } from 'node:fs/promises'
import { join, resolve, sep } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { Service } from '../service.ts'
import { type PackedFile, zip } from './zip.ts'

const packs = resolve('assets/packs')

export default {
  title: 'Asset packs',
  about: 'Themes, backgrounds and music that the booth downloads: assets/packs/, each folder as a ZIP archive.',
  open: () => ({
    'GET /*': async ({ params: { '*': name = '' } }) => {
      const path = resolve(packs, name)
      if (!path.startsWith(packs + sep)) return new Response(null, { status: 404 })
      const file = await readFile(path).catch(() => (name.endsWith('.zip') ? packFolder(path.slice(0, -4)) : undefined))
      return file
        ? new Response(file, { headers: { 'content-length': String(file.length) } })
        : new Response(null, { status: 404 })
    },
  }),
} satisfies Service

/** What lies in the folder, and what the module of its name makes: small scripts stand in for large files. */
async function packFolder(folder: string) {
  const files = [...(await readFolder(folder)), ...(await makeFiles(`${folder}.mjs`))]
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

import { readdir, readFile } from 'node:fs/promises'
import { join, resolve, sep } from 'node:path'
import type { Service } from '../service.ts'
import { zip } from './zip.ts'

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

async function packFolder(folder: string) {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => [])
  const paths = entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name))
  if (paths.length === 0) return undefined
  const files = paths.sort().map(async (path) => ({ name: path.slice(folder.length + 1), data: await readFile(path) }))
  return zip(await Promise.all(files))
}

import { readFile } from 'node:fs/promises'
import { join, resolve, sep } from 'node:path'
import { pack } from '../../host/files/packs.ts'
import { assetFolder } from '../../host/paths.ts'
import type { Service } from '../service.ts'

const packs = join(assetFolder, 'packs')

export default {
  title: 'Asset packs',
  about: 'Themes, backgrounds and music that the booth downloads: assets/packs/, each folder as a ZIP archive.',
  open: () => ({
    'GET /*': async ({ params: { '*': name = '' } }) => {
      const path = resolve(packs, name)
      if (!path.startsWith(packs + sep)) return new Response(null, { status: 404 })
      const file = (await pack(path)) ?? (await readFile(path).catch(() => undefined))
      return file
        ? new Response(file, { headers: { 'content-length': String(file.length) } })
        : new Response(null, { status: 404 })
    },
  }),
} satisfies Service

import type { Paths } from './paths.ts'
import type { Done } from './results.ts'

export const createArchives = (_paths: Paths) => ({
  unzip: async (_archive: string, _folder: string): Promise<Done> => ({ ok: false, reason: 'not built' }),
})

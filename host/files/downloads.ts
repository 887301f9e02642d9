import { mkdir, rename, rm, writeFile } from 'node:fs/promises'
import { homedir } from 'node:os'
import { join } from 'node:path'
import { flush } from '../paths.ts'
import type { Done } from '../results.ts'
import { findOwnFolders } from './ownFolders.ts'

const reportName = /^[a-z ]* - [^/\0]+-stats\.pdf$/i

/**
 * The user's own folder for downloads. The page has no path there: it can add reports, and replace them, but neither read
 * nor change anything else.
 */
export const createDownloads = (home = homedir()) => ({
  /** `content` is in base64. */
  saveReport: async (name: string, content: string): Promise<Done> => {
    // Nobody may have downloaded anything on a booth.
    const [folder = join(home, 'Downloads')] = await findOwnFolders(home, ['DOWNLOAD'])
    if (!reportName.test(name)) return { ok: false, reason: 'the name is no report’s' }
    const unfinished = join(folder, `.${name}.part`)
    try {
      await mkdir(folder, { recursive: true })
      await writeFile(unfinished, content, 'base64')
      await flush(unfinished)
      await rename(unfinished, join(folder, name))
      return { ok: true }
    } catch (error) {
      await rm(unfinished, { force: true }).catch(() => {})
      return { ok: false, reason: String((error as NodeJS.ErrnoException).code) }
    }
  },
})

// What an operator can send to a cloud drive, and the name of the folder that gets it there.
import { date } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import { twoDigits } from '../../core/values/numbers.ts'
import { externalFiles, type FileEntry, list } from '../../platform/files.ts'
import { isOriginalOf } from '../../processing/photo/outputFiles.ts'
import { undecidedFiles } from '../../queue/results.ts'

/** The results, or what the cameras took for them. */
export type FileKind = 'rendered' | 'originals'

const folders = { rendered: 'gallery', originals: 'originals' } as const

/** Each day has a folder of its own, such as "218900_2026-12-24_rendered". */
export function createFolderName(kind: FileKind) {
  const now = date()
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].map(twoDigits).join('-')
  return `${readPreferences().eventID || 0}_${day}_${kind}`
}

/** None when the folder can't be read. Thumbnails lie in a folder of their own, and stay here. */
export async function listEventFiles(kind: FileKind): Promise<readonly FileEntry[]> {
  const files = (await list(`${externalFiles}/${folders[kind]}`)) ?? []
  const undecided = [...undecidedFiles()]
  return files.filter(
    ({ name, isFolder }) => !isFolder && !undecided.some((result) => result === name || isOriginalOf(result, name)),
  )
}

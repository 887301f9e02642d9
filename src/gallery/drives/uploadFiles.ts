import { ofDevice, type Run } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { TextKey } from '../../i18n/i18n.ts'
import { exists, type FileEntry } from '../../platform/files.ts'
import { type DriveName, drives } from './drives.ts'
import { createFolderName, type FileKind, listEventFiles } from './eventFiles.ts'

export type UploadRequest = { kind: FileKind; drive: DriveName }

export type UploadProgress = { completed: number; total: number }

/** Bytes. */
const LEAST_SPACE = 100 * 1024 * 1024

/** A drive that is full, or that nobody reaches any more, would take half a minute to refuse each further file. */
const MOST_FAILURES = 3

/** After a failure, in milliseconds: the lines of event halls break off for a moment. */
const BREATH = 5000

/** Whoever looks after the event may switch a drive off from elsewhere. */
const switches = { google: 'connectGoogleDrive', dropbox: 'connectDropbox' } as const

/** Settles when no file is under way: one whose page was left may be. */
let last: Promise<unknown> = Promise.resolve()

/**
 * Sends the event's files to a drive, one after another, until nobody waits any more. Answers what there is to say in the
 * end.
 */
export async function uploadFiles(
  { kind, drive }: UploadRequest,
  run: Run,
  onProgress: (progress: UploadProgress) => void,
): Promise<TextKey> {
  const folder = createFolderName(kind)
  const files = await listEventFiles(kind)
  if (!files.length) return 'SETTING_CLOUD_NO_FILES'
  onProgress({ completed: 0, total: files.length })
  const work = last.then(() => fill(drive, folder, files, run, onProgress))
  last = work.catch(() => {})
  return work
}

async function fill(
  drive: DriveName,
  name: string,
  files: readonly FileEntry[],
  run: Run,
  onProgress: (progress: UploadProgress) => void,
): Promise<TextKey> {
  const folder = run.signal.aborted ? undefined : await drives[drive](name)
  const space = await folder?.findSpace()
  if (!folder || space === undefined) return 'SETTING_CLOUD_ERROR_UPLOAD'
  // A drive without a limit has no number here.
  if (space < LEAST_SPACE) return 'SETTING_CLOUD_LOW_SPACE'

  let completed = 0
  let failures = 0
  const queue = [...files]
  for (const [turn, file] of queue.entries()) {
    if (run.signal.aborted || failures === MOST_FAILURES || !readPreferences()[switches[drive]]) break
    // Another booth may have had it removed since.
    if (!(await exists(file.path))) continue
    const outcome = await folder.store(file)
    if (outcome === 'refused') break
    if (outcome === 'failed') {
      failures += 1
      // Once more, when all others are there.
      if (turn < files.length) queue.push(file)
      if (failures < MOST_FAILURES) await run.wait(ofDevice(BREATH))
      continue
    }
    failures = 0
    completed += 1
    onProgress({ completed, total: files.length })
  }
  return completed === files.length ? 'SETTING_CLOUD_UPLOAD_SUCCESS' : 'SETTING_CLOUD_ERROR_UPLOAD'
}

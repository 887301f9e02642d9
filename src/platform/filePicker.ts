// What operators choose files from: drives, and the user's own folders. The host decides which these are.
import { debugLog } from '../core/log/debugLog.ts'
import { getMediaType } from '../core/media/fileTypes.ts'
import { externalCache, type FileEntry, type OnProgress, remove } from './files.ts'
import { ask, gone, host } from './host.ts'

export type PickedFile = {
  /** A copy in the cache: whoever wants to keep the file copies it from there. */
  uri: string
  /** As the file is called where it was picked. */
  name: string
  type: string
  size: number
}

/** The names of the drives that are there now. */
export const listReadableDrives = () => ask(() => host.picker.listReadableDrives(), [], true)

/** All drives, and then those of the user's own folders that hold files of these media types. */
export const listPlaces = (types: readonly string[], sticksOnly: boolean) =>
  ask(() => host.picker.listPlaces(types, sticksOnly), [], true)

/** What such a folder holds of these types: folders by their names, and then files, the newest first. */
export const listPlace = (folder: string, types: readonly string[]) =>
  ask(() => host.picker.list(folder, types), [], true)

/**
 * Copies the chosen files, one after the other: their drive may be pulled out. Answers nothing when one of them can't be
 * read, or once the signal has ended it. `onProgress` learns how much of all of them is there.
 */
export async function keep(files: readonly FileEntry[], signal: AbortSignal, onProgress: OnProgress) {
  const total = files.reduce((sum, { size }) => sum + size, 0)
  const kept: PickedFile[] = []
  let before = 0
  const cancel = () => void ask(() => host.picker.cancelCopies(), undefined)
  signal.addEventListener('abort', cancel)
  for (const { path, name, size } of files) {
    const uri = `${externalCache}/picked/${crypto.randomUUID()}${/\.\w+$/.exec(name)?.[0] ?? ''}`
    const copied = await ask(() => host.picker.copy(path, uri, (done) => onProgress(before + done, total)), gone, true)
    if (copied.ok) kept.push({ uri, name, type: getMediaType(name), size })
    else debugLog(`Picked file can't be read: ${copied.reason}`)
    if (!copied.ok || signal.aborted) break
    before += size
  }
  signal.removeEventListener('abort', cancel)
  if (kept.length === files.length && !signal.aborted) return kept
  for (const { uri } of kept) remove(uri)
  return undefined
}

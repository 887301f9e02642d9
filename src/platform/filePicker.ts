// What operators choose files from: drives, and the user's own folders. The host decides which these are.
import { debugLog } from '../core/log/debugLog.ts'
import { getMediaType } from '../core/media/fileTypes.ts'
import { copy, externalCache, type FileEntry } from './files.ts'
import { ask, host } from './host.ts'

export type PickedFile = {
  /** A copy in the cache: whoever wants to keep the file copies it from there. */
  uri: string
  /** As the file is called where it was picked. */
  name: string
  type: string
  size: number
}

/** The folders that now hold files of these media types: first those of drives. */
export const listPlaces = (types: readonly string[]) => ask(() => host.picker.listPlaces(types), [], true)

/** What such a folder holds of these types: folders by their names, and then files, the newest first. */
export const listPlace = (folder: string, types: readonly string[]) =>
  ask(() => host.picker.list(folder, types), [], true)

/** Copies a chosen file: its drive may be pulled out. Answers nothing when it can't be read. */
export async function keep({ path, name, size }: FileEntry): Promise<PickedFile | undefined> {
  const extension = /\.\w+$/.exec(name)?.[0] ?? ''
  const uri = `${externalCache}/picked/${crypto.randomUUID()}${extension}`
  const done = await copy(path, uri)
  if (done.ok) return { uri, name, type: getMediaType(name), size }
  debugLog(`Picked file can't be read: ${done.reason}`)
  return undefined
}

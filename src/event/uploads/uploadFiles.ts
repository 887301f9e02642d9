import { isSameEvent } from '../../core/internet/backend.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { pathOf, readPaths } from '../files/assets.ts'
import { keepOwnFile } from '../files/downloads.ts'
import { holdsSeveral, parseFileList, type UploadedFileEntry } from '../files/fileLists.ts'
import { StateManager } from '../sync/StateManager.ts'
import { UpdatingEventData } from '../sync/UpdatingEventData.ts'
import type { PlacedFile, UploadOptions, UploadResult } from './fileSettings.ts'
import { hasBackend, sendFiles, type Uploaded } from './sendFiles.ts'
import { untilTrue } from './untilTrue.ts'

type Event = Readonly<Preferences>

/** Sends files of settings, which have them when this returns. */
export async function uploadFiles(
  event: Event,
  files: readonly PlacedFile[],
  { skipEventDataUpdate, isPhotoAICustom, onlyStored }: UploadOptions,
): Promise<UploadResult> {
  const sent = hasBackend(event) ? await sendFiles(event, files) : undefined
  const refused = { ok: true, results: sent ? [sent.answer] : [], added: [], lists: {} } as const
  const isLeftToBackend = sent && (skipEventDataUpdate || isPhotoAICustom)
  if (sent && !sent.found && (isLeftToBackend || onlyStored)) return refused

  const uploaded = sent?.found ?? nameFiles(event, files)
  const isDone = isLeftToBackend && (await isTold(event, files, uploaded))
  if (!isDone && isSameEvent(event, readPreferences())) {
    const changes = files.flatMap((file) => {
      const listed = { ...file, val: describeFiles(event, uploaded.lists[file.key] ?? []) }
      if (isLeftToBackend || holdsSeveral(file.key)) return [listed]
      // The field has the file at once, and the setting what the backend says of it.
      return sent?.found ? [file, listed] : [file]
    })
    await UpdatingEventData.shared.updateEventData(changes)
  }
  return sent && !sent.found ? refused : { ...refused, ...uploaded }
}

/** Waits until the live channel has brought the files to their settings. Answers false when it doesn't. */
async function isTold(event: Event, files: readonly PlacedFile[], { added }: Uploaded) {
  const areThere = () =>
    files.every(({ key }, position) => {
      const file = added[position]
      return file && readPaths(readPreferences(), key).includes(pathOf(key, file))
    })
  const isLeft = () => !isSameEvent(event, readPreferences())
  // What the backend tells of a setting that the booth has just changed is dropped.
  const isMissed = () => files.some(({ key }) => StateManager.shared.getEventIsUpdating(key))
  await untilTrue(() => areThere() || isLeft() || isMissed())
  return areThere()
}

/** As the event's settings hold files. Those of the older backend hold paths. */
export const describeFiles = ({ eventToken }: Event, files: readonly UploadedFileEntry[]) =>
  eventToken ? JSON.stringify(files) : files.map(({ filename }) => filename)

/** Without a backend the booth names its files itself. They join others only where a setting holds several. */
function nameFiles(event: Event, files: readonly PlacedFile[]): Uploaded {
  const lists: Uploaded['lists'] = {}
  const added = files.map(({ key, val }) => {
    // Settings of the older backend know a file by its path alone.
    const id = event.eventToken && !hasBackend(event) ? crypto.randomUUID() : val
    const file = { id, filename: event.eventToken ? getNameFromPath(val) : val }
    keepOwnFile(event, file.id, val)
    lists[key] = [...(holdsSeveral(key) ? (lists[key] ?? readFiles(key)) : []), file]
    return file
  })
  return { added, lists }
}

/** The files that a setting holds. */
export function readFiles(key: string, now = readPreferences()): UploadedFileEntry[] {
  if (!now.eventToken) return readPaths(now, key).map((path) => ({ id: path, filename: path }))
  return parseFileList(listNodes(now.eventData ?? []).find((node) => node.key === key)?.value)
}

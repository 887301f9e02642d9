import { isSameEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { UploadedFileEntry } from '../files/fileLists.ts'
import { onRefusal } from '../sync/deliver.ts'
import { UpdatingEventData } from '../sync/UpdatingEventData.ts'
import { deleteAssets, type FileRemoval } from './fileSettings.ts'
import { describeFiles, readFiles } from './uploadFiles.ts'

/**
 * Leaves a setting only these of its files, in this order, here and at the backend. The others go, and so does what `more`
 * names. Answers false when the backend refuses: the setting is as it was then, and the caller tells the operator.
 */
export async function keepFiles(key: string, files: readonly UploadedFileEntry[], more: readonly FileRemoval[] = []) {
  const event = readPreferences()
  const before = readFiles(key, event)
  let isRefused = false
  const stop = onRefusal((keys, told) => {
    isRefused ||= keys.includes(key)
    for (const own of [key, ...more.map(({ key }) => key)]) told.add(own)
  })
  await deleteAssets([...more, { key, val: describeFiles(event, files) }])
  stop()
  if (isRefused && isSameEvent(event, readPreferences()))
    await UpdatingEventData.shared.updateEventData([{ key, val: describeFiles(event, before) }])
  return !isRefused
}

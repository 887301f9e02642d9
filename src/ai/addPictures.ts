import { type EventIdentity, isSameEvent } from '../core/internet/backend.ts'
import { readPreferences } from '../core/preferences.ts'
import { readListSetting } from '../event/lists.ts'
import { dataUploader } from '../event/sync/dataUploader.ts'
import { isStored, type UploadResult, uploadAssets } from '../event/uploads/fileSettings.ts'
import { type ChosenFile, placeFiles } from '../event/uploads/placeFiles.ts'

type Id = number | string

/** A list that tells something about pictures, and what it is told of new ones. */
type Description = { list: string; describe: (ids: Id[]) => object }

/** Adds pictures to the event's own, and what belongs to them to its list. A picture that has not arrived gets no entry. */
export async function addPictures(
  files: readonly ChosenFile[],
  { list, describe }: Description,
): Promise<UploadResult> {
  const event = readPreferences()
  readEntries(event, list)
  const result = await uploadAssets(await placeFiles(files), { isPhotoAICustom: true, onlyPictures: true })
  if (result.ok && isStored(result)) {
    // Another booth may have written to it while the pictures were on their way.
    const entries = readEntries(event, list)
    dataUploader([{ key: list, val: JSON.stringify([...entries, describe(result.added.map(({ id }) => id))]) }])
  }
  return result
}

function readEntries(event: EventIdentity, list: string) {
  const entries = isSameEvent(event, readPreferences()) && readListSetting(list)
  if (!entries) throw new Error(`${list} is no list of this event that a picture could join`)
  return entries
}

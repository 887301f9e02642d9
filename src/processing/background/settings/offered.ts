import type { Preferences } from '../../../core/preferences.ts'
import { defaultTree } from '../../../core/tree/defaultTree.ts'
import { listNodes } from '../../../core/tree/settingsTree.ts'
import { parseFileList, type UploadedFileEntry } from '../../../event/files/fileLists.ts'

const isChoice = ({ key }: { key?: string }) => key === 'bg_background_files_selected'

const shipped = listNodes(defaultTree).find(isChoice)?.detail?.default_files as UploadedFileEntry[]

/** The pictures of the gallery that the event's backend knows. Events without a settings tree have those of the booth. */
export function readOffered({ eventData }: Readonly<Preferences>) {
  if (!eventData) return shipped
  const details = listNodes(eventData)
    .filter(isChoice)
    .flatMap(({ detail }) => detail ?? [])
  return parseFileList(details.find(({ key, values }) => key === 'default_files' && values)?.values)
}

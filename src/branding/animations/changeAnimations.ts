// What the buttons of the page do. It shows what the record holds, and so does everybody else.
import type { Preferences } from '../../core/preferences.ts'
import { isSameId } from '../../core/values/texts.ts'
import { pathOf, readPaths } from '../../event/files/assets.ts'
import type { UploadedFileEntry } from '../../event/files/fileLists.ts'
import { FileUploadError, type UploadResult, uploadAssets } from '../../event/uploads/fileSettings.ts'
import { keepFiles } from '../../event/uploads/keepFiles.ts'
import { placeFiles } from '../../event/uploads/placeFiles.ts'
import { readFiles } from '../../event/uploads/uploadFiles.ts'
import type { PickedFile } from '../../platform/filePicker.ts'
import { fileSettingOf } from '../../settings/files/fileSetting.ts'

type Id = UploadedFileEntry['id']

export type Animation = {
  id: Id
  /** Where the booth's copy lies. */
  path: string
  isHere: boolean
}

/** The files of a setting, as the record has them. */
export function listAnimations(key: string, now: Readonly<Preferences>): Animation[] {
  const here = readPaths(now, key)
  return readFiles(key, now).map((file) => {
    const path = pathOf(key, file)
    return { id: file.id, path, isHere: here.includes(path) }
  })
}

const findPosition = (files: readonly UploadedFileEntry[], id: Id) => files.findIndex((file) => isSameId(file.id, id))

/** Adds a file to a setting, or puts it in the place of one that it has. That one stays until the new one is stored. */
export async function storeAnimation(key: string, file: PickedFile, replaced?: Id): Promise<UploadResult> {
  const { options } = fileSettingOf({ key })
  const result = await uploadAssets(await placeFiles([{ key, file }]), { ...options, onlyStored: true })
  const [added] = result.ok ? result.added : []
  if (!added || replaced === undefined) return result

  // The backend may have dropped the old one by itself, and another booth may have changed the list.
  const files = readFiles(key)
  const rest = files.filter(({ id }) => !isSameId(id, added.id))
  const position = findPosition(rest, replaced)
  if (position < 0 || rest.length === files.length) return result
  const isDone = await keepFiles(key, rest.with(position, added))
  return isDone ? result : { ok: false, text: FileUploadError.NONE }
}

/** Takes a file out of a setting, and off the booth. Answers false when the backend refuses: it is there again then. */
export async function removeAnimation(key: string, id: Id) {
  const files = readFiles(key)
  const position = findPosition(files, id)
  return position < 0 || keepFiles(key, files.toSpliced(position, 1))
}

/** The theme's own animation plays again. */
export const removeAllAnimations = (key: string) => keepFiles(key, [])

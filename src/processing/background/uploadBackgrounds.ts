/*
 * Places the picked files under `resources/custom-` and their names, then hands them to one
 * upload, which has to wait for what `placeFiles` answers.
 */
import { uploadAssets } from '../../event/uploads/fileSettings.ts'
import { placeFiles } from '../../event/uploads/placeFiles.ts'
import type { PickedFile } from '../../platform/filePicker.ts'

/** Adds pictures to the operator's own backgrounds. */
export async function uploadBackgrounds(picked: readonly PickedFile[]) {
  const target = (name: string) => `resources/custom-${name}`
  const assets = await placeFiles(picked.map((file) => ({ key: 'bg_background_files_user', target, file })))
  return uploadAssets(assets, { skipEventDataUpdate: true })
}

// Pictures that operators add to the backgrounds.
import { updatePreferences } from '../../core/preferences.ts'
import { pathOf } from '../../event/files/assets.ts'
import { uploadAssets } from '../../event/uploads/fileSettings.ts'
import { keepFiles } from '../../event/uploads/keepFiles.ts'
import { placeFiles } from '../../event/uploads/placeFiles.ts'
import { readFiles } from '../../event/uploads/uploadFiles.ts'
import type { PickedFile } from '../../platform/filePicker.ts'
import { withGallery } from './chosenBackgrounds.ts'

const key = 'bg_background_files_user'

export async function uploadBackgrounds(picked: readonly PickedFile[]) {
  const target = (name: string) => `resources/custom-${name}`
  const assets = await placeFiles(picked.map((file) => ({ key, target, file })))
  return uploadAssets(assets, { skipEventDataUpdate: true, onlyPictures: true })
}

/** Removes one with its file, here and at the backend. Answers false when that refuses: the background is there again then. */
export async function deleteBackground(path: string) {
  // Whatever still names a file keeps it.
  updatePreferences((now) => {
    const { selectedPaths, stripBackgrounds, randomFixedPath } = now.selectedPhotoFilters.backgroundGallery
    const isOther = (one: string) => one !== path
    return withGallery(now, {
      selectedPaths: selectedPaths.filter(isOther),
      stripBackgrounds: stripBackgrounds.filter(isOther),
      randomFixedPath: randomFixedPath === path ? '' : randomFixedPath,
    })
  })

  const others = readFiles(key).filter((file) => pathOf(key, file) !== path)
  return keepFiles(key, others, [{ key: 'bg_background_files_selected', val: null }])
}

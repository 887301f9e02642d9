import { date } from '../core/clock.ts'
import { readPreferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import { FileUploadError, getUploadRequirements, type UploadResult } from '../event/uploads/fileSettings.ts'
import { remove } from '../platform/files.ts'
import { loadPicture } from '../platform/pictures.ts'
import { saveFiles } from '../settings/files/changeFiles.ts'
import type { OneFile } from '../settings/files/fileSetting.ts'
import type { UploadSlot } from '../ui/sheet/SettingsBottomSheet.tsx'
import type { OverlayType } from './tables.ts'

/** For `FileEditor`: a chosen picture becomes an overlay of this session type. */
export const toSetting = (key: OverlayType, customData: TemplateLayout): OneFile => ({
  key,
  customData,
  target() {
    const { eventID } = readPreferences()
    const time = date().getTime()
    return `overlays/${eventID ?? time}_${eventID}_${key}_${time}`
  },
  options: { isCustomOverlay: true },
  types: 'photo',
  success: 'SETTINGS_PHOTO_OVERLAYS_ADDED',
})

/** Nobody could take photos with what is no picture, whatever its name says. */
export async function saveOverlay(setting: OneFile, chosen: readonly UploadSlot[]): Promise<UploadResult | undefined> {
  const { uri = '', size = 0 } = chosen[0] ?? {}
  // One that is too large is refused anyway, and would take much memory to look at.
  const limit = getUploadRequirements(setting.key, readPreferences().eventData)
  const isTooLarge = limit > 0 && size > limit * 1_000_000
  if (!isTooLarge && !(await isPicture(uri))) {
    remove(uri)
    return { ok: false, text: FileUploadError.TYPE }
  }
  return saveFiles(setting, chosen)
}

async function isPicture(path: string) {
  const picture = await loadPicture(path)
  picture?.close()
  return !!picture
}

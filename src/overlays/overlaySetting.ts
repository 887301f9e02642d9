/*
 * Builds the setting that stores one picture as an overlay, with its layout attached and its
 * target worked out when asked for.
 */
import { date } from '../core/clock.ts'
import { readPreferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import type { OneFile } from '../settings/files/fileSetting.ts'
import type { OverlayType } from './tables.ts'

/** For `FileEditor`: a chosen picture becomes an overlay of this session type. */
export const overlaySettingOf = (key: OverlayType, customData: TemplateLayout): OneFile => ({
  key,
  customData,
  // Event 5, key photo and time 1000 give `overlays/5_5_photo_1000`; the time keeps later files of
  // an event apart.
  target() {
    const { eventID } = readPreferences()
    const time = date().getTime()
    return `overlays/${eventID ?? time}_${eventID}_${key}_${time}`
  },
  options: { isCustomOverlay: true, onlyPictures: true },
  types: 'photo',
  success: 'SETTINGS_PHOTO_OVERLAYS_ADDED',
})

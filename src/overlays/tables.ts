// What the pages of photo and video overlays differ in.
import type { KalvionSessionType } from '../core/enums.ts'
import type { TemplateLayout } from '../core/records.ts'
import { getCustomPhotoOverlays, getCustomVideoOverlays } from '../event/files/customOverlays.ts'
import type { TextKey } from '../i18n/i18n.ts'
import type { IconName } from '../ui/Icon.tsx'
import {
  defaultOverlayPhotoLandscape,
  defaultOverlayPhotoPortrait,
  defaultOverlayPhotoSquare,
  defaultOverlayVideoLandscape1,
  defaultOverlayVideoLandscape2,
  defaultOverlayVideoPortrait1,
  defaultOverlayVideoPortrait2,
  defaultOverlayVideoSquare,
} from './layouts.ts'

/** The session types that have overlays, by what these are called. */
export const overlayNames = {
  photo: 'SETTINGS_PHOTO_OVERLAYS_CUSTOM_PHOTO',
  photo_ai: 'SETTINGS_PHOTO_OVERLAYS_CUSTOM_AIPHOTO',
  animatedgif: 'SETTINGS_PHOTO_OVERLAYS_CUSTOM_PHOTOGIF',
  slomo: 'SETTINGS_PHOTO_OVERLAYS_CUSTOM_SLOMO',
  animatedvideogif: 'SETTINGS_PHOTO_OVERLAYS_CUSTOM_GIFVIDEO',
  video: 'SETTINGS_PHOTO_OVERLAYS_CUSTOM_VIDEO',
  boomerang: 'SETTINGS_PHOTO_OVERLAYS_CUSTOM_BOOMERANG',
} as const satisfies Partial<Record<KalvionSessionType, TextKey>>

export type OverlayType = keyof typeof overlayNames

/** A size that an own overlay can have. */
export type OverlaySize = { title: TextKey; icon: IconName; layout: () => TemplateLayout }

/** `place` is that of its overlays in the answer of `list`, `title` what the manager calls them when that is not `label`. */
type Tab = { type: OverlayType; label: TextKey; title?: TextKey; place: number }

/** The first one is chosen at first. */
type Choices<Choice> = readonly [Choice, ...Choice[]]

export type OverlayTable = {
  tabs: Choices<Tab>
  /** The tabs are a row that scrolls sideways. */
  scroll?: boolean
  list: typeof getCustomPhotoOverlays
  sizes: Choices<OverlaySize>
  /** What else is said of the file. */
  format?: TextKey
  /** The page that removes them, which is called like its key. */
  manager: 'SETTINGS_PHOTO_OVERLAYS_MANAGE' | 'SETTINGS_VIDEO_OVERLAYS_MANAGE'
}

export const photoOverlays: OverlayTable = {
  tabs: [
    { type: 'photo', label: 'MENU_OPTION_PHOTO', place: 0 },
    { type: 'photo_ai', label: 'MENU_OPTION_PHOTO_AI', place: 1 },
    { type: 'animatedgif', label: 'MENU_OPTION_PHOTO_GIF', place: 2 },
  ],
  list: getCustomPhotoOverlays,
  sizes: [
    { title: 'SETTINGS_CUSTOM_OVERLAY_PORTRAIT', icon: 'portrait', layout: defaultOverlayPhotoPortrait },
    { title: 'SETTINGS_CUSTOM_OVERLAY_LANDSCAPE', icon: 'landscape', layout: defaultOverlayPhotoLandscape },
    { title: 'SETTINGS_CUSTOM_OVERLAY_SQUARE', icon: 'square', layout: defaultOverlayPhotoSquare },
  ],
  format: 'SETTINGS_CUSTOM_OVERLAY_UPLOAD_FORMAT',
  manager: 'SETTINGS_PHOTO_OVERLAYS_MANAGE',
}

export const videoOverlays: OverlayTable = {
  tabs: [
    { type: 'slomo', label: 'MENU_OPTION_SLOMO', place: 1 },
    { type: 'animatedvideogif', label: 'MENU_OPTION_BURST', title: 'MENU_OPTION_VIDEO_GIF', place: 3 },
    { type: 'video', label: 'MENU_OPTION_VIDEO', place: 0 },
    { type: 'boomerang', label: 'MENU_OPTION_BOOMERANG', place: 2 },
  ],
  scroll: true,
  list: getCustomVideoOverlays,
  sizes: [
    { title: 'SETTINGS_CUSTOM_OVERLAY_PORTRAIT1', icon: 'portrait', layout: defaultOverlayVideoPortrait1 },
    { title: 'SETTINGS_CUSTOM_OVERLAY_PORTRAIT2', icon: 'portrait', layout: defaultOverlayVideoPortrait2 },
    { title: 'SETTINGS_CUSTOM_OVERLAY_LANDSCAPE1', icon: 'landscape', layout: defaultOverlayVideoLandscape1 },
    { title: 'SETTINGS_CUSTOM_OVERLAY_LANDSCAPE2', icon: 'landscape', layout: defaultOverlayVideoLandscape2 },
    { title: 'SETTINGS_CUSTOM_OVERLAY_SQUARE', icon: 'square', layout: defaultOverlayVideoSquare },
  ],
  manager: 'SETTINGS_VIDEO_OVERLAYS_MANAGE',
}

// What the two pages that manage templates list, in this order.
import { getCustomPhotoOverlays, getCustomVideoOverlays } from '../../event/files/customOverlays.ts'
import type { designFields } from '../../event/files/overlays.ts'
import type { TextKey } from '../../i18n/i18n.ts'

/**
 * The order of `cards` is that on the page. `readCards` takes `list` out of each card and puts the
 * files found there in its place.
 */
type Family = {
  subtitle: TextKey
  getFiles: typeof getCustomPhotoOverlays
  /** Of each kind its title, and the place of its list among those of `getFiles`. */
  cards: readonly { key: string; title: TextKey; list: number }[]
  /**
   * Preferences whose designs `useOverlays` joins for the details; a field without a value adds
   * nothing.
   */
  designs: readonly (typeof designFields)[number][]
}

const photo: Family = {
  subtitle: 'MENU_OPTION_PHOTO',
  getFiles: getCustomPhotoOverlays,
  cards: [
    { key: 'photo', title: 'MENU_OPTION_PHOTO', list: 0 },
    { key: 'photoAI', title: 'MENU_OPTION_PHOTO_AI', list: 1 },
    { key: 'gif', title: 'MENU_OPTION_PHOTO_GIF', list: 2 },
  ],
  designs: ['photoTemplateDesign', 'photoAITemplateDesign', 'photoBurstPhotoTemplateDesign'],
}

/**
 * The page begins with slomo, whose files are the second list, so a card that moves has to keep
 * its number. The order of `designs` is free, since details are found by path.
 */
const video: Family = {
  subtitle: 'MENU_OPTION_VIDEO',
  getFiles: getCustomVideoOverlays,
  cards: [
    { key: 'slomo', title: 'MENU_OPTION_SLOMO', list: 1 },
    { key: 'gif', title: 'MENU_OPTION_VIDEO_GIF', list: 3 },
    { key: 'video', title: 'MENU_OPTION_VIDEO', list: 0 },
    { key: 'boomerang', title: 'MENU_OPTION_BOOMERANG', list: 2 },
  ],
  designs: ['slomoTemplateDesign', 'videoTemplateDesign', 'boomerangTemplateDesign', 'photoBurstVideoTemplateDesign'],
}

/**
 * The keys are the types that `useOverlays` takes.
 */
export const families = { photo, video }

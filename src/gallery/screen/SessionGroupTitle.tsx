/*
 * Builds a group's title from its kind of session and its count, and leaves the drawing to the
 * shared GroupTitle, to which closed and onPress pass unchanged.
 */
import type { KalvionSessionType } from '../../core/enums.ts'
import { type TextKey, useTranslation, withCount } from '../../i18n/i18n.ts'
import { GroupTitle } from '../../ui/lists/GroupTitle.tsx'
import type { Group } from './tiles/rows.ts'

const titles: Partial<Record<KalvionSessionType, TextKey>> = {
  photo_ai: 'SETTINGS_PHOTO_AI',
  photo: 'MENU_OPTION_PHOTO',
  mosaic: 'MENU_OPTION_MOSAIC',
  slomo: 'MENU_OPTION_SLOMO',
  animatedvideogif: 'MENU_OPTION_VIDEO_GIF',
  animatedgif: 'MENU_OPTION_PHOTO_GIF',
  video: 'MENU_OPTION_VIDEO',
  boomerang: 'MENU_OPTION_BOOMERANG',
}

/** Opens and closes the photos of a kind of session. */
export function SessionGroupTitle({ sessionType, items, ...button }: Group & { closed: boolean; onPress: () => void }) {
  const { t } = useTranslation()
  // A kind missing from the table gives undefined, and then t isn't called at all.
  const title = titles[sessionType]
  return <GroupTitle {...button} title={withCount(title ? t(title) : '', items.length)} />
}

/*
 * Draws the title of one gallery group as a button with the translated kind of session, its number
 * of files and an arrow. It keeps no state: closed comes from the parent, which has to flip it
 * when onPress runs.
 */
import type { KalvionSessionType } from '../../core/enums.ts'
import { type TextKey, useTranslation, withCount } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import css from './tiles/GalleryTiles.module.css'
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

/** Opens and closes the group below it. */
export function GroupTitle({ sessionType, items, closed, onPress }: Group & { closed: boolean; onPress: () => void }) {
  const { t } = useTranslation()
  // The table is partial: a kind without an entry passes empty text to withCount, together with
  // the count.
  const title = titles[sessionType]
  return (
    <button type="button" className={css.group} aria-expanded={!closed} onClick={onPress}>
      <span data-text>{withCount(title ? t(title) : '', items.length)}</span>
      <span data-text>
        <Icon name={closed ? 'arrow_up' : 'arrow_down'} />
      </span>
    </button>
  )
}

import type { WorkflowStyle } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { Picture } from '../../Picture.tsx'
import css from './StyleTile.module.css'

/** Tiles are square, and have up to 250 points. */
const LONGEST = 350
/** In a corner of one. */
const LONGEST_SMALL = 100

type Props = { style: WorkflowStyle; chosen: boolean; onPress: () => void }

/** A style as guests see it: its picture, and small in the corners what else goes into theirs. */
export function StyleTile({ style: { title, preview, mask, compositions }, chosen, onPress }: Props) {
  const { t } = useTranslation()
  return (
    <button
      type="button"
      className={css.tile}
      aria-label={title}
      aria-pressed={chosen}
      // A double tap chooses, too.
      onClick={({ detail }) => (chosen && detail > 1) || onPress()}
    >
      <span className={css.frame}>
        <Icon name="picture" size={48} />
        <Picture address={preview} longest={LONGEST} />
        {mask && (
          <span className={css.mask}>
            <Picture address={mask} longest={LONGEST_SMALL} />
          </span>
        )}
        {compositions && (
          <>
            <small>
              {compositions.length} {t(compositions.length === 1 ? 'IMAGE' : 'IMAGES')}
            </small>
            {compositions.slice(1, 4).map((address) => (
              <span key={address} className={css.other}>
                <Picture address={address} longest={LONGEST_SMALL} />
              </span>
            ))}
          </>
        )}
      </span>
      <b>{title}</b>
    </button>
  )
}

import { useMemo } from 'react'
import { getNameFromPath } from '../../../core/media/fileTypes.ts'
import type { WorkflowStyle } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { fileAddress } from '../../../platform/files.ts'
import { usePreview } from '../../../ui/picker/usePreview.ts'
import css from './StyleTile.module.css'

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
        <Picture address={preview} />
        {mask && (
          <span className={css.mask}>
            <Picture address={mask} />
          </span>
        )}
        {compositions && (
          <>
            <small>
              {compositions.length} {t(compositions.length === 1 ? 'IMAGE' : 'IMAGES')}
            </small>
            {compositions.slice(1, 4).map((address) => (
              <span key={address} className={css.other}>
                <Picture address={address} />
              </span>
            ))}
          </>
        )}
      </span>
      <b>{title}</b>
    </button>
  )
}

const Picture = ({ address }: { address: string }) =>
  address.startsWith('file:') ? (
    <SmallCopy path={address} />
  ) : (
    <img src={fileAddress(address)} alt="" decoding="async" />
  )

/** What operators upload may be as large as their cameras make it. */
function SmallCopy({ path }: { path: string }) {
  const copy = usePreview(useMemo(() => ({ path, name: getNameFromPath(path), modified: 0 }), [path]))
  return copy && <img src={copy} alt="" decoding="async" />
}

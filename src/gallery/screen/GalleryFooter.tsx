/*
 * Chooses what stands at the bottom of the gallery. While files are being selected it is the
 * button that shares or removes them, with their number. Otherwise it is the share button, or,
 * while downloads are switched on, the count of those pending with a button to stop.
 */
import { useTranslation, withCount } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import type { Sync } from '../sync/useSync.tsx'
import css from './GalleryOverview.module.css'
import type { Selecting } from './useSelecting.ts'

type Props = {
  selecting: Selecting
  sync: Sync
  canShare: boolean
  onRemove: () => void
  onStopSync: () => void
}

/** What can be done with the chosen files, or with a download that is under way. */
export function GalleryFooter({ selecting, sync, canShare, onRemove, onStopSync }: Props) {
  const { t } = useTranslation()
  const { mode, selected, multiShareSelected } = selecting
  // Selecting comes first: the count of downloads stays hidden until it ends, even if some are
  // pending.
  if (mode) {
    return (
      <SettingsFooter
        bottomButtonText={withCount(
          t(mode === 'share' ? 'SETTINGS_SHARE' : 'SETTINGS_REMOVE_SELECTED'),
          selected.length,
        )}
        bottomButtonDisabled={selected.length === 0}
        bottomButtonPress={mode === 'share' ? multiShareSelected : onRemove}
      />
    )
  }
  if (!sync.mode) {
    return (
      canShare && (
        <button
          type="button"
          className={css.share}
          aria-label={t('SETTINGS_SHARE')}
          onClick={() => selecting.start('share')}
        >
          <Icon name="general" />
        </button>
      )
    )
  }
  // The downloads may stay switched on with nothing left to fetch, and then there is no footer at
  // all.
  if (sync.pending === 0) return null
  return (
    <SettingsFooter bottomButtonText={t('BTN_DONE')} bottomButtonPress={onStopSync}>
      {t('GALLERY_PENDING_DOWNLOADS')} <b>{sync.pending}</b>
    </SettingsFooter>
  )
}

/*
 * Fits the settings header to what the gallery is doing. Selecting changes the title, hides the
 * options and offers a way to close; only sharing also offers to select all.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { useLayoutVariant } from '../../ui/layout.ts'
import type { Sync } from '../sync/useSync.tsx'
import type { GalleryAccessTarget } from './access.ts'
import type { Selecting } from './useSelecting.ts'

type Props = {
  selecting: Selecting
  sync: Sync
  /** Guests browse here for the whole evening. */
  isHeld: boolean
  /**
   * The options and the overview are asked for here, not opened: the page decides whether a
   * passcode comes first.
   */
  checkAccess: (target: GalleryAccessTarget) => void
}

export function GalleryHeader({ selecting, sync, isHeld, checkAccess }: Props) {
  const { t } = useTranslation()
  const { mode, selected, allSelected, toggleAll, resetSelection } = selecting
  const titles = {
    share: { title: t('GALLERY_SELECT_MEDIA_TO_SHARE'), subtitle: t('MENU_GALLERY') },
    remove: { title: t('GALLERY_SELECT_MEDIA_TO_REMOVE') },
  }
  // Going back is blocked while selecting, so closing the selection comes first. `allSelected`
  // counts only with something selected, so an empty gallery never shows as fully chosen.
  return (
    <SettingsHeader
      {...(mode ? titles[mode] : { title: t('MENU_GALLERY') })}
      transparentHeader
      smallerSize={useLayoutVariant() === 'landscape'}
      backDisabled={!!mode || isHeld}
      enableGalleryOptions={!mode}
      enableOnlineSync={sync.mode === 'online'}
      onModalOptions={() => checkAccess('manageOptions')}
      onShowReview={() => checkAccess('pendingOverview')}
      enableSelectAll={mode === 'share'}
      allSelected={allSelected && selected.length > 0}
      onConfirm={toggleAll}
      enableCloseRight={!!mode}
      onClose={resetSelection}
    />
  )
}

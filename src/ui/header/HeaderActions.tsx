/*
 * Draws the row of buttons on the right of a header from one flat set of properties, which the
 * header passes on whole. For most buttons a switch decides whether they stand there, and a press
 * goes to a callback of the page or the header. The small components below take the same
 * properties and pick out what they need. The star and the lost printer also read the stored
 * preferences, so the page need not hand in that state.
 */
import { updatePreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../Icon.tsx'
import { Tile } from '../Tile.tsx'
import type { TapGuard } from '../touch/useTapGuard.ts'
import { CustomIcon } from './CustomIcon.tsx'
import { toggleFavorite } from './favorites.ts'
import css from './HeaderActions.module.css'

/** Switches for the buttons on the right of a header, in the order in which they stand, with what they need. */
export type HeaderActionsProps = {
  enableSearch?: boolean

  enableGalleryOptions?: boolean
  /**
   * Draws nothing alone. Together with enableGalleryOptions it changes the icon and colour of that
   * button and adds the one that calls onShowReview.
   */
  enableOnlineSync?: boolean
  onModalOptions?: () => void
  onShowReview?: () => void

  /** Whether the menu shows; without a value there is no button for it. */
  showToggleMenu?: boolean
  toggleShowMenu?: () => void

  enableFavorite?: boolean
  /** The page that the star marks. */
  pageKey?: string
  /**
   * The star stores title and subtitle along with the page, the subtitle as its section.
   */
  title?: string
  subtitle?: string

  enableDelete?: boolean
  onDelete?: () => void
  enableMore?: boolean
  onMore?: () => void
  enableRefresh?: boolean
  onRefresh?: () => void
  enableMenu?: boolean

  enableFaceRecognition?: boolean
  /**
   * Only the length is read. Missing or empty, it hides the people button even while
   * enableFaceRecognition is on.
   */
  peopleInPhoto?: readonly unknown[]

  /** The print box is chosen but not found. */
  printerNotFound?: boolean
  /** The picture on the screen. */
  mediaPath?: string
  onReConnect?: () => void

  enableSeen?: boolean
  onSeenPress?: () => void
  enableConfirm?: boolean
  enableSelectAll?: boolean
  allSelected?: boolean
  /**
   * Shared by the confirm button and the select-all button. allSelected changes only the icon and
   * label of the latter, so the page itself has to tell selecting from deselecting.
   */
  onConfirm?: () => void
  /** Dims the buttons that act on a choice, as long as there is none. */
  confirmDisabled?: boolean
  /**
   * With confirmDisabled this button looks dimmed but can still be pressed, while the confirm,
   * seen, select-all and menu toggle buttons are really disabled.
   */
  enableOverview?: boolean
  onOverview?: () => void
  enableCloseRight?: boolean
  onClose?: () => void

  /** An operator's own pictures (paths) and colours for the arrow, which the confirm button shares, and for the cross. */
  arrowIcon?: string
  arrowColor?: string
  arrowColorBg?: string
  closeIcon?: string
  closeColor?: string
  closeColorBg?: string
}

type Props = HeaderActionsProps & {
  /**
   * The same guard that the header's back and menu buttons go through.
   */
  guard: TapGuard
  /** The page shows only what matches a search term. */
  searching: boolean
  onSearch: () => void
  /**
   * The header has already wrapped this in the guard, so the tile calls it directly.
   */
  onMenu: () => void
}

export function HeaderActions(props: Props) {
  const { t } = useTranslation()
  const { enableOnlineSync, showToggleMenu, peopleInPhoto = [], allSelected, confirmDisabled } = props
  const active = 'var(--settings-favorite-active)'
  return (
    <div className={css.actions}>
      {props.enableSearch && (
        <Tile
          icon="search"
          label={t('SEARCH_BTN')}
          color={props.searching ? active : undefined}
          onPress={props.onSearch}
        />
      )}
      {props.enableGalleryOptions && (
        <Tile
          icon={enableOnlineSync ? 'gallery_sync_enabled' : 'gallery_sync_disabled'}
          label={t('LABEL_GALLERY_OPTIONS')}
          color={enableOnlineSync ? 'var(--settings-onlinesync-active)' : undefined}
          onPress={props.onModalOptions}
        />
      )}
      {props.enableGalleryOptions && enableOnlineSync && (
        <Tile icon="overview" label={t('GALLERY_PENDING_DOWNLOAD_TITLE')} onPress={props.onShowReview} />
      )}
      {showToggleMenu !== undefined && (
        <Tile
          icon={showToggleMenu ? 'menu_hide' : 'menu_show'}
          label={t(showToggleMenu ? 'LABEL_HIDE_MENU' : 'LABEL_SHOW_MENU')}
          disabled={confirmDisabled}
          onPress={props.toggleShowMenu}
        />
      )}
      {props.enableFavorite && <FavoriteButton {...props} />}
      {props.enableDelete && <Tile icon="trash" label={t('BTN_DELETE')} onPress={props.onDelete} />}
      {props.enableMore && <Tile icon="more" label={t('LABEL_MORE')} onPress={props.onMore} />}
      {props.enableRefresh && <Tile icon="refresh" label={t('CLOSE_EVENT_REFRESH')} onPress={props.onRefresh} />}
      {props.enableMenu && <Tile icon="menu" label={t('LABEL_MENU')} onPress={props.onMenu} />}
      {props.enableFaceRecognition && peopleInPhoto.length > 0 && (
        <Tile label={t('LABEL_PEOPLE')} className={css.people} onPress={props.onRefresh}>
          <b>{peopleInPhoto.length}</b>
          <Icon name="person" size={20} />
        </Tile>
      )}
      <PrinterLost {...props} />
      {props.enableSeen && (
        <Tile icon="seen" label={t('LABEL_SEEN')} disabled={confirmDisabled} onPress={props.onSeenPress} />
      )}
      {props.enableConfirm && <ConfirmButton {...props} />}
      {props.enableSelectAll && (
        <Tile
          icon={allSelected ? 'deselect_all' : 'select_all'}
          label={t(allSelected ? 'LABEL_DESELECT_ALL' : 'LABEL_SELECT_ALL')}
          disabled={confirmDisabled}
          onPress={props.onConfirm}
        />
      )}
      {props.enableOverview && (
        <Tile
          icon="overview"
          label={t('QUEUE_OVERVIEW_TITLE')}
          className={confirmDisabled ? css.dimmed : undefined}
          onPress={props.onOverview}
        />
      )}
      {props.enableCloseRight && <CloseRightButton {...props} />}
    </div>
  )
}

function FavoriteButton({ pageKey, title = '', subtitle, guard }: Props) {
  const { t } = useTranslation()
  // A list that isn't stored yet counts as one without this page.
  const isFavorite = !!usePreference('favoriteMenuItems')?.some(({ key }) => key === pageKey)

  function addToFavorites() {
    // Without a key the entry could not be found again, so a press leaves the list alone.
    if (!pageKey) return
    const page = { key: pageKey, title, section: subtitle }
    // The update starts from the list as it is stored at that moment, not from the one last drawn.
    // toggleFavorite numbers a new page one above the last entry: 8 after a 7, and 1 in an empty
    // list.
    updatePreferences(({ favoriteMenuItems }) => ({ favoriteMenuItems: toggleFavorite(favoriteMenuItems ?? [], page) }))
  }

  return (
    <Tile
      icon="favorite"
      iconFilled={isFavorite}
      label={t('LABEL_FAVORITE')}
      color={isFavorite ? 'var(--settings-favorite-active)' : 'var(--settings-favorite-inactive)'}
      onPress={() => guard(addToFavorites, 500)}
    />
  )
}

/**
 * Has no switch of its own and decides by itself whether it shows. The hooks all stand before the
 * early return, because React needs them in the same order on each render.
 */
function PrinterLost({ printerNotFound, mediaPath, onReConnect }: Props) {
  const { t } = useTranslation()
  const wanted = usePreference('printingSelectorQuenvar')
  const available = usePreference('printerOptionAvailable')
  const printer = usePreference('printerSelected')
  const connected = usePreference('quenvarBoxConnected')
  // Each condition must hold at once. Only null means that no printer is selected; undefined
  // passes this comparison.
  const lost = wanted && available && printer !== null && !connected && printerNotFound
  // The letters jpg must occur somewhere in the path. Without a path, or with one that ends in mp4
  // and has no jpg in it, nothing is drawn.
  if (!lost || !mediaPath?.includes('jpg')) return null
  return <Tile icon="quenvar_lost" label={t('LABEL_CONNECT_PRINTER')} onPress={onReConnect} />
}

/**
 * The tile inside is what CustomIcon falls back to when arrowIcon is missing or can't be shown.
 * Both get the same handler and disabled state, so a broken picture changes the look and not the
 * behaviour.
 */
function ConfirmButton({ arrowIcon, arrowColor, arrowColorBg, confirmDisabled, onConfirm }: Props) {
  const { t } = useTranslation()
  // One own colour switches off both defaults. With only arrowColorBg set, color is passed as
  // undefined, so the default text colour is not mixed with the operator's background.
  const hasOwnColors = arrowColor || arrowColorBg
  return (
    <CustomIcon label={t('SETTINGS_BUTTON_CONFIRM')} path={arrowIcon} disabled={confirmDisabled} onPress={onConfirm}>
      <Tile
        icon="check"
        label={t('SETTINGS_BUTTON_CONFIRM')}
        color={hasOwnColors ? arrowColor : 'var(--filled-in-button-text)'}
        background={hasOwnColors ? arrowColorBg : 'var(--filled-in-button-bg)'}
        disabled={confirmDisabled}
        onPress={onConfirm}
      />
    </CustomIcon>
  )
}

function CloseRightButton({ closeIcon, closeColor = 'var(--settings-back-arrow)', closeColorBg, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <CustomIcon label={t('LABEL_CLOSE')} path={closeIcon} onPress={onClose}>
      <Tile icon="close" label={t('LABEL_CLOSE')} color={closeColor} background={closeColorBg} onPress={onClose} />
    </CustomIcon>
  )
}

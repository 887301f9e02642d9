import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react'
import { after } from '../../core/clock.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/browser/keyboard.ts'
import { goBack, push, reset, useBackKey } from '../../shell/navigation.ts'
import { Tile } from '../Tile.tsx'
import { useTapGuard } from '../touch/useTapGuard.ts'
import { CustomIcon } from './CustomIcon.tsx'
import { HeaderActions, type HeaderActionsProps } from './HeaderActions.tsx'
import { SearchBar } from './SearchBar.tsx'
import css from './SettingsHeader.module.css'
import { StatusBarHeight } from './StatusBarHeight.tsx'

/** A search that leads to a settings page: the page shows the rows that match the title. */
export type SettingsSearch = { key?: string; title?: string }

export type SettingsHeaderProps = HeaderActionsProps & {
  title?: string
  subtitle?: string
  titleCentered?: boolean
  /** Of title and subtitle. */
  customTextColor?: string
  transparentHeader?: boolean
  /** Stands above what the page draws over it. */
  onTop?: boolean
  smallerSize?: boolean

  /** No button on the left. */
  backDisabled?: boolean
  /** The button on the left closes, and so does the device's back key. */
  enableClose?: boolean
  /** The close button looks like the back button. */
  closeArrow?: boolean
  /** The back button returns to the screen before, wherever the page was opened from. */
  enableBack?: boolean
  fromFavoriteSettings?: boolean
  fromFavoriteMenu?: boolean
  search?: SettingsSearch

  alwaysOpenSearchBar?: boolean
  /** Learns every new search term. */
  showSearchResults?: (term: string) => void
}

/** The top bar of settings pages and of most other full screens. Its properties switch its buttons on one by one. */
export function SettingsHeader(props: SettingsHeaderProps) {
  const { title, subtitle, titleCentered, customTextColor, transparentHeader, onTop, smallerSize } = props
  const { backDisabled, enableClose, onClose, search, enableSearch, alwaysOpenSearchBar, showSearchResults } = props
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const [term, setTerm] = useSearchTerm(search?.title, showSearchResults)
  const [searchOpen, setSearchOpen] = useSearchBar(!!enableSearch, !!alwaysOpenSearchBar)

  useBackKey(() => {
    if (!enableClose || !onClose) return false
    onClose()
    return true
  })

  function closeMenu() {
    if (!searchOpen) return guard(() => leavePage(props))
    setSearchOpen(false)
    // What led here would go on hiding the other rows, and the operator has never typed it.
    if (term === search?.title) setTerm('')
  }

  function closeSearch() {
    if (!alwaysOpenSearchBar || !onClose) return closeMenu()
    hideKeyboard()
    onClose()
  }

  const openMenuPage = () =>
    guard(() =>
      push('Menu', {
        activeMenuItem: title,
        fromSettings: true,
        highlightFavorite: !!(props.fromFavoriteSettings || props.fromFavoriteMenu),
      }),
    )

  return (
    <header
      className={`${css.header} ${transparentHeader ? css.clear : ''} ${onTop ? css.onTop : ''}`}
      style={{ '--title-color': customTextColor } as CSSProperties}
    >
      <StatusBarHeight />
      <div className={`${css.bar} ${smallerSize ? css.small : ''}`}>
        {!backDisabled &&
          (enableClose || searchOpen ? (
            <CloseButton {...props} onPress={searchOpen ? closeSearch : onClose} />
          ) : (
            <BackButton {...props} onPress={closeMenu} />
          ))}
        {searchOpen ? (
          <SearchBar inHeader autoFocus searchTerm={term} onChangeText={setTerm} searchText={t('SETTINGS_SEARCH')} />
        ) : (
          <>
            <div className={`${css.titles} ${titleCentered ? css.centered : ''}`}>
              {title && <h1>{title}</h1>}
              {subtitle && <p>{subtitle}</p>}
            </div>
            <HeaderActions
              {...props}
              guard={guard}
              searching={term !== ''}
              onSearch={() => setSearchOpen(true)}
              onMenu={openMenuPage}
            />
          </>
        )}
      </div>
    </header>
  )
}

type ButtonProps = SettingsHeaderProps & { onPress?: () => void }

function BackButton({ arrowIcon, arrowColor, arrowColorBg, onPress }: ButtonProps) {
  const { t } = useTranslation()
  return (
    <CustomIcon label={t('LABEL_BACK')} path={arrowIcon} onPress={onPress}>
      <ArrowTile label={t('LABEL_BACK')} color={arrowColor} background={arrowColorBg} onPress={onPress} />
    </CustomIcon>
  )
}

function CloseButton(props: ButtonProps) {
  const { t } = useTranslation()
  const { closeArrow, arrowIcon, arrowColor, arrowColorBg, closeIcon, closeColor, closeColorBg, onPress } = props
  const color = closeColor ?? 'var(--settings-back-arrow)'
  return (
    <CustomIcon label={t('LABEL_CLOSE')} path={(closeArrow && arrowIcon) || closeIcon} onPress={onPress}>
      {closeArrow ? (
        <ArrowTile label={t('LABEL_CLOSE')} color={arrowColor} background={arrowColorBg} onPress={onPress} />
      ) : (
        <Tile label={t('LABEL_CLOSE')} icon="close" color={color} background={closeColorBg} onPress={onPress} />
      )}
    </CustomIcon>
  )
}

type ArrowProps = { label: string; color?: string; background?: string; onPress?: () => void }

const ArrowTile = ({ color = 'var(--settings-back-arrow)', ...props }: ArrowProps) => (
  <Tile {...props} icon="arrow" color={color} className={css.back} />
)

/** Back to where the page was opened from: favourites, search, a page before it, or the side menu of the main screen. */
function leavePage({ fromFavoriteSettings, fromFavoriteMenu, search, enableBack }: SettingsHeaderProps) {
  if (fromFavoriteSettings) reset('FavoritesFromLeft')
  else if (search || (enableBack && !fromFavoriteMenu)) goBack()
  else reset('Main', {})
}

/** A page that hands a term back later than this after the last letter wants it. */
const ECHO = 1000

/** What the page is searched for: what the operator types, or what a search before has asked for. */
function useSearchTerm(requested = '', showSearchResults?: (term: string) => void) {
  const [term, setTerm] = useState(requested)
  // A page may hand back each term that it learns, while the operator is letters ahead: that is no request.
  const told = useRef(new Set<string>())

  const follow = useEffectEvent((text: string) => {
    if (text && !told.current.has(text)) setTerm(text)
  })
  useEffect(() => follow(requested), [requested])

  const tell = useEffectEvent((text: string) => showSearchResults?.(text))
  useEffect(() => {
    told.current.add(term)
    tell(term)
    return after(ECHO, () => told.current.clear())
  }, [term])
  return [term, setTerm] as const
}

function useSearchBar(enabled: boolean, always: boolean) {
  const [open, setOpen] = useState(always)
  const [before, setBefore] = useState(always)
  if (before !== always) {
    setBefore(always)
    setOpen(always)
  }
  if (open && !enabled) setOpen(false)
  return [open && enabled, setOpen] as const
}

import { isTheme } from '../../../branding/themes/paths.ts'
import { type Preferences, useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { FlatListItem } from '../../../ui/lists/FlatListItem.tsx'
import { ThemeColors } from '../../../ui/look/theme.ts'
import { PositioningButtons } from './PositioningButtons.tsx'
import { BuiltInButton, SessionButton } from './SessionButton.tsx'
import css from './SessionButtons.module.css'
import { offeredSessions, type SessionNavItem } from './sessions.ts'

type Props = {
  onPress: (item: SessionNavItem) => void
  /** Without it there is no button for the games. */
  onGames?: () => void
}

/** The event's buttons in the place that its branding gives them. What they do is the caller's. */
export function SessionButtons({ onPress, onGames }: Props) {
  const { t } = useTranslation()
  const sessions = useFromPreferences(offeredSessions)
  const place = useFromPreferences(buttonPlace)
  const background = useFromPreferences(stripColor)
  const mirror = usePreference('mirrorBoothEnabled')
  // The backend's "50" arrives as a number.
  const small = String(usePreference('iconSizes')) === '50'

  const footerIcon = (item: SessionNavItem) => (
    <SessionButton key={item.key} item={item} onPress={() => onPress(item)} />
  )
  const games = onGames && (
    <div className={css.games}>
      <BuiltInButton icon="game" name={t('GAME_CENTER')} onPress={onGames} />
    </div>
  )
  const gamesInRow = place === 'row_bottom' && sessions.length > 0

  if (!sessions.length && !games) return null
  return (
    <nav className={css.buttons} data-place={place} data-mirror={mirror} data-small={small}>
      {place === 'circular_path' ? (
        <PositioningButtons navArray={sessions} footerIcon={footerIcon} mirrorBoothMode={mirror} />
      ) : (
        sessions.length > 0 && (
          <div className={css.strip} style={{ background }}>
            <div className={css.row}>
              {sessions.map((item) => (
                <FlatListItem key={item.key}>{footerIcon(item)}</FlatListItem>
              ))}
              {gamesInRow && games}
            </div>
          </div>
        )
      )}
      {!gamesInRow && games}
    </nav>
  )
}

/** Only a mirror booth has a row at the top. */
function buttonPlace(preferences: Readonly<Preferences>) {
  const { mirrorBoothEnabled, mirrorboothButtonPositioningPosition, appBrandingButtonPositioningPosition } = preferences
  const place = mirrorBoothEnabled ? mirrorboothButtonPositioningPosition : appBrandingButtonPositioningPosition
  if (place === 'circular_path') return place
  return mirrorBoothEnabled && place !== 'row_bottom' ? 'row_top' : 'row_bottom'
}

/** A theme draws its own strip, unless the operator has chosen a colour. */
function stripColor({
  appBrandingAppThemesLanding: theme,
  appBrandingThemeColorButtonBackground: color,
}: Readonly<Preferences>) {
  return isTheme(theme) && color === ThemeColors.bottom_menu_bg ? undefined : color
}

/*
 * Closes the menu with the favourites, the help and the app's version, the first two only where
 * the preferences show them. Opening the favourites passes through the guard that the menu's other
 * parts share, so a quick second tap opens nothing more. Help calls onHelp directly.
 */
import { usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { deviceInfo } from '../../../platform/device.ts'
import { push } from '../../../shell/navigation.ts'
import { Icon } from '../../../ui/Icon.tsx'
import type { TapGuard } from '../../../ui/touch/useTapGuard.ts'
import css from './MenuFooter.module.css'

type Props = { guard: TapGuard; activeMenuItem?: string; onHelp: () => void }

export function MenuFooter({ guard, activeMenuItem, onHelp }: Props) {
  const { t } = useTranslation()
  const showFavorites = usePreference('showFavoriteSettings')
  const showHelp = usePreference('showHelp')
  // The comparison is with the translated title, not with a key, so whoever opens the menu must
  // pass the title in the current language.
  const isActive = activeMenuItem === t('SETTINGS_FAVORITE')
  return (
    <footer className={css.footer}>
      {showFavorites && (
        <button
          type="button"
          aria-current={isActive ? 'page' : undefined}
          onClick={() => guard(() => push('Favorites'))}
        >
          <Icon name="favorite" size={16} />
          {t('SETTINGS_FAVORITE')}
        </button>
      )}
      {showHelp && (
        <button type="button" onClick={onHelp}>
          <Icon name="support" size={16} />
          {t('SETTINGS_HELP')}
        </button>
      )}
      <p>
        {t('SETTINGS_VERSION')} {deviceInfo.version} ({deviceInfo.buildNumber})
      </p>
    </footer>
  )
}

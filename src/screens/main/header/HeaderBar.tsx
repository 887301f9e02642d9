import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { StatusBarHeight } from '../../../ui/header/StatusBarHeight.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import { headerColors, headerElements, headerMode } from './headerRules.ts'
import css from './MainHeader.module.css'
import { RoundButton } from './RoundButton.tsx'

export type HeaderActions = Record<'openMenu' | 'openGallery' | 'toggleLiveView' | 'toggleRightSideMenu', () => void>

/** The header as the settings want it. It does nothing by itself, and without actions nothing at all. */
export function HeaderBar({ online = true, actions }: { online?: boolean; actions?: HeaderActions }) {
  const { t } = useTranslation()
  const shows = useFromPreferences(headerElements)
  const colors = useFromPreferences(headerColors)
  const liveView = usePreference('liveviewBg')
  const mirror = usePreference('mirrorBoothEnabled')

  if (!shows.bar) return null
  return (
    <header className={css.header} style={colors}>
      {!mirror && <StatusBarHeight />}
      <div className={css.bar}>
        {shows.settings && (
          <RoundButton button="settings" label={t('MENU_SETTINGS')} onPress={actions?.openMenu}>
            <span className={css.online} data-online={online} />
          </RoundButton>
        )}
        <div className={css.event}>{shows.text && <EventText />}</div>
        {shows.liveView && (
          <RoundButton
            button={liveView ? 'liveview_on' : 'liveview_off'}
            label={t('LABEL_LIVE_VIEW')}
            onPress={actions?.toggleLiveView}
          />
        )}
        {shows.gallery && <RoundButton button="gallery" label={t('MENU_GALLERY')} onPress={actions?.openGallery} />}
        {shows.arrow && (
          <button
            type="button"
            aria-label={t('LABEL_MORE')}
            aria-expanded={shows.open}
            className={css.arrow}
            onClick={actions?.toggleRightSideMenu}
          >
            <Icon name="arrow" />
          </button>
        )}
      </div>
    </header>
  )
}

function EventText() {
  const { messageText } = useTranslation()
  const name = usePreference('eventName')
  const mode = useFromPreferences(headerMode)
  return (
    <div className={css.words}>
      <h1>{name}</h1>
      <p>{messageText(mode)}</p>
    </div>
  )
}

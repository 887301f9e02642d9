import { navigate } from '../../../app/navigation.ts'
import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { StatusBarHeight } from '../../../ui/StatusBarHeight.tsx'
import { useTapGuard } from '../../../ui/useTapGuard.ts'
import { openMenu } from '../openMenu.ts'
import { headerElements, headerMode } from './headerRules.ts'
import css from './MainHeader.module.css'
import { RoundButton } from './RoundButton.tsx'
import { useOnline } from './useOnline.ts'
import { useQueueRuns } from './useQueueRuns.ts'

/** The operator's way to menu and gallery. `showPassword` opens the menu after the passcode. */
export function MainHeader({ showPassword }: { showPassword: () => void }) {
  const shows = useFromPreferences(headerElements)
  const liveView = usePreference('liveviewBg')
  const background = usePreference('appBrandingThemeColorTopBackground')
  const color = usePreference('appBrandingThemeColorHeaderText')
  const online = useOnline()
  useQueueRuns(online)

  const guard = useTapGuard(1000)
  const toMenu = () => guard(() => openMenu(showPassword))
  const toGallery = () => guard(() => navigate('Gallery'))
  const toggleLiveView = () => guard(() => dataUploader([{ key: 'liveview_bg', val: !liveView }]))
  const toggleRightSideMenu = () => guard(() => dataUploader([{ key: 'collapse_menu', val: !shows.open }]))

  return (
    <>
      {shows.bar && (
        <header className={css.header} style={{ color, background }}>
          <StatusBarHeight />
          <div className={css.bar}>
            {shows.settings && (
              <RoundButton button="settings" label="Settings" onPress={toMenu}>
                <span className={css.online} data-online={online} />
              </RoundButton>
            )}
            <div className={css.event}>{shows.text && <EventText />}</div>
            {shows.liveView && (
              <RoundButton
                button={liveView ? 'liveview_on' : 'liveview_off'}
                label="Live view"
                onPress={toggleLiveView}
              />
            )}
            {shows.gallery && <RoundButton button="gallery" label="Gallery" onPress={toGallery} />}
            {shows.arrow && (
              <button
                type="button"
                aria-label="More"
                aria-expanded={shows.open}
                className={css.arrow}
                onClick={toggleRightSideMenu}
              >
                <Icon name="arrow" />
              </button>
            )}
          </div>
        </header>
      )}
      {shows.invisibleButtons && (
        <div className={css.corners}>
          <button type="button" aria-label="Settings" onClick={toMenu} />
          <button type="button" aria-label="Gallery" onClick={toGallery} />
        </div>
      )}
    </>
  )
}

function EventText() {
  const { messageText } = useTranslation()
  const name = usePreference('eventName')
  const mode = useFromPreferences(headerMode)
  return (
    <>
      <h1>{name}</h1>
      <p>{messageText(mode)}</p>
    </>
  )
}

/*
 * Draws a single page whose sections each end in a button for one kind of visitor. Presses that
 * lead to a website go through open, which reports them and hands the address to the parent to ask
 * about. The demo events bring their own handlers, and the tutorials are a screen of their own,
 * reached by navigation. The whole page is zoomed by the reader's font size.
 */
import { type CSSProperties, useEffect } from 'react'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { assetPath, fileAddress } from '../../../platform/files.ts'
import { navigate } from '../../../shell/navigation.ts'
import { GuestButton } from '../../../ui/guests/GuestButton.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import type { DesignProps } from '../designs.ts'
import { inLanguage } from '../language.ts'
import { Lead, TextLink } from '../pieces.tsx'
import css from './LandingPageVariant1.module.css'

const report = (name: string) => sendLogEvent(name, { landing: 'variant1' })

/** How many times larger than usual people want to read. */
const getFontScale = () => Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16

/** One page for three kinds of people: who is new, who wants an account, and whose event is ready. */
export function LandingPageVariant1({ demoEvents, setShowActivateEventOptions, setLeavingAppWarning }: DesignProps) {
  const { t } = useTranslation()
  // The root font size is measured against 16 pixels: 24 gives 1.5, so the page is zoomed by half
  // and marked as large. At 16 the result is 1 and the attribute is left out.
  const fontScale = getFontScale()
  // The empty list of dependencies makes this one report for each time the page is put up, not for
  // each drawing.
  useEffect(() => report('landing'), [])

  // The name is reported before the question appears, so it counts presses and not visits to the
  // website.
  const open = (address: string, name: string) => {
    report(name)
    setLeavingAppWarning(address)
  }

  return (
    <div className={css.page} data-large-font={fontScale > 1 || undefined} style={{ zoom: fontScale } as CSSProperties}>
      <img className={css.logo} src={fileAddress(assetPath('art/brand/wordmark-on-dark.svg'))} alt="Kalvion" />
      <img className={css.prints} src={fileAddress(assetPath('scenes/prints.svg'))} alt="" />

      <section>
        <h1>{t('LANDINGSPAGE_NEW_TITLE')}</h1>
        <GuestButton onDark onPress={() => open(config.NEW_EVENT_URL, 'set_up_first_event')}>
          {t('LANDINGSPAGE_FIRST_EVENT_BTN')}
        </GuestButton>
      </section>

      {demoEvents.length > 0 && (
        <section>
          <Lead>{t('LANDINGSPAGE_DEMOS_TITLE')}</Lead>
          <div className={`${css.panel} ${css.demos}`}>
            {demoEvents.map(({ key, name, onPress }) => (
              <GuestButton key={key} onDark outlined onPress={onPress}>
                {name}
              </GuestButton>
            ))}
          </div>
        </section>
      )}

      <section>
        <Lead>{t('LANDINGSPAGE_TRIAL_TITLE')}</Lead>
        <GuestButton onPress={() => open(inLanguage('SIGN_UP_URL'), 'try_it_now')}>
          {t('LANDINGSPAGE_TRIAL_BTN')}
        </GuestButton>
      </section>

      <hr className={css.divider} />

      <section>
        <h2>{t('LANDINGSPAGE_EXISTING_EVENT_TITLE')}</h2>
        <button
          type="button"
          className={`${css.panel} ${css.scan}`}
          onClick={() => {
            // Only asks the parent to show the ways of activation; none of them is known here.
            setShowActivateEventOptions()
            report('activate_event')
          }}
        >
          <Icon name="qr" size={56} />
          <span>{t('LANDINGSPAGE_EXISTING_EVENT_BTN')}</span>
        </button>
        <TextLink underlined arrow onPress={() => open(config.EVENT_MANAGER_URL, 'show_event_manager')}>
          {t('LANDINGSPAGE_EVENTMANAGER_LINK')}
        </TextLink>
      </section>

      <footer className={css.footer}>
        <GuestButton
          onPress={() => {
            // This button stays inside the app, so it needs no question. The screen it leads to
            // asks its own before a tutorial opens.
            report('tutorials')
            navigate('Tutorials')
          }}
        >
          {t('LANDINGSPAGE_TUTORIALS')}
        </GuestButton>
        <GuestButton onDark outlined onPress={() => open(inLanguage('CONTACT_URL'), 'show_support')}>
          {t('LANDINGSPAGE_HELP')}
        </GuestButton>
      </footer>
    </div>
  )
}

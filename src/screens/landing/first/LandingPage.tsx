import { type ReactNode, useEffect, useRef, useState } from 'react'
import { sendLogEvent } from '../../../core/analytics.ts'
import { after } from '../../../core/clock.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { assetPath, fileAddress } from '../../../platform/files.ts'
import { FlatListItem } from '../../../ui/FlatListItem.tsx'
import { GuestButton } from '../../../ui/GuestButton.tsx'
import { Icon, type IconName } from '../../../ui/Icon.tsx'
import type { DemoEventEntry } from '../activation/demoEvents.ts'
import { chooseLanguage } from '../language.ts'
import type { TutorialLinkEntry } from '../tutorials/tutorials.ts'
import css from './LandingPage.module.css'
import { useUprightPhone } from './useUprightPhone.ts'

type Props = {
  demoEvents: readonly DemoEventEntry[]
  tutorials: readonly TutorialLinkEntry[]
  /** Opens the choice of ways to activate an event. */
  setShowActivateEventOptions: () => void
  /** Asks before the address is opened. */
  setLeavingAppWarning: (address: string) => void
}

const report = (name: string) => sendLogEvent(name, { landing: 'old' })

/** Two pages side by side: demo events and the way to one's own, and tutorials. */
export function LandingPage({ demoEvents, tutorials, setShowActivateEventOptions, setLeavingAppWarning }: Props) {
  const { t, i18n } = useTranslation()
  const pager = useRef<HTMLDivElement>(null)
  const [page, setPage] = useState(0)
  /** The main buttons grow in, also at each turn of the pages: so long they are hidden yet. */
  const [hiddenFor, setHiddenFor] = useState(300)
  /** The pages move already: one turn hides the buttons once. */
  const turning = useRef(false)
  useUprightPhone()
  useEffect(() => report('landing'), [])
  useEffect(() => (hiddenFor ? after(hiddenFor, () => setHiddenFor(0)) : undefined), [hiddenFor])

  function turnTo(next: number) {
    pager.current?.scrollTo({ left: next * pager.current.clientWidth, behavior: 'smooth' })
    setPage(next)
    setHiddenFor(100)
    report(next ? 'tutorials' : 'how_it_works')
  }

  const open = (address: string, name: string) => {
    setLeavingAppWarning(address)
    report(name)
  }
  const suffix = ({ en: 'EN', es: 'ES', pt: 'PT' } as const)[chooseLanguage(i18n.language)]
  const titles = [t('LANDINGS_SEE_HOW_IT_WORKS_TITLE'), t('LANDINGS_TUTORIALS_TITLE')]
  const main = `${css.main} ${hiddenFor ? css.hidden : ''}`

  return (
    <div className={css.landing} data-page={page}>
      <header className={css.header}>
        {titles.map((title) => (
          <h1 key={title}>{title}</h1>
        ))}
        <div className={css.bars}>
          <b />
          <b />
        </div>
      </header>

      <div
        ref={pager}
        className={css.pager}
        onScroll={() => {
          if (!turning.current) setHiddenFor(100)
          turning.current = true
        }}
        onScrollEnd={({ currentTarget }) => {
          turning.current = false
          setPage(currentTarget.scrollLeft < 10 ? 0 : 1)
        }}
      >
        <section className={css.page} inert={page !== 0}>
          <div className={css.body}>
            <img className={css.prints} src={fileAddress(assetPath('scenes/prints.svg'))} alt="" />
            <p className={css.lead}>{t('DEMO_TEXT')}:</p>
            {demoEvents.map(({ key, name, icon, onPress }) => (
              <Row key={key} icon={icon} onPress={onPress}>
                {name}
              </Row>
            ))}
          </div>
          <footer className={css.footer}>
            <div className={main}>
              <GuestButton
                onDark
                onPress={() => {
                  report('activate_event')
                  setShowActivateEventOptions()
                }}
              >
                {t('BTN_ACTIVATE_EVENT')}
              </GuestButton>
            </div>
            <button type="button" className={css.link} onClick={() => open(config[`SIGN_UP_URL_${suffix}`], 'try_now')}>
              {t('LANDINGSPAGE_TRY_OUT')} <Icon name="next_page" size={18} />
            </button>
            <button
              type="button"
              className={`${css.link} ${css.underlined}`}
              onClick={() => open(config.SUPPORT_URL_EN, 'show_support')}
            >
              {t('MENU_SUPPORT')}
            </button>
          </footer>
        </section>

        <section className={css.page} inert={page !== 1}>
          <div className={css.body}>
            {tutorials.map(({ key, name, link }) => (
              <Row key={key} icon="play_round" onPress={() => setLeavingAppWarning(link)}>
                {name}
              </Row>
            ))}
          </div>
          <footer className={css.footer}>
            <div className={main}>
              <GuestButton onDark onPress={() => open(config[`TUTORIALS_URL_${suffix}`], 'more_tutorials')}>
                {t('LANDINGS_TUTORIALS_BTN')}
              </GuestButton>
            </div>
          </footer>
        </section>
      </div>

      <button type="button" className={css.arrow} aria-label={titles[1 - page]} onClick={() => turnTo(1 - page)}>
        <Icon name="next_page" />
      </button>
    </div>
  )
}

type RowProps = { icon: IconName; children: ReactNode; onPress: () => void }

const Row = ({ icon, children, onPress }: RowProps) => (
  <FlatListItem>
    <button type="button" className={css.row} onClick={onPress}>
      <Icon name={icon} size={28} />
      <span>{children}</span>
      <Icon name="arrow" size={20} />
    </button>
  </FlatListItem>
)

/*
 * Lays two pages side by side in one scrolling pager beneath a banner. The arrow turns them
 * through turnTo and a finger drags the pager itself; both ways end in the same state, where page
 * says which half can be used and hiddenFor hides the main buttons until its timer has run.
 * Presses that lead out of the app hand an address to the parent, which asks before anything
 * opens. Buttons and text links also send a report; rows of the tutorial list do not.
 */
import { useEffect, useRef, useState } from 'react'
import { after } from '../../../core/clock.ts'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { assetPath, fileAddress } from '../../../platform/files.ts'
import { GuestButton } from '../../../ui/guests/GuestButton.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import { Banner } from '../banner/Banner.tsx'
import type { DesignProps } from '../designs.ts'
import { inLanguage } from '../language.ts'
import { Column, Lead, Row, TextLink } from '../pieces.tsx'
import { TutorialList } from '../tutorials/TutorialList.tsx'
import { tutorialsPage } from '../tutorials/tutorials.ts'
import css from './LandingPage.module.css'
import { useUprightPhone } from './useUprightPhone.ts'

/**
 * The tag tells the designs apart in reports, since both send names such as landing and
 * activate_event.
 */
const report = (name: string) => sendLogEvent(name, { landing: 'old' })

/** The first design, beneath what the maker advertises. */
export const LandingPage = (props: DesignProps) => (
  <Banner>
    <Pages {...props} />
  </Banner>
)

/** Two pages side by side: demo events and the way to one's own, and tutorials. */
function Pages({ demoEvents, setShowActivateEventOptions, setLeavingAppWarning }: DesignProps) {
  const { t } = useTranslation()
  const pager = useRef<HTMLDivElement>(null)
  // 0 is the page of demo events, 1 that of tutorials. Because it has no other values, 1 - page is
  // the other page, for the arrow's target as well as its label.
  const [page, setPage] = useState(0)
  /** The main buttons grow in, also at each turn of the pages: so long they are hidden yet. */
  const [hiddenFor, setHiddenFor] = useState(300)
  /** The pages move already: one turn hides the buttons once. */
  const turning = useRef(false)
  useUprightPhone()
  useEffect(() => report('landing'), [])
  // A value above 0 starts a timer that sets it back to 0, which shows the buttons. Setting 100
  // while it is 100 already changes nothing, so the running timer isn't begun again.
  useEffect(() => (hiddenFor ? after(hiddenFor, () => setHiddenFor(0)) : undefined), [hiddenFor])

  function turnTo(next: number) {
    // With a pager 400 pixels wide, page 1 lies at 400 and page 0 at 0.
    pager.current?.scrollTo({ left: next * pager.current.clientWidth, behavior: 'smooth' })
    // Set at once, not at the end of the movement, so the arrow's label and the inert half change
    // as soon as it is tapped.
    setPage(next)
    setHiddenFor(100)
    report(next ? 'tutorials' : 'how_it_works')
  }

  const open = (address: string, name: string) => {
    // The report counts the press, whether or not the guest then agrees to leave.
    setLeavingAppWarning(address)
    report(name)
  }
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
          // One turn fires many scroll events. Without the flag, those that come after the 100
          // milliseconds would hide the buttons again while the pages still move.
          if (!turning.current) setHiddenFor(100)
          turning.current = true
        }}
        onScrollEnd={({ currentTarget }) => {
          turning.current = false
          // A resting place a little off the edge still counts as the first page: 9.5 gives 0, 10
          // gives 1.
          setPage(currentTarget.scrollLeft < 10 ? 0 : 1)
        }}
      >
        <section className={css.page} inert={page !== 0}>
          <Column
            footer={
              <>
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
                <TextLink arrow onPress={() => open(inLanguage('SIGN_UP_URL'), 'try_now')}>
                  {t('LANDINGSPAGE_TRY_OUT')}
                </TextLink>
                <TextLink underlined onPress={() => open(config.SUPPORT_URL_EN, 'show_support')}>
                  {t('MENU_SUPPORT')}
                </TextLink>
              </>
            }
          >
            <img className={css.prints} src={fileAddress(assetPath('scenes/prints.svg'))} alt="" />
            <Lead>{t('DEMO_TEXT')}</Lead>
            {demoEvents.map(({ key, name, icon, onPress }) => (
              <Row key={key} icon={icon} onPress={onPress}>
                {name}
              </Row>
            ))}
          </Column>
        </section>

        <section className={css.page} inert={page !== 1}>
          <Column
            footer={
              <div className={main}>
                <GuestButton onDark onPress={() => open(tutorialsPage(), 'more_tutorials')}>
                  {t('LANDINGS_TUTORIALS_BTN')}
                </GuestButton>
              </div>
            }
          >
            <TutorialList onPress={setLeavingAppWarning} />
          </Column>
        </section>
      </div>

      <button type="button" className={css.arrow} aria-label={titles[1 - page]} onClick={() => turnTo(1 - page)}>
        <Icon name="next_page" />
      </button>
    </div>
  )
}

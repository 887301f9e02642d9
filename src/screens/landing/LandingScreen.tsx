/*
 * Moves a booth that has an event on to its next screen, and shows one of two page designs to a
 * booth without one. Loading a demo doesn't navigate by itself: `LandingScreen` watches `eventID`
 * in the preferences and resets the route once it is set. Inside `Landing` a single `sheet` state
 * serves both the activation sheets and the loader, so a link, a button and a demo can't open two
 * at once.
 */
import { useEffect, useLayoutEffect, useState } from 'react'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import type { Languages } from '../../core/enums.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { internetConnection } from '../../core/internet/network.ts'
import { usePreference } from '../../core/preferences.ts'
import { MMKV_ONBOARDING_SEEN, MMKV_PREF_LANGUAGE } from '../../core/storageKeys.ts'
import { storageGet } from '../../core/store.ts'
import { changeLanguage, useTranslation } from '../../i18n/i18n.ts'
import { preferredLocale } from '../../platform/browser/locale.ts'
import { onLink } from '../../platform/launchLink.ts'
import { showBanner } from '../../shell/banner.ts'
import { reset } from '../../shell/navigation.ts'
import { Covered } from '../../ui/Covered.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { type ActivationSheet, ActivationSheets } from './activation/ActivationSheets.tsx'
import { type DeepLink, readDeepLink } from './activation/deepLink.ts'
import { type DemoEvent, demoEvents } from './activation/demoEvents.ts'
import { detectABvariant } from './designs.ts'
import { LandingPage } from './first/LandingPage.tsx'
import css from './LandingScreen.module.css'
import { chooseLanguage } from './language.ts'
import { LandingPageVariant1 } from './second/LandingPageVariant1.tsx'
import { LeavingAppWarning } from './tutorials/LeavingAppWarning.tsx'

/** What the booth shows without an event. Whoever loads one, here or on the scanner above, this screen moves on. */
export function LandingScreen() {
  const eventID = usePreference('eventID')
  // Chosen once, on mounting; an empty stored text counts as no choice, like a missing one.
  const [language] = useState(() => chooseLanguage(storageGet(MMKV_PREF_LANGUAGE) || preferredLocale()))
  const [ready, setReady] = useState(false)
  // Set while rendering, so React renders again at once; `!ready` keeps that from going on
  // forever. It never goes back to false: the page stays when a demo brings an event, until the
  // route changes, while a start with an event draws nothing.
  if (!eventID && !ready) setReady(true)

  // With an event too: after a restart its screens speak as before.
  useLayoutEffect(() => changeLanguage(language), [language])

  useEffect(() => {
    if (eventID) reset(storageGet(MMKV_ONBOARDING_SEEN) ? 'Main' : 'Onboarding')
  }, [eventID])

  return ready && <Landing language={language} />
}

function Landing({ language }: { language: Languages }) {
  const { t } = useTranslation()
  // Undefined while the answer is awaited, which shows the loader. An empty text shows neither
  // loader nor page.
  const design = useAnswer(detectABvariant)
  const [sheet, setSheet] = useState<ActivationSheet | 'loading'>()
  const [deepLink, setDeepLink] = useState<DeepLink>()
  const [address, setAddress] = useState<string>()

  useEffect(() => {
    return onLink((text) => {
      const link = readDeepLink(text)
      if (!link) return
      // Kept even while a demo loads, so if that fails, a later scan can still take the link
      // along.
      setDeepLink(link)
      // The veil over an event that is being loaded stays.
      setSheet((open) => (open === 'loading' ? open : 'ways'))
    })
  }, [])

  async function startDemo({ report, event }: DemoEvent) {
    setSheet('loading')
    sendLogEvent(report, { landing: design })
    const loaded = await loadEventFromJSON({ ...event, demo: true, testing: true, language })
    // Only a failed load asks about the connection. That tells a missing network, which opens the
    // offline sheet, from a failed download, which gets the banner. The loader stays up until this
    // is known.
    const offline = loaded !== true && !(await internetConnection())
    setSheet(offline ? 'offline' : undefined)
    if (loaded !== true && !offline) showBanner('EVENT_LOADER_FAILED')
  }

  const Page = design === 'variant1' ? LandingPageVariant1 : LandingPage
  return (
    <main className={css.landing}>
      {design === undefined && <Loader />}
      <Covered when={!!sheet || !!address}>
        {design && (
          <Page
            demoEvents={demoEvents.map((demo) => ({
              ...demo,
              name: t(demo.name[design]),
              onPress: () => startDemo(demo),
            }))}
            setShowActivateEventOptions={() => setSheet('ways')}
            setLeavingAppWarning={setAddress}
          />
        )}
      </Covered>
      <ActivationSheets
        sheet={sheet}
        setSheet={setSheet}
        deepLink={deepLink}
        dropDeepLink={() => setDeepLink(undefined)}
      />
      <LoaderSheet loaderTextLeft show={sheet === 'loading'} title={`${t('SETTING_UP_EVENT')}..`} />
      <LeavingAppWarning address={address} onClose={() => setAddress(undefined)} />
    </main>
  )
}

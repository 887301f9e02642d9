/*
 * Puts together the home of an event and decides what lies over it. Preferences are boiled down to
 * a look, which picks the background, the session buttons, the experience menu and the second
 * screen. Notices come from useAlerts and are passed to whatever may raise one: downloads, the
 * station's connection, the buttons and requests from other screens. Such requests arrive as route
 * parameters, are marked as done and then answered. A passcode or a lock covers the home without
 * taking the screen off the stack.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { ExperienceBoothMenu } from '../../booth/experience/menu/ExperienceBoothMenu.tsx'
import { InactivityHandler } from '../../branding/attract/InactivityHandler.tsx'
import { Background } from '../../branding/backgrounds/Background.tsx'
import { showsMirror } from '../../branding/backgrounds/chooseBackground.ts'
import { CameraType } from '../../core/enums.ts'
import { useOnline } from '../../core/internet/useOnline.ts'
import { type Preferences, useFromPreferences } from '../../core/preferences.ts'
import { ExternalScreen } from '../../external_screen/ExternalScreen.tsx'
import { StationConnection } from '../../gallery/station/client/StationConnection.tsx'
import { useStation } from '../../gallery/station/useStation.ts'
import { useQueueRuns } from '../../queue/useQueueRuns.ts'
import { Password } from '../../settings/passcode/Password.tsx'
import { isLocked } from '../../shell/lockTimes.ts'
import { navigate, setParams, useBackKey } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { Covered } from '../../ui/Covered.tsx'
import { useFling } from '../../ui/touch/useFling.ts'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import { Alerts } from './alerts/Alerts.tsx'
import type { Notices } from './alerts/alerts.ts'
import { useAlerts } from './alerts/useAlerts.ts'
import { BottomMenu } from './chooser/BottomMenu.tsx'
import { answerRequest } from './eventActions.ts'
import { MainHeader } from './header/MainHeader.tsx'
import { LiveView } from './live/LiveView.tsx'
import { LockScreen } from './lock/LockScreen.tsx'
import css from './Main.module.css'
import { openMenu } from './openMenu.ts'
import { useDownloads } from './useDownloads.ts'
import { welcomeDevice } from './welcomeDevice.ts'

/** The home of an event: guests start their sessions here, and every way leads back. */
export function Main(params: Routes['Main']) {
  // Only these four derived values are picked from the preferences, as the drawing needs no
  // others.
  const { background, offersSessions, experiences, television } = useFromPreferences(mainLook)
  const locked = useFromPreferences(isLocked)
  const [asksPasscode, setAsksPasscode] = useState(false)
  const { shown, notices } = useAlerts(params)
  const showPassword = () => setAsksPasscode(true)
  const hidePassword = () => setAsksPasscode(false)
  // Guests find their buttons again.
  useIdle(asksPasscode, ABANDONED, hidePassword)
  // Opening the menu gets a way to ask for the passcode, which it may need instead of going there
  // directly.
  const fling = useFling(() => openMenu(showPassword))

  useBackKey(() => true)
  useEffect(welcomeDevice, [])
  useDownloads(notices)
  const online = useOnline()
  // Gets the same state of the line as the header, so what guests see and what the queue goes by
  // agree.
  useQueueRuns(online)
  useRequests(params, notices)
  // True as soon as one of three things lies over the home: the lock, the passcode or a notice.
  useStation(locked || asksPasscode || !!shown)

  // The passcode is hidden before the menu opens, or it would still stand there on the way back.
  function unlock() {
    hidePassword()
    navigate('Menu')
  }

  // Built once and used in either of two places: on its own, or inside the experience menu as its
  // ordinary part. The fling belongs to the page above the session buttons and not to the buttons.
  const home = (
    <>
      <div className={css.page} {...fling}>
        {background === 'live' && <LiveView />}
        {background === 'picture' && <Background />}
        <MainHeader online={online} showPassword={showPassword} />
        <StationConnection showAlert={notices.showAlert} />
      </div>
      {offersSessions && <BottomMenu showAlert={notices.showAlert} />}
    </>
  )

  // The nesting sets the order. The passcode stands outside the inner cover, so it stays usable
  // while the home is covered, but inside the outer one, so the lock covers it too. The lock
  // screen stands outside both.
  return (
    <>
      <Covered when={locked}>
        <Covered when={asksPasscode}>
          <InactivityHandler>
            <main className={css.main} data-background={background}>
              {experiences ? <ExperienceBoothMenu ordinary={home} fling={fling} /> : home}
              <Alerts shown={shown} notices={notices} />
            </main>
          </InactivityHandler>
        </Covered>
        <Password show={asksPasscode} onDone={unlock} onClose={hidePassword} />
      </Covered>
      <LockScreen />
      {television && <ExternalScreen />}
    </>
  )
}

/** What there is to see. Stations show what others took. */
function mainLook(settings: Readonly<Preferences>) {
  const { onlineSyncMode, drovanaStationMode, camera } = settings
  // Either mode makes a station. With liveviewBg on, a station still gets the picture, no session
  // buttons and no experience menu.
  const isStation = onlineSyncMode || drovanaStationMode
  // The live background is also left out for these two camera types. A mirror goes before all of
  // this and gives 'none'.
  const isLive = settings.liveviewBg && !isStation && camera !== CameraType.GOPRO && camera !== CameraType.DSLR
  return {
    background: showsMirror(settings) ? 'none' : isLive ? 'live' : 'picture',
    offersSessions: !isStation,
    experiences: settings.experienceBoothEnabled && !isStation,
    television: settings.externalScreen && !settings.tvFunctionsMosaic,
  }
}

/**
 * What the parameters become once a request is taken: each of the four requests is false, so
 * isAsked turns false as well.
 */
const done = {
  hideAlerts: true,
  openSettingsPage: false,
  refreshAlert: false,
  closeAlert: false,
  closeWithoutAlert: false,
}

/** Screens are built anew after a change of theme, each with its parameters. What was asked for is done once. */
function useRequests(params: Routes['Main'], notices: Notices) {
  const { openSettingsPage, refreshAlert, closeAlert, closeWithoutAlert } = params
  const isAsked = openSettingsPage || refreshAlert || closeAlert || closeWithoutAlert
  // Reads the current parameters and notices without making them dependencies, so a change in them
  // doesn't answer a request again.
  const answer = useEffectEvent(() => answerRequest(params, notices))
  useEffect(() => {
    if (!isAsked) return
    // Marked before it is answered: if the answer leads to a rebuild, the new screen finds nothing
    // left to do. The answer still sees the request, as it reads the parameters of the rendering
    // that asked.
    setParams('Main', done)
    answer()
  }, [isAsked])
}

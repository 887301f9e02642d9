import { useEffect, useState } from 'react'
import { navigate, useBackKey } from '../../app/navigation.ts'
import type { Routes } from '../../app/screens.ts'
import { InactivityHandler } from '../../branding/attract/InactivityHandler.tsx'
import { Background } from '../../branding/backgrounds/Background.tsx'
import { setIdSingular } from '../../core/analytics.ts'
import { CameraType } from '../../core/enums.ts'
import { type Preferences, readPreferences, useFromPreferences } from '../../core/preferences.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import { uploadCreds } from '../../queue/uploadCreds.ts'
import { Password } from '../../settings/passcode/Password.tsx'
import { Covered } from '../../ui/Covered.tsx'
import { Alerts } from './Alerts.tsx'
import { BottomMenu } from './chooser/BottomMenu.tsx'
import { MainHeader } from './header/MainHeader.tsx'
import { LiveView } from './LiveView.tsx'
import { LockScreen } from './lock/LockScreen.tsx'
import { isLocked } from './lock/lockTimes.ts'
import css from './Main.module.css'
import { openMenu } from './openMenu.ts'
import { useAlerts } from './useAlerts.ts'
import { useFling } from './useFling.ts'

/** The home of an event: guests start their sessions here, and every way leads back. */
export function Main(params: Routes['Main']) {
  const { isStation, liveView } = useFromPreferences(mainLook)
  const locked = useFromPreferences(isLocked)
  const [asksPasscode, setAsksPasscode] = useState(false)
  const { shown, showAlert, closeAlert } = useAlerts(params)
  const showPassword = () => setAsksPasscode(true)
  const hidePassword = () => setAsksPasscode(false)
  const fling = useFling(() => openMenu(showPassword))

  useBackKey(() => true)
  useEffect(() => setIdSingular(readPreferences().qzUserID), [])
  useEffect(() => {
    uploadCreds()
  }, [])
  useRequests(params)

  function unlock() {
    hidePassword()
    navigate('Menu')
  }

  return (
    <>
      <Covered when={locked}>
        <Covered when={asksPasscode}>
          <InactivityHandler>
            <main className={css.main}>
              <div className={css.page} {...fling}>
                {liveView ? <LiveView /> : <Background />}
                <MainHeader showPassword={showPassword} />
              </div>
              {!isStation && <BottomMenu showAlert={showAlert} />}
              <Alerts shown={shown} onClose={closeAlert} />
            </main>
          </InactivityHandler>
        </Covered>
        <Password show={asksPasscode} onDone={unlock} onClose={hidePassword} />
      </Covered>
      <LockScreen />
    </>
  )
}

/** Stations show what others took. */
export function mainLook({ onlineSyncMode, drovanaStationMode, liveviewBg, camera }: Readonly<Preferences>) {
  const isStation = onlineSyncMode || drovanaStationMode
  return { isStation, liveView: liveviewBg && !isStation && camera !== CameraType.GOPRO && camera !== CameraType.DSLR }
}

/** What other screens ask of the main screen when they open it. */
function useRequests({ openSettingsPage, refreshAlert, closeAlert, closeWithoutAlert }: Routes['Main']) {
  const closes = closeAlert || closeWithoutAlert
  useEffect(() => {
    if (openSettingsPage) navigate('Menu')
  }, [openSettingsPage])
  useEffect(() => {
    if (refreshAlert) notBuilt('refreshEvent')
  }, [refreshAlert])
  useEffect(() => {
    if (closes) notBuilt('closeEvent')
  }, [closes])
}

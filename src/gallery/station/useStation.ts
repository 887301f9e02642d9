import { useEffect } from 'react'
import { after, every } from '../../core/clock.ts'
import { type Preferences, useFromPreferences, usePreference } from '../../core/preferences.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'
import { useAlert } from '../../shell/alert.ts'
import { navigate, useIsFocused } from '../../shell/navigation.ts'
import { useProgress } from '../../shell/progress.ts'
import { HttpServer } from './HttpServer.ts'

/**
 * What the main screen does for this booth's sharing station. `isInUse` tells that something lies over the screen which
 * people read or type into.
 */
export function useStation(isInUse: boolean) {
  usePages()
  useScreensaver(isInUse)
}

/** Guests find their pictures once the main screen is back, and whatever comes later when the queue has come to rest. */
function usePages() {
  const isOn = usePreference('activateDrovana')
  const focused = useIsFocused()
  useEffect(() => {
    if (isOn && focused) HttpServer.generateHTML()
  }, [isOn, focused])

  // Also below other screens: where sessions start by themselves, the main screen is never on top.
  useEffect(() => {
    if (!isOn) return
    let wasBusy = true
    return every(1000, () => {
      const { isBusy } = SendOutQueue.shared
      if (wasBusy && !isBusy) HttpServer.generateHTML()
      wasBusy = isBusy
    })
  }, [isOn])
}

/** Shows the way to the station after a while, even if guests touch the screen meanwhile. */
function useScreensaver(isInUse: boolean) {
  const seconds = useFromPreferences(getTimeout)
  const isCovered = [isInUse, useAlert(), useProgress()].some(Boolean)
  const waits = useIsFocused() && !isCovered && seconds > 0
  useEffect(() => {
    // The count shows its last second, too.
    if (waits) return after((seconds + 1) * 1000, () => navigate('DrovanaPreview', { downloadQRs: false }))
  }, [waits, seconds])
}

/** In seconds; 0 while there is no way to the station. */
const getTimeout = (now: Readonly<Preferences>) =>
  now.activateDrovana && now.drovanaWifiURL && now.drovanaDeviceIP ? now.screensaverTimeout : 0

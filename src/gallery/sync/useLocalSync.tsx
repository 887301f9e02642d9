/*
 * Joins the network of a sharing station, then keeps the gallery filled with the lists that the
 * station gives. `switchOn` leads to 'loading', at once or through a notice, or back to 'off' with
 * an error. From 'loading' on, the second effect follows the station while the screen is focused,
 * and the first list turns 'loading' into 'on'. Joining and following each have a `Run`, checked
 * after each wait, so that a late answer changes nothing.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { Run } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { useIsFocused } from '../../shell/navigation.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { connectionStatus, connectToDrovanaNetwork } from '../station/client/network.ts'
import { followStation, getWebserverURL } from './followStation.ts'
import { type SheetName, StationSheets } from './StationSheets.tsx'
import type { Gallery, Sync } from './useSync.tsx'

type Stage = 'off' | 'loading' | 'on'

/** Lists what the sharing station has, as long as both are there. */
export function useLocalSync({ show }: Gallery, isStation: boolean): Sync {
  const [stage, setStage] = useState<Stage>('off')
  const [sheet, setSheet] = useState<SheetName>()
  const attempt = useRef(new Run())
  // Stays true once a list has come, even an empty one, so that `change` leaves the gallery as it
  // is on switching off.
  const hasList = useRef(false)
  const focused = useIsFocused()
  const guard = useTapGuard(1000)
  // Going from 'loading' to 'on' leaves this true, so the effect that follows the station does not
  // start over.
  const isOn = stage !== 'off'

  function change(stage: Stage, sheet?: SheetName) {
    attempt.current.cancel()
    setStage(stage)
    setSheet(sheet)
    // The last list stays. Without one, the gallery is empty.
    if (stage === 'off' && !hasList.current) show([])
  }

  async function switchOn(withNotice: boolean) {
    const network = readPreferences().drovanaStationNetworkInfo
    attempt.current = new Run()
    const { signal } = attempt.current
    const isConnected = await connectionStatus(network)
    if (signal.aborted) return
    // With a notice the stage stays 'off' until `closeSheet` moves it to 'loading'.
    if (isConnected) return withNotice ? setSheet('notice') : change('loading')
    setSheet('reconnecting')
    const joined = await connectToDrovanaNetwork(network)
    if (signal.aborted) return
    if (joined === true) change('loading')
    else change('off', 'notJoined')
  }

  const open = useEffectEvent(() => void switchOn(false))
  useEffect(() => {
    if (isStation) open()
    // The ref is read at cleanup, which cancels the newest attempt rather than the first.
    return () => attempt.current.cancel()
  }, [isStation])

  const follow = useEffectEvent(async (run: Run) => {
    const station = readPreferences().drovanaStationURL
    for await (const records of followStation(station, run)) {
      if (run.signal.aborted) return
      show(records)
      hasList.current = true
      // Only 'loading' moves on; a stage that was switched off meanwhile stays off.
      setStage((stage) => (stage === 'loading' ? 'on' : stage))
    }
    if (run.signal.aborted) return
    debugLog(`Error loading Drovana html ${getWebserverURL(station)}`)
    change('off', 'notLoaded')
  })
  useEffect(() => {
    if (!isOn || !focused) return
    const run = new Run()
    follow(run)
    return () => run.cancel()
  }, [isOn, focused])

  function closeSheet() {
    // Closing 'reconnecting' keeps the stage but cancels the join.
    if (sheet === 'notice') change('loading')
    else change(stage)
  }
  return {
    mode: isOn ? 'local' : undefined,
    pending: 0,
    loading: stage === 'loading',
    toggle: () => void guard(() => (isOn ? change('off') : void switchOn(true))),
    sheets: <StationSheets shown={sheet} onClose={closeSheet} />,
  }
}

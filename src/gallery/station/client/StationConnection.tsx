/*
 * Joins the station's network while the main screen has the focus, and shows a notice as long as
 * that takes. The effect starts a run for each combination of focus and network, and cancels it
 * when either changes. The run first checks the present network, then tries to join, and reports a
 * failure through `showAlert`.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { Run, useWait } from '../../../core/clock.ts'
import { useFromPreferences } from '../../../core/preferences.ts'
import { readWifiText } from '../../../core/values/wifiText.ts'
import { type TextKey, useTranslation } from '../../../i18n/i18n.ts'
import { useIsFocused } from '../../../shell/navigation.ts'
import { Loader } from '../../../ui/Loader.tsx'
import { connectionStatus, connectToDrovanaNetwork } from './network.ts'
import css from './StationConnection.module.css'

type Props = {
  /** Tells the operator why there is no connection. */
  showAlert: (name: 'stationOutOfReach' | 'locationNeeded', detail?: string) => void
}

/** Whenever somebody comes to the main screen of a device that shows another one's station, it joins the station's network. */
export function StationConnection({ showAlert }: Props) {
  // Empty on a device that isn't in station mode, which keeps the effect from starting.
  const network = useFromPreferences(({ drovanaStationMode: isStation, drovanaStationNetworkInfo }) =>
    isStation ? drovanaStationNetworkInfo : '',
  )
  const focused = useIsFocused()
  const [notice, setNotice] = useState<TextKey>()

  // An effect event sees the latest `showAlert` without making the effect run again when that
  // function changes.
  const drovanaStationConnection = useEffectEvent(async ({ signal }: Run) => {
    const isConnected = await connectionStatus(network)
    // Checked after each wait: a cancelled run may not touch the notice of the one that followed
    // it.
    if (signal.aborted) return
    setNotice(isConnected ? undefined : 'DROVANA_CONNECTING')
    const joined = isConnected || (await connectToDrovanaNetwork(network))
    if (signal.aborted) return
    // A missing permission keeps its notice on the screen after the alert. Any other outcome
    // clears it.
    setNotice(joined === 'location_needed' ? 'DROVANA_CONNECTION_ISSUE_LOCATION' : undefined)
    if (joined === 'location_needed') showAlert('locationNeeded')
    else if (!joined) showAlert('stationOutOfReach', ` ${readWifiText(network)?.name ?? ''}`)
  })
  useEffect(() => {
    if (!focused || !network) return
    const run = new Run()
    drovanaStationConnection(run)
    return () => run.cancel()
  }, [focused, network])

  // The key gives each text a component of its own, so that the ten seconds start anew with it.
  return notice && <Connecting key={notice} text={notice} />
}

function Connecting({ text }: { text: TextKey }) {
  const { t } = useTranslation()
  const [isLate, setIsLate] = useState(false)
  useWait(10_000, () => setIsLate(true))
  const isWaiting = text === 'DROVANA_CONNECTING'
  return (
    <output className={css.notice}>
      {isWaiting && <Loader big />}
      <p>
        {t(text)}
        {isWaiting && isLate && <small>{t('DROVANA_TIMEOUT_TEXT')}</small>}
      </p>
    </output>
  )
}

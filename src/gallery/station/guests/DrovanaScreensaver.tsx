/*
 * Makes two steps out of the station's preferences, the code of its network and the one of its
 * address, and has `StationSteps` draw them. Without a network text neither code is drawn, but the
 * sentences remain.
 */
import { useEffect, useEffectEvent } from 'react'
import { downloadQR } from '../../../core/media/album.ts'
import { usePreference } from '../../../core/preferences.ts'
import type { Routes } from '../../../shell/screens.ts'
import { StationSteps } from './StationSteps.tsx'
import { JoinNetwork, VisitStation } from './sentences.tsx'

/** Leads guests' phones to this booth's station while nobody uses the booth. */
export function DrovanaScreensaver({ downloadQRs }: Routes['DrovanaPreview']) {
  const network = usePreference('drovanaWifiURL')
  const name = usePreference('wifiName')
  const password = usePreference('wifiPassword')
  const device = usePreference('drovanaDeviceIP')
  // Nobody gets there without the network.
  const address = network && `http://${device}`

  // Reads the preferences at the moment of saving. Being an effect event, it isn't run again when
  // one of them changes.
  const saveCodes = useEffectEvent(async () => {
    if (!network) return
    await downloadQR('qr-gallery-drovana', network)
    await downloadQR('qr-webserver-drovana', address)
  })
  // Saving happens only when the route asks for it.
  useEffect(() => {
    if (downloadQRs) saveCodes()
  }, [downloadQRs])

  return (
    <StationSteps
      steps={[
        { code: network, text: <JoinNetwork name={name} password={`'${password}'`} /> },
        { code: address, text: <VisitStation device={device} /> },
      ]}
    />
  )
}

import { useEffect, useEffectEvent, useState } from 'react'
import { after, ofDevice } from '../../../core/clock.ts'
import { useEvent } from '../../../core/events.ts'
import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { isWifiOn } from '../../../platform/devices/wifi.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { goBack } from '../../../shell/navigation.ts'
import { Snackbar } from '../../../ui/Snackbar.tsx'
import type { FoundDevice } from '../../bluetooth/searchDevices.ts'
import { ConnectPage } from '../../ConnectPage.tsx'
import { readGoPro } from '../goPro.ts'
import { ManageGoPro } from '../ManageGoPro.ts'
import { type ConnectionSheet, ConnectionSheets } from './ConnectionSheets.tsx'

/** A camera that is on shows itself within that time, or operators see to it. */
const SEARCH = 5000

const manager = ManageGoPro.shared

/** Finds the GoPros around, and connects one of them on a cable or through its own Wi-Fi. */
export function CameraGoProConnection({ pageTitle, pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const [devices, setDevices] = useState<readonly FoundDevice[]>([])
  const [chosen, choose] = useState('')
  const [sheet, showSheet] = useState<ConnectionSheet>()
  const hide = (sheet: ConnectionSheet) => showSheet((shown) => (shown === sheet ? undefined : shown))
  const isFirstTime = useFirstTime()

  useEvent('manageGoProEventList', setDevices)
  useEvent('manageGoProEventIsConnecting', (isConnecting) =>
    isConnecting ? showSheet('connecting') : hide('connecting'),
  )
  useEvent('manageGoProEventIsFailed', (isFailed) => (isFailed ? showSheet('failed') : hide('failed')))
  useEvent('manageGoProEventIdConnected', (id) => id && goBack())

  function search() {
    manager.stopScan()
    manager.clearList()
    manager.startScan()
    showSheet('searching')
  }
  const begin = useEffectEvent(search)
  useEffect(() => {
    begin()
    return () => manager.stopScan()
  }, [])

  const isSearching = sheet === 'searching'
  if (isSearching && devices.length) showSheet(undefined)
  useEffect(() => {
    if (isSearching) return after(ofDevice(SEARCH), () => showSheet(undefined))
  }, [isSearching])

  async function connect(method: 'wired' | 'wireless') {
    if (method === 'wireless' && !(await isWifiOn())) return showSheet('wifiOff')
    showSheet('connecting')
    if (method === 'wired') manager.connectByCable(chosen)
    else manager.connectWireless(chosen)
  }

  return (
    <ConnectPage
      pageTitle={pageTitle}
      pageSubtitle={pageSubtitle}
      devices={devices}
      onRefresh={search}
      onConnect={({ id }) => {
        if (readGoPro().connectionMethod) return
        choose(id)
        showSheet('method')
      }}
    >
      <ConnectionSheets shown={sheet} show={showSheet} onChoose={connect} />
      <Snackbar closeIcon visible={isFirstTime} text={t('SETTING_CAMERA_GOPRO_MODAL_TEXT')} />
    </ConnectPage>
  )
}

/** Once for each event, operators are told what to do on the camera. */
function useFirstTime() {
  const [isFirst] = useState(() => !readPreferences().goProTutorialShown)
  useEffect(() => updatePreferences({ goProTutorialShown: true }), [])
  return isFirst
}

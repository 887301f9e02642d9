import { useEffect, useEffectEvent, useState } from 'react'
import { after, ofDevice } from '../../../core/clock.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { goBack } from '../../../shell/navigation.ts'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { ConnectPage } from '../../ConnectPage.tsx'
import { connectDevice } from '../BluetoothManager.ts'
import { type FoundDevice, searchDevices } from '../searchDevices.ts'
import { fitsRow } from './fitsRow.ts'

/** How long the notice of a search stays when nothing is found, and how long the adapter rests before the next search. */
const PATIENCE = 5000

/** The controllers around this machine, of which the operator connects one. */
export function ConnectoToBluetooth({ pageKey, pageTitle, pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const { devices, isSearching, hide, refresh } = useSearch(pageKey)
  const [state, setState] = useState<'choosing' | 'connecting' | 'connected'>('choosing')

  async function connect({ id }: FoundDevice) {
    setState('connecting')
    setState((await connectDevice(id)) ? 'connected' : 'choosing')
  }
  // Not in `connect`: the page may have gone by then.
  useEffect(() => {
    if (state === 'connected') goBack()
  }, [state])

  return (
    <ConnectPage
      pageTitle={pageTitle}
      pageSubtitle={pageSubtitle}
      devices={devices}
      onRefresh={refresh}
      onConnect={connect}
    >
      <SettingsBottomSheet loader show={isSearching} title={t('SETTINGS_BLUETOOTH_SEARCHING')} onClose={hide} />
      <LoaderSheet show={state === 'connecting'} title={t('SETTINGS_BLUETOOTH_CONNECTING')} />
    </ConnectPage>
  )
}

/** Looks for devices while the page is there. What an earlier search has found stays until the next one finds something. */
function useSearch(row: string) {
  const [devices, setDevices] = useState<readonly FoundDevice[]>([])
  const [isSearching, setSearching] = useState(true)
  const [pauses, setPauses] = useState(0)
  const hide = () => setSearching(false)

  const search = useEffectEvent(() => {
    const stopWaiting = after(ofDevice(PATIENCE), hide)
    const stopSearch = searchDevices(
      ({ name }) => fitsRow(row, name),
      (found) => {
        setDevices(found)
        hide()
      },
    )
    return () => {
      stopWaiting()
      stopSearch()
    }
  })
  useEffect(() => {
    if (!pauses) return search()
    let stop = after(ofDevice(PATIENCE), () => {
      stop = search()
    })
    return () => stop()
  }, [pauses])

  const refresh = () => {
    setSearching(true)
    setPauses(pauses + 1)
  }
  return { devices, isSearching, hide, refresh }
}

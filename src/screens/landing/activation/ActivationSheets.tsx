/*
 * Leads the operator through a chain of sheets to the scanner, and tells it through the route's
 * parameters which sort of event to expect. The parent owns both the open sheet and the link; this
 * component only asks for changes, so a choice either names the next sheet or closes them and
 * navigates.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { getIpAddress } from '../../../platform/device.ts'
import { navigate } from '../../../shell/navigation.ts'
import type { Routes } from '../../../shell/screens.ts'
import type { IconName } from '../../../ui/Icon.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import type { DeepLink } from './deepLink.ts'

/** Which of the sheets is open. */
export type ActivationSheet = 'ways' | 'station' | 'test' | 'drovana' | 'offline'

/**
 * `sheet` is any string because the parent also keeps its own state 'loading' in it, which opens
 * none of these.
 */
type Props = {
  sheet?: string
  setSheet: (sheet?: ActivationSheet) => void
  deepLink?: DeepLink
  dropDeepLink: () => void
}

/**
 * The title doubles as the key by which a choice is found again, so titles within one list have to
 * differ.
 */
type Choice = { title: string; icon: IconName; act: () => void }

/** The ways to make an event this device's, up to the scanner that reads its code. */
export function ActivationSheets({ sheet, setSheet, deepLink, dropDeepLink }: Props) {
  const { t } = useTranslation()
  const close = () => setSheet()

  /** The code of an event needs the network to be of use. A station's code holds all that it takes. */
  async function scan(mode: Pick<Routes['ScanQREvent'], 'isTestingEvent' | 'onlineSync'>) {
    // Closed before the address is awaited, so the sheet can't take a second choice meanwhile.
    // Without an address the offline sheet opens afterwards.
    close()
    const { isTestingEvent = false, onlineSync = false } = mode
    if (!(await getIpAddress())) return setSheet('offline')
    navigate('ScanQREvent', { isTestingEvent, onlineSync, drovanaStation: false, ...(deepLink && { deepLink }) })
  }

  function scanStation() {
    close()
    navigate('ScanQREvent', { isTestingEvent: false, onlineSync: false, drovanaStation: true })
  }

  // Built anew on each render, since the titles follow the language and the actions need the
  // current link.
  const ways: Choice[] = [
    { title: t('BTN_ACTIVATE_EVENT'), icon: 'qr', act: () => scan({}) },
    { title: t('BTN_SHARING_STATION'), icon: 'general', act: () => setSheet('station') },
    { title: t('BTN_TEST'), icon: 'manage', act: () => setSheet('test') },
  ]
  const stations: Choice[] = [
    { title: t('SHARING_STATION_DROVANA'), icon: 'wifi', act: () => setSheet('drovana') },
    { title: t('SHARING_STATION_ONLINE_SYNC'), icon: 'gallery_sync_enabled', act: () => scan({ onlineSync: true }) },
  ]
  // Searches the whole list, even where fewer options are shown; a title that isn't in it does
  // nothing. Where two titles are equal, the first one acts.
  const choose = (choices: Choice[]) => (title: string) => choices.find((choice) => choice.title === title)?.act()

  return (
    <>
      <SettingsBottomSheet
        iconList
        show={sheet === 'ways'}
        title={t('BTN_ACTIVATE_EVENT')}
        options={ways}
        onConfirm={choose(ways)}
        onClose={() => {
          // Of these sheets only this one gives up the link on closing. Closing the station or
          // test sheet keeps it, so a scan begun later still carries it.
          close()
          dropDeepLink()
        }}
      />
      <SettingsBottomSheet
        iconList
        show={sheet === 'station'}
        title={t('BTN_SHARING_STATION')}
        // A link names an event, which an offline station doesn't need.
        options={deepLink ? stations.slice(1) : stations}
        onConfirm={choose(stations)}
        onClose={close}
      />
      <SettingsBottomSheet
        infoWindow
        show={sheet === 'test'}
        title={t('TEST_EVENT_TITLE')}
        value={t('TEST_EVENT_TEST')}
        infoButtons={[{ title: t('BTN_UNDERSTOOD'), onPress: () => scan({ isTestingEvent: true }) }]}
        onClose={close}
      />
      <SettingsBottomSheet
        infoWindow
        show={sheet === 'drovana'}
        title={t('DROVANA_MODAL_TITLE')}
        value={t('DROVANA_MODAL_TEXT')}
        infoButtons={[{ title: t('BTN_UNDERSTOOD'), onPress: scanStation }]}
        onClose={close}
      />
      <SettingsBottomSheet
        infoWindow
        show={sheet === 'offline'}
        title={t('DROVANA_MODAL_TITLE')}
        value={t('ALERT_NO_INTERNET')}
        infoButtons={[{ title: t('BTN_UNDERSTOOD'), onPress: close }]}
        onClose={close}
      />
    </>
  )
}

/*
 * Turns the scanner's state into an open sheet. Every sheet is rendered all the time and compares
 * `state.name` with a name of its own, so no two are open at once. A refusal or a closed event
 * leads back to scanning, a station is started or given up for the landing screen, and the loader
 * has no button.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { reset } from '../../shell/navigation.ts'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { ScanState } from './useScan.ts'

type Props = { state: ScanState; onStation: () => void; onClose: () => void }

/** What the operator should know before the scanner goes on. */
export function ScannerSheets({ state, onStation, onClose }: Props) {
  const { t } = useTranslation()
  // Shared by the refused and the closed sheet, where the button does the same as dismissing the
  // sheet.
  const close = [{ title: t('BTN_OK'), onPress: onClose }]
  // The first sheet tests for `refused` twice because only that state has a `message`. In English,
  // "No such event" is shown as "Error: no such event".
  return (
    <>
      <SettingsBottomSheet
        infoWindow
        show={state.name === 'refused'}
        title={t('ALERT_ERROR')}
        value={state.name === 'refused' ? `${t('ALERT_ERROR')}: ${state.message.toLowerCase()}` : ''}
        infoButtons={close}
        onClose={onClose}
      />
      <SettingsBottomSheet
        infoWindow
        show={state.name === 'closed'}
        title={t('LEAVE_WARNING_TITLE')}
        value={t('ACTIVATE_EVENT_CLOSED')}
        infoButtons={close}
        onClose={onClose}
      />
      <SettingsBottomSheet
        infoWindow
        show={state.name === 'station'}
        title={t('DROVANA_QR_RECOGNIZED_TITLE')}
        value={t('DROVANA_QR_RECOGNIZED_TEXT')}
        infoButtons={[{ title: t('BTN_OK'), onPress: onStation }]}
        onClose={() => reset('Landingscreen')}
      />
      <LoaderSheet loaderTextLeft show={state.name === 'loading'} title={`${t('SETTING_UP_EVENT')}..`} />
    </>
  )
}

// What operators do with the event as a whole.
import { refreshEvent } from '../../activation/refreshEvent.ts'
import { sleep } from '../../core/clock.ts'
import { MMKV_MIRTELO_USED } from '../../core/storageKeys.ts'
import { storageGet } from '../../core/store.ts'
import { isConnected } from '../../platform/internet/network.ts'
import { navigate, push, reset } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import type { Notices } from './alerts/alerts.ts'

/** Loads the event again, while a notice keeps everybody from starting something else. */
export async function refresh({ showAlert, closeAlert }: Notices) {
  showAlert('refreshing')
  const refreshed = await refreshEvent()
  if (refreshed === 'refreshed') return reset('Main', { hideAlerts: true })
  closeAlert('refreshing')
  if (refreshed === 'closed') showAlert('eventClosed')
  if (refreshed !== 'failed') return
  showAlert('refreshFailed')
  await sleep(3000)
  closeAlert('refreshFailed')
}

/** Whoever got here without any protection shows the event's code before it is closed. */
export function openClosing({ showAlert }: Notices) {
  if (isConnected()) push('ScanQREvent', { isTestingEvent: false, closingEvent: true })
  else showAlert('noInternet')
}

/** Does what another screen has asked of the main screen. */
export function answerRequest(request: Routes['Main'], { showAlert }: Notices) {
  const { openSettingsPage, refreshAlert, closeAlert, closeWithoutAlert } = request
  if (openSettingsPage) return navigate('Menu')
  if ((refreshAlert || closeWithoutAlert) && !isConnected()) return showAlert('noInternet')
  if (refreshAlert) return showAlert('refreshEvent')
  if (closeWithoutAlert) return push('CloseEvent', { eventAlreadyClosed: false })
  if (closeAlert) showAlert(lacksShowReel() ? 'noShowReel' : 'closeEvent')
}

/** A closed event gives no show reels any more. */
const lacksShowReel = () => storageGet(MMKV_MIRTELO_USED) === undefined

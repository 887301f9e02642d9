import { CameraType, type KalvionSessionType } from '../../../core/enums.ts'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { readGoPro } from '../../../devices/gopro/goPro.ts'
import { requestDevices } from '../../../platform/browser/permissions.ts'
import { isConnected } from '../../../platform/internet/network.ts'
import { asksConsent } from '../../../session/gates/consent/asksConsent.ts'
import { startSession } from '../../../session/start.ts'
import { getRoute, navigate } from '../../../shell/navigation.ts'
import type { AlertName } from '../alerts/alerts.ts'
import { cameraRefusal, type SessionNavItem, startRefusal } from './sessions.ts'

type ShowAlert = (name: AlertName) => void

/** A guest has pressed a session's button: it starts, perhaps after a question, or the notice tells why it can't. */
export const pressSession = (item: SessionNavItem, showAlert: ShowAlert) =>
  enterSession(item.key, () => navTo(item, showAlert), showAlert)

/** Calls `start` once the camera is there for such a session and the guests have agreed to what happens to their pictures. */
export async function enterSession(type: KalvionSessionType, start: () => void, showAlert: ShowAlert) {
  const preferences = readPreferences()
  const { camera } = preferences
  const refusal = cameraRefusal(type, preferences, readGoPro())
  if (refusal) return showAlert(refusal)
  const isOwn = camera === CameraType.FRONT || camera === CameraType.BACK
  const route = getRoute()
  if (isOwn && !(await requestDevices('camera'))) return showAlert('permissions')
  // Something else was opened while the browser asked.
  if (getRoute() !== route) return

  if (asksConsent(preferences)) navigate('PrivacyConsent', { navTo: start })
  else start()
}

function navTo({ key, event }: SessionNavItem, showAlert: ShowAlert) {
  const preferences = readPreferences()
  const { camera } = preferences
  const goPro = readGoPro()
  const refusal = startRefusal(key, preferences, goPro, isConnected())
  if (refusal) return showAlert(refusal)
  startSession(key)
  sendLogEvent(event)
  sendLogEvent('session_camera', { camera, model: camera === CameraType.GOPRO ? goPro.modelName : null })
}

import { every, sleep } from '../../core/clock.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { HttpServer } from '../../gallery/station/HttpServer.ts'
import { getIpAddress } from '../../platform/device.ts'
import { raiseAlert } from '../../shell/alert.ts'
import { showBanner } from '../../shell/banner.ts'
import { logError } from '../../shell/errors.ts'
import { showProgress } from '../../shell/progress.ts'

/** The station's server runs as long as the station has an address. Whoever switches the station on confirms that first. */
export function runStation(server = HttpServer) {
  const stops = [
    watchPreferences(['activateDrovana', 'drovanaDeviceIP'], (isFirst) => {
      const { activateDrovana, drovanaDeviceIP } = readPreferences()
      if (!drovanaDeviceIP) raiseAlert(alert, isFirst)
      else if (!activateDrovana) deactivateDrovana(server)
      else if (isFirst) {
        keepUp(server)
        server.generateHTML()
      }
    }),
    every(30_000, () => keepUp(server)),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

const hasAddress = ({ activateDrovana, drovanaDeviceIP } = readPreferences()) => activateDrovana && !!drovanaDeviceIP

/**
 * Guests have its address already. The server ended with the page before this one, its port may have been taken then, and
 * this machine may have joined another network.
 */
async function keepUp(server: typeof HttpServer) {
  const address = hasAddress() && (await getIpAddress(readPreferences().wifiName))
  // It may have been switched off meanwhile.
  if (!address || !hasAddress() || !(await server.startServer())) return
  updatePreferences((now) => (hasAddress(now) ? { drovanaDeviceIP: `${address}:${server.port}` } : {}))
}

const alert = {
  title: 'SETTINGS_ENABLE_DROVANA',
  text: 'SETTINGS_DROVANA_CONFIRMATION',
  button: 'SETTINGS_BUTTON_CONFIRM',
  holds() {
    const { activateDrovana, drovanaDeviceIP } = readPreferences()
    return activateDrovana && !drovanaDeviceIP
  },
} as const

let isStarting = false

/** Starts the server before the operator's eyes: once, however often they tap. */
export async function startDrovanaServer(server = HttpServer) {
  if (isStarting) return
  isStarting = true
  const doubleTap = sleep(1000)
  const endProgress = showProgress('SETTINGS_DROVANA_LOADING')
  const started = await start(server)
  endProgress()
  if (started) showBanner('SETTINGS_DROVANA_START_SERVER_SUCCESS', 'success', 3000)
  else showBanner('SETTINGS_DROVANA_START_SERVER_ERROR', 'error', 3000)
  await doubleTap
  isStarting = false
}

/** Answers whether guests' phones can find the station now. */
async function start(server: typeof HttpServer) {
  try {
    const address = await getIpAddress(readPreferences().wifiName)
    if (!address || !(await server.startServer())) return false
    updatePreferences({ drovanaDeviceIP: `${address}:${server.port}` })
    sendLogEvent('drovana_server_enabled')
    server.generateHTML()
    return true
  } catch (error) {
    logError(error)
    return false
  }
}

export async function deactivateDrovana(server = HttpServer) {
  await server.stopServer()
  updatePreferences({ drovanaDeviceIP: '' })
  // Unless somebody has switched it on again meanwhile.
  if (!readPreferences().activateDrovana) await dataUploader([{ key: 'activate_drovana', val: false }])
}

import { Run } from '../../core/clock.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { startStation, stopStation } from '../../platform/station.ts'
import { stationFolder } from './pages/copyMedia.ts'
import { writePages } from './pages/writePages.ts'

/** The pages that are being written. They belong to one event. */
let run = new Run()
let isAsked = false

const write = joinable(async () => {
  isAsked = false
  const { activateDrovana, drovanaStationMode } = readPreferences()
  if (!activateDrovana || drovanaStationMode) return
  run = new Run()
  const { signal } = run
  await writePages(signal, () => isAsked).catch((error) => {
    if (!signal.aborted) throw error
  })
})

/** The sharing station's own web server: guests' phones find the gallery there without internet. */
export const HttpServer = {
  /** Where it answers, once it has started. */
  port: 0,

  /** Answers whether it runs, also when it did before. A device that shows another one's station has none. */
  async startServer() {
    if (readPreferences().drovanaStationMode) return false
    const started = await startStation(stationFolder)
    if ('port' in started) {
      if (started.port !== HttpServer.port) debugLog('Succesfully started Drovana server.')
      HttpServer.port = started.port
      return true
    }
    debugLog(`Start Drovana server error: (0) - stopped - ${started.reason}`)
    return false
  },

  /** Answers whether it has stopped. */
  async stopServer() {
    if (readPreferences().drovanaStationMode) return false
    const stopped = await stopStation()
    HttpServer.port = 0
    debugLog(
      stopped.ok
        ? 'Succesfully stopped Drovana server.'
        : `Stop Drovana server error: (1) - running - ${stopped.reason}`,
    )
    return stopped.ok
  },

  /**
   * Brings the station's pages up to date with event and gallery, as long as it is switched on. Nobody needs to wait for
   * it. Whoever asks during a run gets another one.
   */
  async generateHTML() {
    isAsked = true
    while (isAsked) await write()
  },

  /** The event is being left: once this has settled, nobody finds its pages, and nothing writes into their folder. */
  async leave() {
    updatePreferences({ activateDrovana: false, drovanaDeviceIP: '' })
    run.cancel()
    HttpServer.port = 0
    await Promise.all([stopStation(), write()])
  },
}

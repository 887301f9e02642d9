import { Run } from '../../core/clock.ts'
import { debugLog } from '../../core/debugLog.ts'
import { joinable } from '../../core/joinable.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { startStation, stopStation } from '../../platform/station.ts'
import { stationFolder } from './copyMedia.ts'
import { arePagesThere, writePages } from './writePages.ts'

/** What is written for an event looks after each wait whether it is over. */
let event = new Run()
let isAsked = false

const write = joinable(async () => {
  isAsked = false
  const { signal } = event
  await writePages(signal, () => isAsked).catch((error) => {
    if (!signal.aborted) throw error
  })
})

/** The sharing station's own web server: guests' phones find the gallery there without internet. */
export const HttpServer = {
  /** Where it answers, once it has started. */
  port: 0,

  /** Lays out the station's pages, where they are missing. A device that shows another one's station has none. */
  async prepare() {
    if (!readPreferences().drovanaStationMode && !(await arePagesThere())) await HttpServer.generateHTML()
  },

  /** Answers whether it runs, also when it did before. */
  async startServer() {
    if (readPreferences().drovanaStationMode) return false
    if (event.signal.aborted) event = new Run()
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
   * Brings the station's pages up to date with event and gallery. Nobody needs to wait for it. Whoever asks during a run
   * gets another one.
   */
  async generateHTML() {
    if (event.signal.aborted) return
    isAsked = true
    while (isAsked) await write()
  },

  /** The event is being left: once this has settled, nobody finds its pages, and nothing writes into their folder. */
  async leave() {
    updatePreferences({ activateDrovana: false, drovanaDeviceIP: '' })
    event.cancel()
    isAsked = false
    await Promise.all([stopStation(), write()])
  },
}

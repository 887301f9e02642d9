import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { after, useWait } from '../../core/clock.ts'
import { useIsHere } from '../../core/hooks/useIsHere.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { StationActivation } from '../../event/fillPreferences.ts'
import { remove } from '../../platform/files.ts'
import { readCodesInFile } from '../../platform/workers/codes.ts'
import type { Routes } from '../../shell/screens.ts'
import { pickFiles } from '../../ui/picker/pickFiles.ts'
import { isOfEvent, readEventCode, readStationCode } from './codes.ts'
import { loadScanned, loadStation, type Outcome, prepareStation } from './loadScanned.ts'
import { asksForOwnCode, openLocked } from './modes.ts'

export type ScanState =
  /** Only now codes count. */
  | { name: 'ready' }
  /** Nobody knows yet whether there is a code. */
  | { name: 'reading' }
  | { name: 'loading' }
  /** The event's own code was shown, and opens what it is the key to. */
  | { name: 'admitted' }
  /** The operator has yet to hear that this device becomes a station. */
  | { name: 'station'; station: StationActivation }
  | Outcome

const ready: ScanState = { name: 'ready' }
const unknown: ScanState = { name: 'failed', text: 'BARCODE_SCANNING_FAILED' }

/** One code at a time, from the camera, a picture or a link. */
export function useScan(mode: Routes['ScanQREvent']) {
  const [state, setState] = useState(ready)
  // Codes may come faster than the screen is drawn.
  const current = useRef(ready)
  const isHere = useIsHere()
  function enter(next: ScanState) {
    current.current = next
    setState(next)
  }

  const goOn = useEffectEvent(() => (state.name === 'admitted' ? openLocked(mode) : enter(ready)))
  useEffect(() => {
    if (state.name === 'failed') return after(2000, goOn)
    if (state.name === 'admitted') return after(mode.closingEvent ? 0 : 500, goOn)
  }, [state, mode.closingEvent])

  async function scan(text = '') {
    // A picture may have been read for a screen that was left meanwhile.
    if (!isHere() || current.current !== ready) return
    if (mode.drovanaStation) return prepare(readStationCode(text))
    const code = readEventCode(text)
    if (asksForOwnCode(mode)) return enter(code && isOfEvent(code, readPreferences()) ? { name: 'admitted' } : unknown)
    if (!code) return enter(unknown)
    enter({ name: 'loading' })
    finish(await loadScanned(code, mode))
  }

  async function prepare(station?: StationActivation) {
    if (!station) return enter(unknown)
    enter({ name: 'reading' })
    enter((await prepareStation()) ?? { name: 'station', station })
  }

  /** An event that was loaded closes this screen: the loader stays until then. */
  const finish = (outcome?: Outcome) => outcome && enter(outcome)

  useWait(0, () => mode.deepLink && scan(mode.deepLink[0]?.value))

  return {
    state,
    scan,
    reset: () => enter(ready),
    async startStation() {
      if (state.name !== 'station') return
      enter({ name: 'loading' })
      finish(await loadStation(state.station))
    },
    async pickPicture() {
      const [picture] = await pickFiles({ types: ['image/*'], sticksOnly: mode.securityCheck })
      // Meanwhile the camera may have seen a code.
      if (!picture || current.current !== ready) return
      enter({ name: 'reading' })
      const code = (await readCodesInFile(picture.uri)).find(({ type }) => type === 'qr')
      remove(picture.uri)
      enter(ready)
      if (code) scan(code.value)
      else {
        debugLog('Error QR not recognized from gallery: the picture has none')
        enter(unknown)
      }
    },
  }
}

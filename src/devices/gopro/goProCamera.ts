import { ofDevice, sleep } from '../../core/clock.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { SessionCamera } from '../cameras.ts'
import { configure, forgetMode } from './configure.ts'
import { readGoPro } from './goPro.ts'
import { beginShots, countShot, fetchShots } from './shots.ts'
import { shooterOff, shooterOn } from './shutter.ts'

/** From the shutter until the picture is taken. */
const EXPOSURE = 500
/** So much more is filmed where the end is cut off later. */
const TRIMMED_END = 1000

type Session = { signal: AbortSignal; hasBegun?: Promise<boolean> }
let session: Session = { signal: AbortSignal.abort() }

/** All shots stay on the camera until processing fetches them. */
export const goProCamera: SessionCamera = {
  alert: 'goPro',

  open() {
    const end = new AbortController()
    const { signal } = end
    session = { signal, hasBegun: readGoPro().idConnected ? beginShots(signal) : undefined }
    forgetMode()
    return () => end.abort()
  },

  async getReady(next) {
    const current = session
    if (!readGoPro().idConnected) return false
    // Guests may switch it on again, or push its cable back in.
    if (!(await current.hasBegun)) current.hasBegun = beginShots(current.signal)
    if (!(await current.hasBegun)) return false
    if (next) await configure(next, current.signal)
    return true
  },

  useLivePicture: () => undefined,

  async takePhoto() {
    if (!(await shooterOn())) return undefined
    const place = countShot()
    await sleep(ofDevice(EXPOSURE))
    return { place }
  },

  async takePreview() {
    const { signal } = session
    const folder = getGuestFolder()
    await configure({ sessionType: KalvionSessionType.photo, template: null, taken: 0 }, signal)
    if (signal.aborted || !(await shooterOn())) return undefined
    await sleep(ofDevice(EXPOSURE))
    const [path] = (await fetchShots([1], folder, signal)) ?? []
    return path ? { path } : undefined
  },

  async startClip() {
    if (!(await shooterOn())) return undefined
    const place = countShot()
    return async () => {
      if (readPreferences().goproTrimEnd) await sleep(ofDevice(TRIMMED_END))
      return (await shooterOff()) ? { place } : undefined
    }
  },
}

import { now, ofDevice, sleep } from '../../core/clock.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { joinable } from '../../core/joinable.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { SessionCamera } from '../cameras.ts'
import { configure, forgetMode, forgetWishes } from './configure.ts'
import { readGoPro } from './goPro.ts'
import { control } from './requests.ts'
import { beginShots, countShot, fetchShots } from './shots.ts'
import { shooterOff, shooterOn } from './shutter.ts'

/** Guests may switch it on again, or push its cable back in. */
const LONGEST_ABSENCE = 20_000
/** From the shutter until the picture is taken. */
const EXPOSURE = 500
/** So much more is filmed where the end is cut off later. */
const TRIMMED_END = 1000

/** Tries until the camera does it. Answers false when it stays away. */
async function insist(signal: AbortSignal, action: () => Promise<boolean>) {
  const begun = now()
  while (!(await action())) {
    if (signal.aborted || now() - begun > ofDevice(LONGEST_ABSENCE)) return false
    await sleep(1000)
  }
  return true
}

/** Until the camera hears it, it films on. */
const endFilm = (signal: AbortSignal) =>
  insist(signal, async () => {
    await control(true)
    return shooterOff()
  })

/** Whatever the guests before have left behind: a film that nobody could stop would still go on. */
const clearUp = async (signal: AbortSignal) => (await endFilm(signal)) && beginShots(signal)

function createSession(signal: AbortSignal) {
  let hasBegun = false
  const begin = joinable(async () => {
    if (!hasBegun) hasBegun = await clearUp(signal)
    return hasBegun
  })
  return { signal, begin }
}

let session = createSession(AbortSignal.abort())

/** It may just be coming back, after a loss or a start. */
async function isConnected() {
  const begun = now()
  while (!readGoPro().idConnected) {
    if (!readGoPro().connectionMethod || now() - begun > ofDevice(LONGEST_ABSENCE)) return false
    await sleep(ofDevice(200))
  }
  return true
}

/** All shots stay on the camera until processing fetches them. */
export const goProCamera: SessionCamera = {
  alert: 'goPro',

  open() {
    const end = new AbortController()
    session = createSession(end.signal)
    forgetMode()
    if (readGoPro().idConnected) session.begin()
    return () => end.abort()
  },

  async getReady(next) {
    const { signal, begin } = session
    if (!(await isConnected()) || !(await begin())) return false
    return !next || insist(signal, () => configure(next, signal))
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
    if (path) return { path }
    // It may be away.
    forgetWishes()
    return undefined
  },

  async startClip() {
    const { signal } = session
    if (!(await shooterOn())) return undefined
    const place = countShot()
    return async () => {
      if (readPreferences().goproTrimEnd) await sleep(ofDevice(TRIMMED_END))
      // A second film would only be the end of this one.
      return (await shooterOff()) || (await endFilm(signal)) ? { place } : undefined
    }
  },
}

import { after } from '../../../core/clock.ts'
import { CameraType } from '../../../core/enums.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { lightTorch } from '../../../devices/camera/adjustCamera.ts'
import type { SessionRun } from '../../SessionRun.ts'

/** Milliseconds that the torch is off before it is on, and then on. */
const STEP = 50

/** Counts down with the light of the booth's own camera: once for each second, and four times for the last one. */
export function blinkTorch(session: Pick<SessionRun, 'getState' | 'onChange'>) {
  const { camera, flashCountdown } = readPreferences()
  if (!flashCountdown || (camera !== CameraType.FRONT && camera !== CameraType.BACK)) return () => {}
  let last = 0
  let stop = () => {}
  const blink = (times: number) => {
    stop = () => {}
    if (times === 0) return
    stop = after(STEP, () => {
      const putOut = lightTorch()
      const cancel = after(STEP, () => {
        putOut()
        blink(times - 1)
      })
      stop = () => {
        cancel()
        putOut()
      }
    })
  }
  const follow = () => {
    const { count } = session.getState()
    if (count === last) return
    last = count
    stop()
    // The recording may take a moment to begin.
    if (count > 0) blink(count > 1 ? 1 : 4)
  }
  follow()
  const stopFollowing = session.onChange(follow)
  return () => {
    stopFollowing()
    stop()
  }
}

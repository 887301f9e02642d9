// Tells how the booth turns around its own axis.
import { debugLog } from '../../core/log/debugLog.ts'

type Field = { x: number; y: number; z: number }
type Sensor = EventTarget & Field & { start: () => void; stop: () => void }
/** Chromium's, which TypeScript doesn't know yet. */
declare const Magnetometer: new (options: { frequency: number }) => Sensor

const READINGS_PER_SECOND = 10

/**
 * Whole degrees from 0 to 360, by the two axes that lie level while the screen stands upright: z, which points out of it,
 * and the one along its lower edge. That is x, or y when the screen `isTurned` against the way its device was built.
 */
export function getHeading({ x, y, z }: Field, isTurned: boolean) {
  const angle = isTurned ? Math.atan2(y, z) : Math.atan2(z, x)
  return Math.round(((angle * 180) / Math.PI + 270) % 360)
}

/** Degrees from one heading to another, the shorter way: less than 0 to the left. */
export const getTurn = (from: number, to: number) => ((to - from + 540) % 360) - 180

/** Reports the heading again and again, until the answered function is called. Never, where there is no sensor. */
export function startCompass(onHeading: (degrees: number) => void) {
  const isTurned = screen.orientation.angle % 180 !== 0
  const fail = (problem: unknown) => debugLog(`There is no compass: ${problem}`)
  try {
    const sensor = new Magnetometer({ frequency: READINGS_PER_SECOND })
    sensor.addEventListener('reading', () => {
      const heading = getHeading(sensor, isTurned)
      // Some sensors say 0 as long as they don't know.
      if (heading !== 0) onHeading(heading)
    })
    sensor.addEventListener('error', (event) => fail((event as Event & { error: unknown }).error))
    sensor.start()
    return () => sensor.stop()
  } catch (problem) {
    fail(problem)
    return () => {}
  }
}

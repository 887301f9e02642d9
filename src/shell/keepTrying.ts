// What should go on by itself all evening, since nobody is there who could see to it.
import { after } from '../core/clock.ts'
import { type AppEvents, on } from '../core/events.ts'
import { logError } from './errors.ts'
import { whenNoGuest } from './guests.ts'

export type Effort = {
  /** Answers false when it was in vain; true also when there is nothing to do. */
  act: () => Promise<boolean>
  /** Tells that it may be worth another try at once. */
  news: keyof AppEvents
  /** It would disturb guests: it is left to the time between them. */
  disturbs: boolean
}

/** From news to the next try. Each pause after one in vain is twice as long as the last. */
const SOON = 2000
const LONGEST = 5 * 60_000
/** Not everything tells of itself. */
const LOOK = 15_000

/** Acts now, and again and again. Answers the function that ends it. */
export function keepTrying({ act, news, disturbs }: Effort) {
  let pause = SOON
  let isTrying = false
  let hasEnded = false
  const attempt = async () => {
    if (isTrying || hasEnded) return
    isTrying = true
    // An error in one try must not be the end of all.
    const isDone = await act().catch(logError)
    isTrying = false
    if (hasEnded) return
    wait(isDone ? LOOK : pause)
    pause = isDone ? SOON : Math.min(2 * pause, LONGEST)
  }
  const look = () => (disturbs ? whenNoGuest(attempt) : attempt())
  let stopWaiting = after(0, look)
  function wait(time: number) {
    stopWaiting()
    stopWaiting = after(time, look)
  }
  const stopListening = on(news, () => {
    pause = SOON
    if (!isTrying) wait(SOON)
  })
  return () => {
    hasEnded = true
    stopWaiting()
    stopListening()
  }
}

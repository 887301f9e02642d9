// What comes from outside into the event's folders. The next event has the same ones, and must find nothing of this.
import { Run } from '../../core/clock.ts'

let event = new Run()

/** The event that is open. Whatever was begun for it looks after each wait whether it is over. */
export const getEvent = () => event

/** Files on their way into the event's folders. */
const arriving = new Set<Promise<unknown>>()

/** Puts something into the folders of an event that isn't over. */
export async function arrive<Result>(action: () => Promise<Result>) {
  const arrival = action()
  arriving.add(arrival)
  return arrival.finally(() => arriving.delete(arrival))
}

/** The event is over. Settles once what was on its way is there, and can be cleared. */
export async function endArrivals() {
  event.cancel()
  event = new Run()
  await Promise.all(arriving)
}

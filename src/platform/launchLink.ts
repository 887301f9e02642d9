// Links that people open the booth with, at its start or while it runs.
import { createListeners } from '../core/listeners.ts'
import { host } from './host.ts'

const links = createListeners<[link: string]>()

/** Calls the listener with each link. One that nobody listens to is dropped. Answers the function that stops. */
export const onLink = links.add

/**
 * Once for each page, when its first screen listens: a link that came before is told at once. A host that was restarted
 * keeps its links for the next page, since this one is loaded again.
 */
export function takeLinks() {
  const take = (link: string) => {
    host.launchLink.take(link).catch(() => {})
    links.tell(link)
  }
  host.launchLink.follow(take).catch(() => {})
}

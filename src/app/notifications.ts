// Push messages may bring a link, which opens in whatever application the system has for it.
import { every } from '../core/clock.ts'
import { canOpen, open } from '../platform/internet/links.ts'
import { type PushMessage, push } from '../platform/internet/push.ts'

export async function handleNotification(message?: Partial<PushMessage>) {
  const link = message?.data?.link
  if (link && (await canOpen(link))) await open(link)
}

/** A message that comes while somebody looks at the booth changes nothing. Answers the function that ends listening. */
export function listenToNotifications() {
  const stops = [
    every(60_000, push.look),
    push.onMessage((message) => document.hidden && handleNotification(message)),
    push.onOpened(handleNotification),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

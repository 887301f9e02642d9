// The connection through which a server tells of changes. The device host holds it: a page can't send its header.
import type { LiveChannel } from '../../../host/internet/liveChannel.ts'
import { now, Run } from '../../core/clock.ts'
import { internetConnection } from '../../core/internet/network.ts'
import { ask, host } from '../host.ts'

const SECOND = 1000

/** Before the first attempts to connect again, and before all others: a server may be away for an hour, and comes back. */
const pauses = [5, 30, 120, 270].map((seconds) => seconds * SECOND)
const LONGEST_PAUSE = 480 * SECOND

/** Between two questions whether there is internet, as long as there is no connection. */
const LOOK = 30 * SECOND

/** A server that accepts a connection only to end it hasn't been reached: otherwise it would be asked every five seconds. */
const STANDING = 10 * SECOND

type Handlers = {
  /** Each time that the connection stands. What was told before nobody has heard. */
  onConnect?: () => void
  onMessage: (text: string) => void
  /** The connection stood, and has ended without this page's doing. */
  onLost: () => void
}

/**
 * Connects, and again after each loss: more and more rarely, and anew as soon as the internet is back. Answers the function
 * that ends it: call that before you open the next one.
 */
export function openLiveChannel(channel: LiveChannel, { onConnect, onMessage, onLost }: Handlers) {
  const run = new Run()
  let isOffline = false

  /** Answers true as soon as there is internet again, and false after the pause. */
  async function waitForInternet(pause: number) {
    const end = now() + pause
    while (!run.signal.aborted && now() < end) {
      const isOnline = await internetConnection()
      const isBack = isOnline && isOffline
      isOffline = !isOnline
      if (isBack) return true
      await run.wait(Math.min(LOOK, end - now()))
    }
    return false
  }

  async function keepOpen() {
    let rest = [...pauses]
    for (;;) {
      let since = Number.NaN
      const connected = () => {
        since = now()
        isOffline = false
        if (!run.signal.aborted) onConnect?.()
      }
      const tell = (text: string) => run.signal.aborted || onMessage(text)
      // While it waited for a host, the page may have had enough.
      const follow = async () => run.signal.aborted || host.liveChannel.follow(channel, connected, tell)
      await ask<unknown>(follow, undefined)
      if (run.signal.aborted) return
      if (now() - since >= STANDING) rest = [...pauses]
      if (since) onLost()
      if (await waitForInternet(rest.shift() ?? LONGEST_PAUSE)) rest = [...pauses]
      if (run.signal.aborted) return
    }
  }

  keepOpen()
  return () => {
    run.cancel()
    // A host that has gone has ended it.
    host.liveChannel.end().catch(() => {})
  }
}

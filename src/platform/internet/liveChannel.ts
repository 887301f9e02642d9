// The connection through which a server tells of changes. The device host holds it: a page can't send its header.
import type { LiveChannel } from '../../../host/internet/liveChannel.ts'
import { now, Run } from '../../core/clock.ts'
import { ask, host } from '../host.ts'

const SECOND = 1000

/**
 * Before each attempt to connect again. Together a quarter of an hour: a router restarts in a minute or two, and a venue's
 * internet may be away for longer.
 */
const pauses = [5, 30, 120, 270, 480].map((seconds) => seconds * SECOND)

/** A server that accepts a connection only to end it hasn't been reached: otherwise it would be asked all evening. */
const STANDING = 10 * SECOND

type Handlers = {
  onMessage: (text: string) => void
  /** The connection stood, and has ended without this page's doing. */
  onLost: () => void
}

/** Connects, and again after each loss. Answers the function that ends it: call that before you open the next one. */
export function openLiveChannel(channel: LiveChannel, { onMessage, onLost }: Handlers) {
  const run = new Run()

  async function keepOpen() {
    let rest = [...pauses]
    for (;;) {
      let since = Number.NaN
      const onConnect = () => {
        since = now()
      }
      const tell = (text: string) => run.signal.aborted || onMessage(text)
      // While it waited for a host, the page may have had enough.
      const follow = async () => run.signal.aborted || host.liveChannel.follow(channel, onConnect, tell)
      await ask<unknown>(follow, undefined)
      if (run.signal.aborted) return
      if (now() - since >= STANDING) rest = [...pauses]
      if (since) onLost()
      const pause = rest.shift()
      if (!pause || !(await run.wait(pause))) return
    }
  }

  keepOpen()
  return () => {
    run.cancel()
    // A host that has gone has ended it.
    host.liveChannel.end().catch(() => {})
  }
}

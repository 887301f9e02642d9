import { useEffect, useEffectEvent, useState } from 'react'
import { ofDevice, Run } from '../../core/clock.ts'

/** A box that has just been plugged in needs a moment, and so do its owners. */
const PAUSE = 5000

/**
 * What the mirror box answers. Without an answer it `failed`, and is asked again and again while the component is there: it
 * may be plugged in any moment.
 */
export function useFromBox<Answer>(ask: (signal: AbortSignal) => Promise<Answer | undefined>) {
  const [state, setState] = useState<{ answer?: Answer; failed: boolean }>({ failed: false })
  const askNow = useEffectEvent(ask)
  useEffect(() => {
    const run = new Run()
    async function look() {
      let answer: Answer | undefined
      do {
        answer = await askNow(run.signal)
        if (run.signal.aborted) return
        setState({ answer, failed: answer === undefined })
      } while (answer === undefined && (await run.wait(ofDevice(PAUSE))))
    }
    look()
    return () => run.cancel()
  }, [])
  return state
}

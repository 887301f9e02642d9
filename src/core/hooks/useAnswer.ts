import { useEffect, useEffectEvent, useState } from 'react'
import { every } from '../clock.ts'

/**
 * What `ask` answers to the question; undefined before the first answer. When the question changes, the old answer stays
 * until the new one is there, so that nothing flickers: where that would be wrong, give the component a `key`. An answer
 * that comes too late never shows.
 */
export function useAnswer<Question extends readonly unknown[], Answer>(
  ask: (...question: Question) => Promise<Answer>,
  ...question: Question
): Answer | undefined {
  const [answer, setAnswer] = useState<Answer>()
  const askNow = useEffectEvent(() => ask(...question))
  useEffect(() => {
    let current = true
    askNow().then((next) => {
      if (current) setAnswer(() => next)
    })
    return () => {
      current = false
    }
  }, question)
  return answer
}

/** What `ask` answers now. It is asked each second, and must cost little. */
export function useNews<Answer>(ask: () => Promise<Answer>): Answer | undefined {
  const [answer, setAnswer] = useState<Answer>()
  useEffect(() => {
    const look = async () => {
      const next = await ask()
      setAnswer(() => next)
    }
    look()
    return every(1000, look)
  }, [ask])
  return answer
}

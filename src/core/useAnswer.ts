import { useEffect, useEffectEvent, useState } from 'react'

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

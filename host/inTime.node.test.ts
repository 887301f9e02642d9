import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { expect, test } from 'vitest'
import { inTime } from './inTime.ts'

setFlagsFromString('--expose_gc')
const collectGarbage = runInNewContext('gc') as () => void

/** Hears of its end as devices and requests do. */
const untilEnded = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))

test('work that nobody answers ends in time, whatever Node.js has collected meanwhile', async () => {
  const collecting = setInterval(collectGarbage, 20)
  const page = new AbortController()
  await expect(inTime(300, [page.signal], untilEnded)).rejects.toThrow('no answer in time')
  clearInterval(collecting)
})

test('work ends with whoever wanted it, and answers when it can', async () => {
  const page = new AbortController()
  const work = inTime(60_000, [page.signal], untilEnded)
  page.abort(new Error('the page has left'))
  await expect(work).rejects.toThrow('the page has left')
  expect(await inTime(60_000, [], async () => 'done')).toBe('done')
})

/**
 * Work that ends with any of these signals, or when its time is over. Node.js collects the signal of
 * `AbortSignal.timeout` when only `AbortSignal.any` holds it, and then the time is never over.
 */
export async function inTime<Answer>(
  milliseconds: number,
  ends: readonly AbortSignal[],
  work: (signal: AbortSignal) => Promise<Answer>,
) {
  const late = new AbortController()
  const timer = setTimeout(() => late.abort(new Error('no answer in time')), milliseconds)
  try {
    return await work(AbortSignal.any([...ends, late.signal]))
  } finally {
    clearTimeout(timer)
  }
}

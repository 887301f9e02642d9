import { useEffect, useReducer } from 'react'
import { beautifyPhoto } from '../../../core/media/photoFilters.ts'
import { externalCache, fileAddress, makeFolder } from '../../../platform/files.ts'

/** Addresses by how smooth the skin is, since each takes FFmpeg the better part of a second; empty when that failed. */
const samples = new Map<number, string>()

async function makeSample(smoothness: number) {
  const folder = `${externalCache}/smooth-sample-${smoothness}`
  await makeFolder(folder)
  const path = await beautifyPhoto('', smoothness, { folder })
  samples.set(smoothness, path && fileAddress(path))
}

/** The sample guest with smooth skin. There is no address without a smoothness, while it is made, and when that failed. */
export function useSmoothSample(smoothness = Number.NaN) {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const address = samples.get(smoothness)

  useEffect(() => {
    if (Number.isNaN(smoothness)) return
    if (!samples.has(smoothness)) makeSample(smoothness).then(redraw)
    // The next time is another try.
    return () => {
      if (!samples.get(smoothness)) samples.delete(smoothness)
    }
  }, [smoothness])

  return {
    address,
    isBeingMade: address === undefined && !Number.isNaN(smoothness),
    /** For when an operator has emptied the cache. */
    forget() {
      samples.set(smoothness, '')
      redraw()
    },
  }
}

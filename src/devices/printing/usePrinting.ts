import { useEffect, useState } from 'react'
import { after } from '../../core/clock.ts'
import { hideBanner, showBanner } from '../../shell/banner.ts'
import { getRoute, goBack } from '../../shell/navigation.ts'
import { printPictures } from './printPictures.ts'

type Stage = 'choosing' | 'printing' | 'printed' | 'failed'

/** How long guests see how it went, before the page closes. */
const LAST_LOOK = { printed: 1000, failed: 2000 }
/** No print lasts longer. */
const LONGEST_PRINT = 10 * 60_000

/** Prints once, tells the guests, and leads back to where they came from. */
export function usePrinting(isTold: boolean) {
  const [stage, setStage] = useState<Stage>('choosing')
  const isPrinting = stage === 'printing' || stage === 'printed'

  useEffect(() => {
    if (!isPrinting || !isTold) return
    showBanner('SHARING_PRINTING', 'success', LONGEST_PRINT)
    // The booth may have gone on to the next guests meanwhile.
    return hideBanner
  }, [isPrinting, isTold])

  useEffect(() => {
    if (stage === 'failed') showBanner('ERROR_GENERIC', 'error', LAST_LOOK.failed)
    if (stage === 'failed' || stage === 'printed') return after(LAST_LOOK[stage], leave)
  }, [stage])

  async function print(paths: readonly string[], copies: number) {
    if (stage !== 'choosing') return
    setStage('printing')
    setStage((await printPictures(paths, copies)) ? 'printed' : 'failed')
  }

  return { stage, isPrinting, print, close: () => stage === 'choosing' && leave() }
}

const leave = () => getRoute() === 'OverlayPrint' && goBack()

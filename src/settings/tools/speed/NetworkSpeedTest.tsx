import { useEffect, useEffectEvent } from 'react'
import { Run } from '../../../core/clock.ts'
import { keepOrientation } from '../../../core/orientation.ts'
import { measureSpeed, type SpeedTestMessage, type SpeedTestResult } from './measureSpeed.ts'

type Props = {
  finishedSpeedTest: (result: SpeedTestResult) => void
  /** Told what has kept the result away. */
  errorSpeedTest: (message: SpeedTestMessage) => void
}

/** Measures for as long as it is there, and shows nothing. */
export function NetworkSpeedTest({ finishedSpeedTest, errorSpeedTest }: Props) {
  const answer = useEffectEvent((outcome: SpeedTestResult | SpeedTestMessage) =>
    'type' in outcome ? errorSpeedTest(outcome) : finishedSpeedTest(outcome),
  )
  useEffect(() => {
    const run = new Run()
    measureSpeed(run).then((outcome) => run.signal.aborted || answer(outcome))
    return () => run.cancel()
  }, [])
  useEffect(() => keepOrientation('portrait'), [])
  return null
}

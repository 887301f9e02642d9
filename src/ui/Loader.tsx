import { useId, useState } from 'react'
import css from './Loader.module.css'
import { useUnderWay } from './touch/underWay.ts'

type Props = {
  big?: boolean
  /** Shows how much of a time has passed, as a ring around what stands in the same place, instead of the spinner. */
  progressLoader?: boolean
  progressTime?: number
  totalProgressTime?: number
}

export function Loader({ big, progressLoader, progressTime, totalProgressTime }: Props) {
  useUnderWay(!progressLoader)
  if (progressLoader) return <Ring progressTime={progressTime} totalProgressTime={totalProgressTime} />
  return (
    <span className={`${css.box} ${big ? css.big : ''}`}>
      <span className={css.spinner} />
    </span>
  )
}

function Ring({ progressTime, totalProgressTime }: Pick<Props, 'progressTime' | 'totalProgressTime'>) {
  const [share, setShare] = useState(0)
  const gradient = useId()

  const next = shareOf(progressTime, totalProgressTime)
  if (next !== undefined && next !== share) setShare(next)

  return (
    <svg className={css.ring} viewBox="0 0 90 90" role="progressbar" aria-valuenow={share}>
      <linearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
        <stop offset="0" stopColor="var(--start-gradient)" />
        <stop offset="1" stopColor="var(--end-gradient)" />
      </linearGradient>
      {share > 0 && (
        <circle cx="45" cy="45" r="43" pathLength="100" strokeDasharray={`${share} 100`} stroke={`url(#${gradient})`} />
      )}
    </svg>
  )
}

/** Whole per cent; nothing while a time is missing or zero, so that the ring keeps what it shows. */
function shareOf(time = 0, total = 0) {
  if (!time || !Math.round(total)) return undefined
  return Math.min(100, Math.floor((100 * Math.round(time)) / Math.round(total)))
}

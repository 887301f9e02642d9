import { useLayoutEffect, useRef } from 'react'
import type { WheelEntry } from './types.ts'
import css from './Wheel.module.css'

type Props = {
  options: readonly WheelEntry[]
  /** The value of the entry in the middle. */
  value: unknown
  onChange: (value: string | number) => void
  className?: string
}

/** Height of an entry, as in the styles. */
const ENTRY = 32

const entryValue = (entry: WheelEntry) => (typeof entry === 'string' ? entry : entry.value)

/** A list that is turned until the wanted entry stands in the middle. */
export function Wheel({ options, value, onChange, className = '' }: Props) {
  const wheel = useRef<HTMLDivElement>(null)
  const middle = useRef(0)

  const chosen = options.findIndex((entry) => String(entryValue(entry)) === String(value))
  useLayoutEffect(() => {
    if (!wheel.current || chosen < 0 || chosen === middle.current) return
    middle.current = chosen
    wheel.current.scrollTop = chosen * ENTRY
  }, [chosen])

  // Reports each entry as it passes, not only where the wheel comes to rest: whoever confirms while it still slips into
  // place gets what they saw.
  function turn(top: number) {
    const entry = Math.round(top / ENTRY)
    const option = options[entry]
    if (entry === middle.current || option === undefined) return
    middle.current = entry
    onChange(entryValue(option))
  }

  return (
    <div ref={wheel} className={`${css.wheel} ${className}`} onScroll={(event) => turn(event.currentTarget.scrollTop)}>
      {options.map((entry, index) => (
        <button
          key={entryValue(entry)}
          type="button"
          tabIndex={-1}
          className={css.entry}
          aria-current={index === chosen}
          onClick={() => wheel.current?.scrollTo({ top: index * ENTRY, behavior: 'smooth' })}
        >
          <span>{typeof entry === 'string' ? entry : entry.label}</span>
        </button>
      ))}
    </div>
  )
}

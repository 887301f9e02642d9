import { useLayoutEffect, useRef } from 'react'
import type { SheetOptionValue, WheelEntry } from './types.ts'
import css from './Wheel.module.css'
import { entryValue, findEntry, withStart } from './wheelEntries.ts'

type Props = {
  options: readonly WheelEntry[]
  /** The value of the entry in the middle. */
  value?: SheetOptionValue
  /** The value that the sheet was opened with. It can be chosen too, even when it is no option. */
  start?: SheetOptionValue
  onChange: (value?: SheetOptionValue) => void
  className?: string
}

/** Height of an entry, as in the styles. */
const ENTRY = 32

/** A list that is turned until the wanted entry stands in the middle. */
export function Wheel({ options, value, start, onChange, className = '' }: Props) {
  const wheel = useRef<HTMLDivElement>(null)
  const middle = useRef(0)

  const entries = withStart(options, start)
  const chosen = findEntry(entries, value)
  useLayoutEffect(() => {
    if (!wheel.current || chosen < 0 || chosen === middle.current) return
    middle.current = chosen
    wheel.current.scrollTop = chosen * ENTRY
  }, [chosen])

  // Reports each entry as it passes, not only where the wheel comes to rest: whoever confirms while it still slips into
  // place gets what they saw.
  function turn(top: number) {
    const index = Math.round(top / ENTRY)
    const entry = entries[index]
    if (index === middle.current || entry === undefined) return
    middle.current = index
    onChange(entryValue(entry))
  }

  return (
    <div ref={wheel} className={`${css.wheel} ${className}`} onScroll={(event) => turn(event.currentTarget.scrollTop)}>
      {entries.map((entry, index) => (
        <button
          key={index}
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

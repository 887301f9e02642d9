import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import type { SheetChoice } from '../types.ts'
import { Wheel } from '../Wheel.tsx'
import { isTime } from '../wheelEntries.ts'
import css from './BottomSheetWheelSelector.module.css'

type Props = {
  /** The hours and the minutes, as two digits each. */
  options: readonly (readonly string[])[]
  /** A time like "07:30". Anything of another length shows no wheels. */
  value: SheetChoice
  /** The time that the sheet was opened with. */
  start: string
  onChange: (time: string) => void
}

const split = (time: string) => ({ hour: time.slice(0, 2), minute: time.slice(3) })

export function BottomSheetDoubleWheelSelector({ options: [hours = [], minutes = []], value, start, onChange }: Props) {
  const { hour, minute } = split(isTime(value) ? value : '')

  // Both wheels can turn at once, faster than they are drawn: neither may undo what the other has just reported.
  const latest = useRef({ hour, minute })
  // Says at once what it shows, so that the time has a colon whatever stood between its digits.
  const report = useEffectEvent(onChange)
  useLayoutEffect(() => {
    latest.current = { hour, minute }
    if (hour && minute) report(`${hour}:${minute}`)
  }, [hour, minute])

  function turn(part: { hour: string } | { minute: string }) {
    latest.current = { ...latest.current, ...part }
    onChange(`${latest.current.hour}:${latest.current.minute}`)
  }

  const started = split(start)
  return (
    <div className={css.pair}>
      {hour && (
        <>
          <Wheel
            className={css.narrow}
            options={hours}
            value={hour}
            start={started.hour}
            onChange={(next) => turn({ hour: `${next}` })}
          />
          <Wheel
            className={css.narrow}
            options={minutes}
            value={minute}
            start={started.minute}
            onChange={(next) => turn({ minute: `${next}` })}
          />
        </>
      )}
    </div>
  )
}

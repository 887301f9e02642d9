import { useEffect, useEffectEvent } from 'react'
import css from './BottomSheetWheelSelector.module.css'
import type { SheetValue } from './types.ts'
import { Wheel } from './Wheel.tsx'

type Props = {
  /** The hours and the minutes, as two digits each. */
  options: readonly (readonly string[])[]
  /** A time like "07:30". Anything of another length shows no wheels. */
  value: SheetValue
  onChange: (time: string) => void
}

export function BottomSheetDoubleWheelSelector({ options: [hours = [], minutes = []], value, onChange }: Props) {
  const time = typeof value === 'string' && value.length === 5 ? value : undefined
  const hour = time?.slice(0, 2)
  const minute = time?.slice(3)

  // Says at once what it shows, so that the time has a colon whatever stood between its digits.
  const report = useEffectEvent(onChange)
  useEffect(() => {
    if (hour && minute) report(`${hour}:${minute}`)
  }, [hour, minute])

  return (
    <div className={css.pair}>
      {time && (
        <>
          <Wheel
            className={css.narrow}
            options={hours}
            value={hour}
            onChange={(next) => onChange(`${next}:${minute}`)}
          />
          <Wheel
            className={css.narrow}
            options={minutes}
            value={minute}
            onChange={(next) => onChange(`${hour}:${next}`)}
          />
        </>
      )}
    </div>
  )
}

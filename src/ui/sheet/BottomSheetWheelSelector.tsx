import css from './BottomSheetWheelSelector.module.css'
import type { SheetChoice, WheelEntry } from './types.ts'
import { Wheel } from './Wheel.tsx'

type Props = {
  options: readonly WheelEntry[]
  /** The value of the chosen entry. */
  value: SheetChoice
  onChange: (value: string | number) => void
  /** The unit beside the chosen entry. */
  scrollWheelType?: string
}

export function BottomSheetWheelSelector({ options, value, onChange, scrollWheelType }: Props) {
  return (
    <div className={css.frame}>
      <Wheel options={options} value={value} onChange={onChange} />
      {scrollWheelType && <span className={css.unit}>{scrollWheelType}</span>}
    </div>
  )
}

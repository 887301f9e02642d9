import { chosenValue } from '../selection.ts'
import type { SheetChoice, SheetOptionValue, WheelEntry } from '../types.ts'
import { Wheel } from '../Wheel.tsx'
import css from './BottomSheetWheelSelector.module.css'

type Props = {
  options: readonly WheelEntry[]
  /** The value of the chosen entry. */
  value: SheetChoice
  /** The value that the sheet was opened with. */
  start?: SheetOptionValue
  onChange: (value?: SheetOptionValue) => void
  /** The unit beside the chosen entry. */
  scrollWheelType?: string
}

export function BottomSheetWheelSelector({ options, value, start, onChange, scrollWheelType }: Props) {
  return (
    <div className={css.frame}>
      <Wheel options={options} value={chosenValue(value)} start={start} onChange={onChange} />
      {scrollWheelType && <span className={css.unit}>{scrollWheelType}</span>}
    </div>
  )
}

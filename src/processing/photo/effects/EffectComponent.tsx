/*
 * Shows a heading and a slider with a single handle for one effect's strength. The value stays
 * with the caller: movements go out through editValue if it is given, and the final value through
 * handleValueSliderFinished.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { RangeSlider } from '../../../ui/slider/RangeSlider.tsx'
import type { Range } from '../../../ui/slider/rules.ts'

type Props = {
  effectName: string
  currentValue: Range
  /** Learns of each movement. */
  editValue?: (value: Range) => void
  handleValueSliderFinished: (value: Range) => void
}

/** How strong an effect is. */
export function EffectComponent({ effectName, currentValue, editValue, handleValueSliderFinished }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <h2>{`${t('VIDEO_EFFECT_ADJUST')} ${effectName}`}</h2>
      <RangeSlider
        label={effectName}
        singleSlider
        value={currentValue}
        setValueChanges={editValue}
        setValue={handleValueSliderFinished}
      />
    </>
  )
}

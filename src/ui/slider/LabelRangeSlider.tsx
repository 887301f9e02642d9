import css from './RangeSlider.module.css'
import { describePlace } from './rules.ts'

/** Below its marker, and never beyond the ends of the slider. */
export const LabelRangeSlider = ({ place, seconds }: { place: number; seconds?: number }) => (
  <span className={css.label} data-end={place === 0 ? 'left' : place === 1 ? 'right' : undefined}>
    {describePlace(place, seconds)}
  </span>
)

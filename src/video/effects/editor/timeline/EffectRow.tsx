import type { CSSProperties } from 'react'
import type { Position } from './geometry.ts'
import css from './SwitchSelector.module.css'

type Props = {
  title: string
  /** Where the effect is seen. Of two, each has a half of the row. */
  positions: readonly Position[]
  edited?: boolean
  onPress: () => void
}

/** An effect over the length of the film. */
export const EffectRow = ({ title, positions, edited, onPress }: Props) => (
  <button
    type="button"
    className={`${css.row} ${css.full} ${edited ? css.edited : ''}`}
    aria-label={title}
    onClick={onPress}
  >
    {positions.map(([left, right], index) => (
      <span key={index} className={css.box}>
        <span className={css.bar} style={{ '--left': `${left}%`, '--right': `${right}%` } as CSSProperties}>
          <span className={css.title}>{title}</span>
        </span>
      </span>
    ))}
  </button>
)

import css from './Switch.module.css'

/** Shows whether something is on. The row that it ends takes the taps. */
export const Switch = ({ on }: { on: boolean }) => (
  <span className={css.place}>
    <i className={`${css.bar} ${on ? css.on : ''}`} />
  </span>
)

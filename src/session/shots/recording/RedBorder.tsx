import css from './RedBorder.module.css'

/** A frame around the screen that breathes while the guests are filmed. */
export const RedBorder = () => <div className={css.border} />

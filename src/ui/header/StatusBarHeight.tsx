import css from './StatusBarHeight.module.css'

/** Keeps the top edge of a screen free, where a tablet has its status bar. */
export const StatusBarHeight = () => <div className={css.bar} />

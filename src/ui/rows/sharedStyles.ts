import css from './sharedStyles.module.css'

/** Classes that several settings pages use. */
export const sharedStyles = {
  /** The room below the last row of a settings page, so that a thumb reaches it. It stays as it was at the start. */
  settingsBottomPadding: window.innerWidth > window.innerHeight ? css.bottomWide : css.bottom,
  /** A frame over the row that a search has led to. The row is its positioned parent. */
  highlight: css.highlight,
}

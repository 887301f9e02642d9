import { usePreference } from '../../core/preferences.ts'
import css from './shots.module.css'

/** The screen lights the guests' faces. */
export const Flash = () => usePreference('screenFlash') && <div className={css.flash} />

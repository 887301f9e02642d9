import type { Routes, Screens } from '../shell/screens.ts'

/** The screens of all folders. Only who starts the application asks: a screen that did would need its own definition. */
export function collectScreens() {
  const folders = import.meta.glob<Partial<Screens<Routes>>>('../**/routes.ts', { eager: true, import: 'default' })
  return Object.assign({}, ...Object.values(folders)) as Screens<Routes>
}

import type { RouteName } from '../shell/screens.ts'

/** In the place of screens that a test opens, but doesn't look at. */
export const emptyScreens = (...names: RouteName[]) =>
  Object.fromEntries(names.map((name) => [name, { screen: () => null }]))

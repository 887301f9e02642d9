// Errors that concern only the operator, and that nobody else should read. They may not be there: the banner waits until
// somebody is in the menu or the settings, also when the page is loaded anew meanwhile.
import { OPERATOR_ERRORS } from '../core/storageKeys.ts'
import { readJson, writeJson } from '../core/store.ts'
import type { TextKey } from '../i18n/i18n.ts'
import { getBanner, onBanner, showBanner } from './banner.ts'
import { getRoute, onNavigation } from './navigation.ts'
import type { RouteName } from './screens.ts'

const operatorRoutes: readonly RouteName[] = ['Menu', 'SettingsPage', 'SettingsPageModalAnimation']

const readUntold = () => readJson<TextKey[]>(OPERATOR_ERRORS) ?? []

/** What is on the screen now, or was until another banner came. */
let shown: TextKey | undefined

/** Shows the error once, however often it comes before the operator has read it. */
export function tellOperator(error: TextKey) {
  const untold = readUntold()
  if (!untold.includes(error)) writeJson(OPERATOR_ERRORS, [...untold, error])
  look()
}

function look() {
  const { message, visible } = getBanner()
  if (visible) return
  // A banner that another one has covered was not read, and comes again.
  if (shown && message === shown) {
    const others = readUntold().filter((error) => error !== shown)
    writeJson(OPERATOR_ERRORS, others.length ? others : undefined)
  }
  shown = undefined
  const [next] = readUntold()
  if (!next || !operatorRoutes.includes(getRoute())) return
  shown = next
  showBanner(next)
}

onNavigation(look)
onBanner(look)

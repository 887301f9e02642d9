import { push } from '../shell/navigation.ts'
import { useTapGuard } from '../ui/touch/useTapGuard.ts'
import type { PageKey } from './registry.ts'
import type { SettingsPageParams } from './routes.ts'

/**
 * For lists of pages, whose keys come from the event's tree or from the store and may be any text. Opens a page above the
 * list, at most one a second.
 */
export function useOpenPage() {
  const guard = useTapGuard(1000)
  return (key: string, params: Omit<SettingsPageParams, 'activePage'>) =>
    guard(() => push('SettingsPage', { ...params, activePage: key as PageKey }))
}

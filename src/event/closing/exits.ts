import type { Preferences } from '../../core/preferences.ts'
import queueRoutes from '../../queue/routes.ts'

export type Exit = 'MENU_EXIT_TEST_EVENT' | 'MENU_EXIT_ONLINE_SYNC' | 'MENU_EXIT_DROVANA' | 'MENU_CLOSE_EVENT'

type Kind = Pick<Preferences, 'isDemoEvent' | 'isTestingEvent' | 'onlineSyncMode' | 'drovanaStationMode'>

/** The ways out that a kind of event offers, by the keys of their names. Each has at least one. */
export function findExits({ isDemoEvent, isTestingEvent, onlineSyncMode, drovanaStationMode }: Kind): Exit[] {
  const isTrial = isDemoEvent || isTestingEvent
  if (onlineSyncMode) return ['MENU_EXIT_ONLINE_SYNC']
  if (drovanaStationMode) return isTrial ? ['MENU_EXIT_TEST_EVENT', 'MENU_EXIT_DROVANA'] : ['MENU_EXIT_DROVANA']
  return [isTrial ? 'MENU_EXIT_TEST_EVENT' : 'MENU_CLOSE_EVENT']
}

/** Nobody is led to an empty page. */
export const isQueuePageBuilt = () => 'screen' in queueRoutes.Queue

/*
 * Ties three menu keys to their pages and adds the same keys to the registry's SettingsPages by
 * declaration merging, so both sides draw on one union.
 */
import type { Pages } from '../../settings/registry.ts'
import { PhotoFunctions } from './PhotoFunctions.tsx'
import { SessionSettings } from './SessionSettings.tsx'
import { TriggerSessions } from './TriggerSessions.tsx'

type SessionPages = 'menu_sessions' | 'menu_trigger_session' | 'menu_photo_functions'

declare module '../../settings/registry.ts' {
  interface SettingsPages extends Record<SessionPages, true> {}
}

export default {
  menu_sessions: SessionSettings,
  menu_trigger_session: TriggerSessions,
  menu_photo_functions: PhotoFunctions,
} satisfies Pages<SessionPages>

import { SessionTimeOuts } from './general/SessionTimeOuts.tsx'
import type { Pages } from './registry.ts'
import { AdvancedTools } from './tools/AdvancedTools.tsx'

type GeneralPages = 'menu_general' | 'menu_sessions_timeouts' | 'menu_ui_customisation' | 'menu_tools'

declare module './registry.ts' {
  interface SettingsPages extends Record<GeneralPages, true> {}
}

export default { menu_sessions_timeouts: SessionTimeOuts, menu_tools: AdvancedTools } satisfies Pages<GeneralPages>

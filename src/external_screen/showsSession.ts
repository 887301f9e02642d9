import type { Preferences } from '../core/preferences.ts'

/** Whether the television follows the guests through their session. */
export const showsSession = (now: Readonly<Preferences>) =>
  now.externalScreen && (now.tvFunctionsShowSession || now.tvFunctionsShowBoth)

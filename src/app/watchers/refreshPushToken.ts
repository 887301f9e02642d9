import { after } from '../../core/clock.ts'
import { pushToken } from '../../core/internet/pushToken.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { onLanguageChange } from '../../i18n/i18n.ts'

/** Has the news follow the event's language. The texts may follow it much later, once the event is loaded again. */
export function refreshPushToken() {
  const refresh = () => after(1000, pushToken)
  const stops = [watchPreferences(['language'], refresh), onLanguageChange(refresh)]
  return () => {
    for (const stop of stops) stop()
  }
}

import { updatePreferences } from '../../../core/preferences.ts'
import type { ExperienceSessionData } from '../../../core/records.ts'
import { alerts } from '../../../screens/main/alerts/alerts.ts'
import { enterSession } from '../../../screens/main/chooser/pressSession.ts'
import { startSession } from '../../../session/start.ts'
import { showBanner } from '../../../shell/banner.ts'
import { getSessionType } from './info.ts'

/** Leads to the experience's session, past what comes before any other. `onStart` is called when nothing is in its way. */
export function startExperience(experience: ExperienceSessionData, onStart: () => void) {
  const type = getSessionType(experience)
  const start = () => {
    // The session reads it from its first moment on.
    updatePreferences({ experienceSessionData: experience })
    onStart()
    startSession(type)
  }
  return enterSession(type, start, (refusal) => showBanner(alerts[refusal].text ?? 'ERROR_GENERIC'))
}

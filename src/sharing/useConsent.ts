import { useState } from 'react'
import { readPreferences, usePreference } from '../core/preferences.ts'

/** Whether a guest lets the booth use an address. Events that don't ask have everybody's consent. */
export function useConsent() {
  const needed = usePreference('disclaimerAllFunctions')
  const [ticked, setTicked] = useState(() => readPreferences().gdprDefaultOn)
  return { given: !needed || ticked, ticked, toggle: () => setTicked(!ticked) }
}

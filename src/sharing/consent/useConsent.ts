import { useState } from 'react'
import { gdprEnforced } from '../../core/internet/analytics.ts'
import { type Preferences, readPreferences, useFromPreferences } from '../../core/preferences.ts'

export type ContactKind = 'email' | 'number'

/** Some countries demand consent for messages to a phone, whatever the event's owner wants. */
const isConsentNeeded = ({ disclaimerAllFunctions, country }: Readonly<Preferences>, kind: ContactKind) =>
  disclaimerAllFunctions || (kind === 'number' && gdprEnforced(country ?? ''))

/**
 * Whether a guest lets the booth use an address or a number. Where nobody asks, everybody agrees, and who has agreed before
 * isn't asked again.
 */
export function useConsent(kind: ContactKind, before = false) {
  const needed = useFromPreferences((now) => isConsentNeeded(now, kind))
  const [ticked, setTicked] = useState(() => before || readPreferences().gdprDefaultOn)
  return { needed, given: !needed || ticked, ticked, toggle: () => setTicked(!ticked) }
}

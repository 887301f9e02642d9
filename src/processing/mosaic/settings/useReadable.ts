import { useState } from 'react'
import { type Preferences, useFromPreferences } from '../../../core/preferences.ts'

/** What a rule makes of the mosaic's settings; what it last made of them when they can't be read. */
export function useReadable<Result>(rule: (preferences: Readonly<Preferences>) => Result | undefined) {
  const latest = useFromPreferences(rule)
  const [kept, keep] = useState(latest)
  if (latest !== undefined && latest !== kept) keep(latest)
  return latest ?? kept
}

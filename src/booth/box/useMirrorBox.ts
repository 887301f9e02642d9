/*
 * Tells the booth's screens how things stand with the box and lets them pair it. A search stores
 * what it found and goes straight on to `pair`, which reports by banner; `status` is derived from
 * the preference and the last search.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { every } from '../../core/clock.ts'
import { useIsHere } from '../../core/hooks/useIsHere.ts'
import { usePreference } from '../../core/preferences.ts'
import { showBanner } from '../../shell/banner.ts'
import { checkIfBoxIsFound } from './checkIfBoxIsFound.ts'
import { pairBox } from './pairing.ts'

type BoxStatus = 'NOT_CONNECTED' | 'NOT_ACTIVATED' | 'CONNECTED'

/** Looks for the mirror box once, and again and again while its booth is on. One that is found is paired at once. */
export function useMirrorBox(isBoothOn: boolean) {
  const isActive = usePreference('mirrorBoothBoxActivatedForSession')
  const [isFound, setFound] = useState(false)
  const [isPairing, setPairing] = useState(false)
  const isHere = useIsHere()

  async function pair() {
    setPairing(true)
    const isPaired = await pairBox()
    setPairing(false)
    if (!isHere()) return
    const text = isPaired ? 'SUCCESS' : 'ERROR'
    showBanner(`SETTINGS_MIRROR_BOOTH_SOLVANE_ACTIVATING_${text}`, isPaired ? 'success' : 'error', 3000)
  }

  const look = useEffectEvent(async () => {
    const isThere = await checkIfBoxIsFound()
    if (!isHere()) return
    setFound(isThere)
    if (isThere) pair()
  })
  // Runs on mount too, whether or not the booth is on.
  useEffect(() => {
    if (!isActive) look()
  }, [isActive])
  // A box that was found ends the search even when pairing fails: the status stays NOT_ACTIVATED,
  // and another attempt needs the returned `pair`.
  const searches = isBoothOn && !isActive && !isFound
  useEffect(() => (searches ? every(3000, () => look()) : undefined), [searches])

  const status: BoxStatus = isActive ? 'CONNECTED' : isFound ? 'NOT_ACTIVATED' : 'NOT_CONNECTED'
  return { status, isPairing, pair }
}

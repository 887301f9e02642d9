/*
 * Turns the preferences into what the live picture needs: a session type, a template index, the
 * frame's address and whether the camera runs at high speed. The session type comes first, because
 * the design and its overlays are looked up by it.
 */
import { KalvionSessionType, SlomoRates } from '../../../core/enums.ts'
import { getDesign, getEventFileURL } from '../../../core/media/templates.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { findTypeByShortWord } from '../../../core/sessionTypes.ts'

/** Which session's template the live picture behind the main screen wears, with the address of its frame. */
export function chooseLiveOverlay(preferences: Readonly<Preferences>) {
  const { useOverlayFromFunction, useOverlayFromFunctionIndex: wanted, slomoFPSRate } = preferences
  const sessionType = findTypeByShortWord((word) => word === useOverlayFromFunction)
  const overlays = (sessionType && getDesign(preferences, sessionType)?.overlays) ?? []
  // On an array, "in" asks whether that index exists.
  const templateIndex = wanted in overlays ? wanted : overlays.length - 1
  const overlay = overlays[templateIndex]
  return {
    sessionType,
    templateIndex,
    selectedOverlay: overlay ? getEventFileURL(preferences, overlay) : '',
    highSpeed: sessionType === KalvionSessionType.slomo && slomoFPSRate !== SlomoRates._30,
  }
}

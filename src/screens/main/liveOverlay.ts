/*
 * Works out from the preferences which session's frame the live picture shows and whether the
 * camera needs high speed. The setting's word is looked up in a fixed table, and the session type
 * found there leads to the design's overlays.
 */
import { KalvionSessionType, SlomoRates } from '../../core/enums.ts'
import type { Preferences } from '../../core/preferences.ts'
import { getDesign, getEventFileURL } from '../../session/templates.ts'

/** How the setting names the sessions. */
const sessionTypes: Record<string, KalvionSessionType | undefined> = {
  photo: KalvionSessionType.photo,
  gif: KalvionSessionType.animatedVideoGif,
  boomerang: KalvionSessionType.boomerang,
  video: KalvionSessionType.video,
  slomo: KalvionSessionType.slomo,
}

/** Which session's template the live picture behind the main screen wears, with the address of its frame. */
export function chooseLiveOverlay(preferences: Readonly<Preferences>) {
  const { useOverlayFromFunction, useOverlayFromFunctionIndex: wanted, slomoFPSRate } = preferences
  // A word without an entry gives undefined, and then the overlays are empty.
  const sessionType = sessionTypes[useOverlayFromFunction ?? '']
  const overlays = (sessionType && getDesign(preferences, sessionType)?.overlays) ?? []
  // An index beyond the end takes the last overlay: 5 of three becomes 2. An empty list gives -1,
  // which finds no overlay.
  const templateIndex = wanted in overlays ? wanted : overlays.length - 1
  const overlay = overlays[templateIndex]
  return {
    sessionType,
    templateIndex,
    selectedOverlay: overlay ? getEventFileURL(preferences, overlay) : '',
    highSpeed: sessionType === KalvionSessionType.slomo && slomoFPSRate !== SlomoRates._30,
  }
}

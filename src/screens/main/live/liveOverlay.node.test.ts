/*
 * Checks chooseLiveOverlay row by row: which session type, template index, frame address and
 * camera speed follow from the settings. Each row lists only the fields it cares about, since
 * toMatchObject ignores the others.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import { chooseLiveOverlay } from './liveOverlay.ts'

const overlays = { ...defaultPreferences.photoBurstVideoTemplateDesign, overlays: ['/a.png', '/b.png', '/c.png'] }
const gif = { useOverlayFromFunction: 'gif' as Preferences['useOverlayFromFunction'] }

// With three overlays, index 5 falls back to the last one, 2. With none the same rule gives -1 and
// no address.
test.each<[Partial<Preferences>, object]>([
  [{}, { sessionType: undefined, selectedOverlay: '' }],
  [gif, { sessionType: 'animatedvideogif', templateIndex: 0, selectedOverlay: 'file:///a.png' }],
  [
    { ...gif, useOverlayFromFunctionIndex: 5 },
    { templateIndex: 2, selectedOverlay: 'file:///c.png' },
  ],
  [
    { ...gif, photoBurstVideoTemplateDesign: { ...overlays, overlays: [] } },
    { templateIndex: -1, selectedOverlay: '' },
  ],
  [
    { useOverlayFromFunction: 'slomo', slomoFPSRate: 120 },
    { sessionType: 'slomo', highSpeed: true },
  ],
  [{ useOverlayFromFunction: 'slomo', slomoFPSRate: 30 }, { highSpeed: false }],
])('with %j the live picture wears %j', (settings, overlay) => {
  // The row's settings are spread last, so that a row can replace these overlays with an empty
  // list.
  const event = { eventToken: 'event', photoBurstVideoTemplateDesign: overlays }
  expect(chooseLiveOverlay({ ...defaultPreferences, ...event, ...settings })).toMatchObject(overlay)
})

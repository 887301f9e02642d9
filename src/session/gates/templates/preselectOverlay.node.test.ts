/*
 * Checks which designs an event settles without asking, and what becomes of the last guests'
 * choice once its owner has changed the designs. The first table calls preselectOverlay with a set
 * of preferences. The second calls renewChoice with former choices and merges the result over
 * them. The helpers build short designs whose addresses follow from a letter, so a row shows at a
 * glance what moved.
 */
import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { TemplateDesign } from '../../../core/records.ts'
import { externalFiles } from '../../../platform/files.ts'
import { noChoices, type SessionChoices } from '../../choices.ts'
import { preselectOverlay, renewChoice } from './preselectOverlay.ts'

const design = (...names: string[]): TemplateDesign => ({
  overlays: names.map((name) => `/${name}.png`),
  previews: [],
  positioning: [],
  backgroundURL: [],
  templateID: [],
})

/** A mosaic that waits for photos of this template. */
const mosaic = (id: number) => ({
  photoTemplateDesign: { ...design('a'), templateID: [7] },
  mosaicLayoutEnablePhoto: true,
  mosaicLayoutArtworkFile: 'a',
  mosaicLayoutOverlay: JSON.stringify({ id }),
  mosaicExportData: '[{"column":1,"row":1,"value":null}]',
})

// Rows without a type are photo sessions.
test.each<{ what: string; set: Partial<Preferences>; type?: KalvionSessionType; chosen: object }>([
  {
    what: 'the only frame',
    set: { photoTemplateDesign: design('a') },
    chosen: { templateIndex: 0, overlayURL: 'file:///a.png' },
  },
  {
    what: 'a frame in the folder of its event',
    set: {
      eventToken: null,
      folderName: 'party',
      photoTemplateDesign: { ...design(), overlays: ['a.png'] },
    },
    chosen: { overlayURL: `file://${externalFiles}/event/party/a.png` },
  },
  {
    what: 'nothing of several',
    set: { photoTemplateDesign: design('a', 'b') },
    chosen: { overlayChoicePending: true },
  },
  {
    what: 'nothing of several sheets',
    type: 'animatedvideogif',
    set: { photoBurstPhotoTemplateDesign: design('a', 'b') },
    chosen: { overlayChoicePending: true },
  },
  {
    what: 'frame and sheet',
    type: 'animatedvideogif',
    set: { photoBurstVideoTemplateDesign: design('a'), photoBurstPhotoTemplateDesign: design('b') },
    chosen: { overlayURL: 'file:///a.png', overlayURLPrintableGif: 'file:///b.png', printableGifIndex: 0 },
  },
  {
    what: 'a tile of the mosaic',
    set: mosaic(7),
    chosen: { isMosaic: true },
  },
  {
    what: 'no tile when the template of the mosaic has been removed',
    set: mosaic(6),
    chosen: { templateIndex: 0, isMosaic: false },
  },
])('an event settles $what', ({ set, type = 'photo', chosen }) => {
  // Compares just the fields that a row names. The row's own settings come last and may replace
  // the token, as the one with a folder does.
  expect(preselectOverlay({ ...defaultPreferences, eventToken: 'event', ...set }, type)).toMatchObject(chosen)
})

const both = (frames: string[], sheets: string[]) => ({
  photoBurstVideoTemplateDesign: design(...frames),
  photoBurstPhotoTemplateDesign: design(...sheets),
})
/**
 * Index and address belong together: renewChoice first looks for the address at the old index,
 * then elsewhere in the list.
 */
const frame = (name: string, templateIndex: number) => ({ templateIndex, overlayURL: `file:///${name}.png` })
/**
 * The same pair for the sheet of a GIF, which is found independently of the frame.
 */
const sheet = (name: string, printableGifIndex: number) => ({
  printableGifIndex,
  overlayURLPrintableGif: `file:///${name}.png`,
})

// In the first row e was at 2, but the list now holds d and e, so it is found at 1. When the frame
// has gone, the sheet is dropped too although d is still there, because guests begin again with
// both. A former index of -1 is kept only while its list is empty; once there is a sheet, the
// choice starts over.
test.each<{
  what: string
  type?: KalvionSessionType
  now: Partial<Preferences>
  last: Partial<SessionChoices>
  next: Partial<SessionChoices>
}>([
  {
    what: 'the same, at its new place',
    now: both(['b'], ['d', 'e']),
    last: { ...frame('b', 1), ...sheet('e', 2) },
    next: { ...frame('b', 0), ...sheet('e', 1) },
  },
  {
    what: 'the same sheet, of a GIF without a frame',
    now: both([], ['d', 'e']),
    last: sheet('e', 2),
    next: sheet('e', 1),
  },
  {
    what: 'a question, when the frame has gone',
    now: both(['a', 'c'], ['d']),
    last: { ...frame('b', 1), ...sheet('d', 0) },
    next: { overlayChoicePending: true },
  },
  {
    what: 'the only ones that are left',
    now: both(['a'], ['d']),
    last: { ...frame('b', 1), ...sheet('d', 0) },
    next: { ...frame('a', 0), ...sheet('d', 0) },
  },
  {
    what: 'the first sheet that the event has',
    now: both(['a'], ['d']),
    last: frame('a', 0),
    next: { ...frame('a', 0), ...sheet('d', 0) },
  },
  {
    what: 'a tile of the mosaic that it has since',
    type: 'photo',
    now: mosaic(7),
    last: frame('a', 0),
    next: { ...frame('a', 0), isMosaic: true },
  },
  { what: 'no frame, when none is left', now: both([], []), last: frame('a', 0), next: {} },
])(
  'after its owner has changed the event, the next guests get $what',
  ({ type = 'animatedvideogif', now, last, next }) => {
    // What a row leaves out was not chosen.
    const choices = { ...noChoices, ...last }
    const preferences = { ...defaultPreferences, eventToken: 'event', ...now }
    // Merges as a session would, and compares every field. This also shows that old values are
    // cleared: when no frame is left, the former index 0 and its address must give way to those of
    // noChoices.
    expect({ ...choices, ...renewChoice(preferences, type, choices) }).toEqual({ ...noChoices, ...next })
  },
)

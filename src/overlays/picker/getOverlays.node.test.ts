/*
 * Checks which designs guests are offered and what each entry says of its frame, texts, background
 * and mosaic. Layouts are written to files before each test, and the preferences of an event point
 * to them by path. `getOverlays` reads these preferences itself, so a test has to set its event
 * before it asks for entries.
 */
import { beforeEach, expect, test } from 'vitest'
import type { KalvionSessionType } from '../../core/enums.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import type { TemplateDesign } from '../../core/records.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { getDesigns, getOverlays, type OverlayListEntry, readLists } from './getOverlays.ts'

const at = (name: string) => `${externalFiles}/${name}`
/**
 * The width of 600 tells this layout from the built-in one, which has 1240. Its one text is what
 * makes captions possible.
 */
const layout = { width: 600, height: 1800, customTexts: [{ type: 'text', options: { text: '{{name}}' } }] }
/**
 * Makes one design for each name, with its position in the address of its frame. An empty name
 * stays empty and means no layout of its own. There are two ids however many designs there are, so
 * a third has none.
 */
const design = (...layouts: string[]): TemplateDesign => ({
  overlays: layouts.map((_, index) => `/${index}.png`),
  previews: [],
  positioning: layouts.map((name) => name && at(name)),
  templateID: [7, 8],
})
/**
 * Starts from the defaults each time, so nothing set by an earlier call remains.
 */
const setEvent = (set: Partial<Preferences>) => setPreferences({ ...defaultPreferences, eventToken: 'event', ...set })

// The second file is cut off and can't be parsed. The third can, but has no width or height, and
// its `photos` is no list. `missing.json` is deliberately not written.
beforeEach(() =>
  Promise.all([
    write(at('good.json'), JSON.stringify(layout)),
    write(at('broken.json'), '{"width": 600,'),
    write(at('empty.json'), '{"photos": "none"}'),
  ]),
)

test('designs without a readable layout are left out, and one that never had any gets the built-in one', async () => {
  setEvent({ photoTemplateDesign: design('broken.json', 'good.json', 'missing.json', '', 'empty.json', 'good.json') })
  const entries = await getOverlays('photo')
  // What is left out doesn't move the others: each entry keeps its position in the event's design.
  // Position 3 has no path and so gets the built-in layout.
  expect(entries.map(({ index, template }) => [index, template.width])).toEqual([
    [1, 600],
    [3, 1240],
    [5, 600],
  ])
})

test('what guests see of a frame with texts is an example, and what they get is the frame', async () => {
  // The second example is empty, so `shownURL` falls back to the frame itself.
  const photoTemplateDesign = { ...design('good.json', 'good.json'), previewCaptions: ['/example.png', ''] }
  setEvent({ photoTemplateDesign, showPersonalizeCaptions: true })
  const shown = ({ overlayURL, shownURL, captionsAvailable }: OverlayListEntry) => [
    overlayURL,
    shownURL,
    captionsAvailable,
  ]
  expect((await getOverlays('photo')).map(shown)).toEqual([
    ['file:///0.png', 'file:///example.png', true],
    ['file:///1.png', 'file:///1.png', true],
  ])
  // The same texts without the preference: a layout alone doesn't let guests change them.
  setEvent({ photoTemplateDesign })
  expect((await getOverlays('photo'))[0]?.captionsAvailable).toBe(false)
})

test.each([
  ['animatedvideogif', false],
  ['animatedgif', true],
] as const)('of a GIF only the printed sheet takes the words of its guests: %s', async (type, expected) => {
  // Both fields get the same design, which leaves the session type as the only difference.
  const gif = design('good.json')
  setEvent({ photoBurstVideoTemplateDesign: gif, photoBurstPhotoTemplateDesign: gif, showPersonalizeCaptions: true })
  expect((await getOverlays(type))[0]?.captionsAvailable).toBe(expected)
})

/**
 * The id is the text "8" here and the number 8 in the design, where it stands at position 1.
 */
const mosaic = { mosaicLayoutEnablePhoto: true, mosaicLayoutArtworkFile: '/art.jpg', mosaicLayoutOverlay: '{"id":"8"}' }
/**
 * A tile whose value is null is free, here the second one.
 */
const free = '[{"column":1,"row":1,"value":"a.jpg"},{"column":2,"row":1,"value":null}]'
test.each<[string, Partial<Preferences>, number[]]>([
  ['a free tile', { ...mosaic, mosaicExportData: free }, [1]],
  ['a full mosaic', { ...mosaic, mosaicExportData: '[{"column":1,"row":1,"value":"a.jpg"}]' }, []],
  ['an unreadable mosaic', { ...mosaic, mosaicExportData: '[{' }, []],
  // The last design has no id either.
  ['a mosaic without a design', { ...mosaic, mosaicExportData: free, mosaicLayoutOverlay: '{}' }, []],
])('the photos for %s', async (_, set, positions) => {
  setEvent({ ...set, photoTemplateDesign: design('good.json', 'good.json', 'good.json') })
  const entries = await getOverlays('photo')
  // Only the flag differs between the cases; the three designs are offered in each of them.
  expect(entries.filter(({ isMosaic }) => isMosaic).map(({ index }) => index)).toEqual(positions)
})

const frames = { ...design('good.json', 'good.json'), is4k: [false, true] }
/**
 * The first sheet has the built-in layout and the second its own. What is checked below stands at
 * position 1, as it does in `frames`.
 */
const sheets = { ...design('', 'good.json'), backgroundURL: ['/a.jpg', '/b.jpg'] }
test.each<[string, KalvionSessionType, Partial<Preferences>, string[]]>([
  [
    'frames and sheets',
    'animatedvideogif',
    { photoBurstVideoTemplateDesign: frames, photoBurstPhotoTemplateDesign: sheets },
    ['animatedvideogif', 'animatedgif'],
  ],
  ['only sheets', 'animatedvideogif', { photoBurstPhotoTemplateDesign: sheets }, ['animatedgif']],
  [
    'frames, and a broken sheet',
    'animatedvideogif',
    { photoBurstVideoTemplateDesign: frames, photoBurstPhotoTemplateDesign: design('broken.json') },
    ['animatedvideogif'],
  ],
  ['nothing readable', 'photo', { photoTemplateDesign: design('broken.json', 'missing.json') }, []],
])('of an event with %s, guests of %s choose from its lists', async (_, type, set, types) => {
  setEvent(set)
  // `getDesigns` only settles the types here. `readLists` has `getOverlays` read the designs from
  // the preferences set above, so both must get the same values.
  const lists = await readLists(getDesigns({ ...defaultPreferences, ...set }, type))
  // Entries of a list share their type, so the first one speaks for all. A list without entries is
  // dropped, as with the broken sheet.
  expect(lists.map(([first]) => first?.type)).toEqual(types)
  const last = lists.flat().at(-1)
  // The last entry decides which check runs: a sheet has a background and no 4K, a frame the
  // reverse. With nothing readable there is no last entry, and neither runs.
  if (last?.type === 'animatedgif')
    expect(last).toMatchObject({ index: 1, bg: 'file:///b.jpg', template: layout, is4k: false })
  if (last?.type === 'animatedvideogif') expect(last).toMatchObject({ index: 1, bg: null, is4k: true })
})

/*
 * Works out what a choice of backgrounds changes, turns it into new preferences with
 * `applyChanges`, and compares the resulting gallery with what the photos would get or what the
 * sheet would tick again. Beach and City come from the gallery, while the third path is a file of
 * this booth. Lists are compared in order, so the order of the changes in choices.ts is fixed here
 * too.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { applyChanges } from '../../../event/sync/applyChanges.ts'
import { externalFiles } from '../../../platform/files.ts'
import { type Gallery, getChosen, withGallery } from '../chosenBackgrounds.ts'
import { chooseBackground } from '../removeBackground.ts'
import {
  type BackgroundOption,
  type Choice,
  loadBackgroundOptions,
  saveBackgroundOptions,
  saveRandom,
  selectBackground,
  selectForStrip,
  updateBackgroundOptions,
} from './choices.ts'
import { readOffered } from './offered.ts'

const none = defaultPreferences.selectedPhotoFilters.backgroundGallery
const offered = readOffered(defaultPreferences)
const inGallery = (name: string) => `${externalFiles}/background-gallery/${name}.png`
const [beach, city, own] = [inGallery('Beach'), inGallery('City'), `${externalFiles}/resources/custom-logo.png`]

const select = (gallery: Partial<Gallery>, path: string, isCustom = false) =>
  selectBackground({ ...none, ...gallery }, path, isCustom, offered)
const notRandom = [
  { key: 'bg_random', val: false },
  { key: 'bg_random_fixed', val: false },
]

test('a picture of the gallery is chosen by its name at the backend, an own one on this booth alone', () => {
  const { id } = offered.find(({ filename }) => filename === 'Beach') ?? {}
  // Compared as text, so `id` has to stand before `filename`, as in `selectBackground`.
  const val = JSON.stringify([{ id, filename: 'Beach' }])
  expect(select({}, beach)).toEqual({ changes: [{ key: 'bg_background_files_selected', val }, ...notRandom] })
  expect(select({}, '')).toEqual({ changes: [{ key: 'bg_background_files_selected', val: '' }, ...notRandom] })
  // The backend is told nothing, because neither a random background nor a strip was on that had
  // to be switched off.
  expect(select({}, own, true)).toEqual({ changes: [], own: { selectedPath: own } })
  // A name that isn't on offer changes nothing at all: even `random` stays on.
  expect(select({ random: true }, inGallery('Unknown'))).toEqual({ changes: [] })
})

const apply = (now: Readonly<Preferences>, { changes, own = {} }: Choice) => {
  const next = applyChanges(now, changes)
  // `own` is laid over `next`, not over `now`, or the backend's changes to the gallery would be
  // lost again.
  return { ...next, ...withGallery(next, own) }
}

const strip = { stripBackgrounds: [city] }
const forStrip = (path: string) => (gallery: Gallery) => selectForStrip(gallery, path, 2)
const all = { random: true, randomFixed: true, randomFixedPath: city, ...strip }

// The strip has two photos. Adding `own` to `[city]` gives one to each; taking `city` out leaves
// none, so both fall back to `beach`; a third picture is refused, as two are there already.
test.each<[what: string, before: Partial<Gallery>, choose: (gallery: Gallery) => Choice, photos: string[]]>([
  ['one of the gallery', all, (gallery) => select(gallery, beach), [beach, beach]],
  ['an own one', all, (gallery) => select(gallery, own, true), [own, own]],
  ['none', { ...all, selectedPath: beach }, (gallery) => select(gallery, ''), ['', '']],
  ['one more for a strip', { ...all, selectedPath: beach }, forStrip(own), [city, own]],
  ['one less for a strip', { ...strip, selectedPath: beach }, forStrip(city), [beach, beach]],
  ['one too many for a strip', { stripBackgrounds: [beach, city] }, forStrip(own), [beach, city]],
])('whatever was chosen before, photos get what the page marks: %s', async (_, before, choose, photos) => {
  const now = { ...defaultPreferences, ...withGallery(defaultPreferences, before) }
  const next = apply(now, choose(now.selectedPhotoFilters.backgroundGallery))
  expect(await Promise.all([0, 1].map((index) => chooseBackground(next, index)))).toEqual(photos)
  // A background that photos share counts once and an empty path not at all: twice `beach` gives
  // one entry, twice none an empty list.
  expect(getChosen(next.selectedPhotoFilters.backgroundGallery)).toEqual([...new Set(photos)].filter(Boolean))
})

test('guests are not asked for a background that the strip has already', () => {
  const asking = { ...none, selectInSession: true }
  expect(selectForStrip(asking, beach, 4).changes).toEqual([{ key: 'bg_default_bg', val: false }])
  // Both are ticked, yet the strip wins: the session's choice is saved as off.
  const ticked = saveBackgroundOptions(['selectInSession', 'stripBackgrounds'], { ...asking, ...strip })
  expect(ticked).toContainEqual({ key: 'bg_default_bg', val: false })
})

test.each([
  ['random', { random: true, randomFixed: false, selectInSession: false, selectedPath: '' }],
  ['randomFixed', { random: false, randomFixed: true, selectInSession: false, selectedPath: '' }],
  ['none', { random: false, randomFixed: false, selectInSession: true, selectedPath: beach }],
] as const)('the choice "%s" of random backgrounds', (choice, gallery) => {
  // Begins with a session's choice and a picture, to show what clears them: both random choices
  // do, `none` leaves them.
  setPreferences({
    ...defaultPreferences,
    ...withGallery(defaultPreferences, { selectInSession: true, selectedPath: beach }),
  })
  const next = applyChanges(readPreferences(), saveRandom(choice))
  expect(next.selectedPhotoFilters.backgroundGallery).toMatchObject(gallery)
})

test('of the options that decide which background there is, one can be ticked', () => {
  // The second tap on `randomFixed` takes its tick away. Options without rivals come first in each
  // answer, so `slice(2)` leaves the exclusive ones.
  const taps: BackgroundOption[] = ['random', 'randomFixed', 'randomFixed', 'selectInSession']
  let ticked: BackgroundOption[] = ['customOnly', 'transparentBg']
  const seen = taps.map((tapped) => {
    ticked = updateBackgroundOptions(tapped, ticked)
    return ticked.slice(2)
  })
  expect(seen).toEqual([['random'], ['randomFixed'], [], ['selectInSession']])
  expect(ticked.slice(0, 2)).toEqual(['customOnly', 'transparentBg'])
})

test.each<[ticked: BackgroundOption[], stored: Partial<Gallery>]>([
  [[], { selectedPath: beach, stripBackgrounds: [] }],
  [['random', 'transparentBg'], { selectedPath: '', stripBackgrounds: [] }],
  [['stripBackgrounds', 'onlineRemove'], { selectedPath: beach, stripBackgrounds: [city] }],
  [['customOnly', 'selectOnceInSession'], { selectedPath: beach, stripBackgrounds: [] }],
])('the options %j are stored, and ticked again', (ticked, stored) => {
  // With nothing ticked the strip goes but `beach` stays; only a random choice empties the path
  // here.
  const before = { ...none, ...strip, selectInSession: true, selectedPath: beach }
  const now = { ...defaultPreferences, ...withGallery(defaultPreferences, before) }
  const changes = saveBackgroundOptions(ticked, before)
  const next = applyChanges(now, changes).selectedPhotoFilters.backgroundGallery
  expect(next).toMatchObject({ selectInSession: false, ...stored })
  // Ticks come back in the order of `allOptions`, so the rows above have to keep to it:
  // `customOnly` before `selectOnceInSession`.
  expect(loadBackgroundOptions(next)).toEqual(ticked)
})

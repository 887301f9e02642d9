/*
 * Runs the edits of effect lists against an event loaded from JSON, and reads the results back
 * from the stored preferences. The event is loaded once, and its preferences are put back before
 * each test, so a test may change the lists as it likes. Many expectations look at both the answer
 * of a call and the stored list, because the two can differ.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import { type Preferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { MMKV_PREFERENCES } from '../../core/storageKeys.ts'
import { storageDel } from '../../core/store.ts'
import { createEntry, createSlomoBoomerang } from '../../event/effectEntries.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { exists } from '../../platform/files.ts'
import { deleteFilter, editFilter, insertFilter, loadPreset, sendFilters } from './lists.ts'

const { animatedVideoGif, boomerang, photo, slomo, video } = KalvionSessionType
const { AUDIO, BLACK_FADE, BOUNCE, JUKEBOX, MONOCHROME, SLOMO_TIMING, SNAPSHOT, ZOOM_IN } = VideoEffect
const { COLLAGE_2X2, OVERLAY_ALPHA, OVERLAY_BLACK, OVERLAY_COLOR, POSTROLL, PREROLL } = VideoEffect
const films = { env: 'prod', eventID: 300111, accessKey: 'a1b2c3d4-0111-4000-8000-000000300111' }

/**
 * Where each session type keeps its list. Photos have none, which the last test relies on.
 */
const fields = {
  [video]: 'selectedVideoFilters',
  [boomerang]: 'selectedBoomerangFilters',
  [animatedVideoGif]: 'selectedBurstFilters',
  [slomo]: 'selectedSlomoFilters',
} as const
type FilmType = keyof typeof fields
const read = (type: FilmType) => readPreferences()[fields[type]]
const names = (type: FilmType) => read(type).map(({ effect }) => effect)
/**
 * Finds the first entry with the effect. The cast hides undefined, so ask only for effects that
 * the list has.
 */
const find = (type: FilmType, effect: VideoEffect) =>
  read(type).find((entry) => entry.effect === effect) as VideoEffectEntry
/**
 * The key is empty unless `more` brings one; loadPreset sets it anew from the effect.
 */
const entry = (effect: VideoEffect, more: Partial<VideoEffectEntry> = {}) => ({ ...createEntry(effect, ''), ...more })

let event: Readonly<Preferences>
beforeAll(async () => {
  expect(await loadEventFromJSON(films)).toBe(true)
  event = readPreferences()
})
beforeEach(() => setPreferences(event))

test('an event brings its effects, clips and songs, each with its file', async () => {
  expect(names(video)).toEqual([PREROLL, POSTROLL, VideoEffect.BLACK_AND_WHITE_H, OVERLAY_BLACK])
  expect(names(slomo)).toEqual([SLOMO_TIMING, MONOCHROME, AUDIO])
  expect(names(boomerang)).toEqual([VideoEffect.CRT2, JUKEBOX])
  expect(names(animatedVideoGif)).toEqual([COLLAGE_2X2])
  const lists = Object.values(fields).flatMap((field) => event[field])
  // Entries without files add nothing here.
  const paths = [...lists.flatMap(({ uri }) => uri ?? []), ...event.videoEffectsFiles]
  expect(paths).toHaveLength(6)
  for (const path of paths) expect(await exists(path), path).toBe(true)
})

// An effect of a fixed length ends at its share of the film: 3 of 10 seconds give 0.3, and 3 of 2
// give 1.5. A duration of 0 can't be divided by, so the end is 1.
test.each<[VideoEffect, number, Partial<VideoEffectEntry>]>([
  [BOUNCE, 10, { key: 'bounce', timeStart: 0, timeEnd: 1, fullLength: false, displayPercentage: false }],
  [ZOOM_IN, 10, { key: 'zoom_in', timeEnd: 0.3, maxLength: 3 }],
  [ZOOM_IN, 2, { timeEnd: 1.5 }],
  [BLACK_FADE, 0, { timeEnd: 1, maxLength: 1.5 }],
  [COLLAGE_2X2, 10, { fullLength: true }],
  [MONOCHROME, 10, { color: '#f7f6da' }],
  [SLOMO_TIMING, 10, { key: 'slomo', timeStart: 0.33, timeEnd: 0.66, displayPercentage: true }],
  [OVERLAY_COLOR, 10, { fullLength: true, color: '#f7f6da', smoothing: 0.1, threshold: 0.3 }],
])('a new "%s" in a film of %s seconds', (effect, duration, expected) => {
  const added = insertFilter(animatedVideoGif, effect, duration)
  expect(added).toMatchObject({ effect, countable: true, ...expected })
  const { id, timeStart, timeEnd } = added as VideoEffectEntry
  // The slow stretch too is at the end here, since it goes to the front only in slow motion.
  expect(read(animatedVideoGif).at(-1)).toMatchObject({ id, effect, timeStart, timeEnd })
})

// A number is the expected refusal, an object the entry that was added. Slow motion has room for
// seven, the others for six. The same overlay answers 420 and not 430 because that check comes
// first.
test.each<[string, FilmType, VideoEffect[], VideoEffect, number | object]>([
  ['a sixth', video, Array(5).fill(BOUNCE), BOUNCE, { effect: BOUNCE }],
  ['a seventh', video, Array(6).fill(BOUNCE), BOUNCE, 410],
  ['a seventh of slow motion', slomo, [SLOMO_TIMING, ...Array(5).fill(BOUNCE)], BOUNCE, { effect: BOUNCE }],
  ['an eighth of slow motion', slomo, [SLOMO_TIMING, ...Array(6).fill(BOUNCE)], BOUNCE, 410],
  ['the same overlay', video, [OVERLAY_ALPHA], OVERLAY_ALPHA, 420],
  ['another overlay', video, [OVERLAY_ALPHA], OVERLAY_COLOR, 430],
  ['a second slow stretch', slomo, [SLOMO_TIMING], SLOMO_TIMING, 420],
])('%s', (_, type, present, added, expected) => {
  // Only countable entries count towards the limit, so without the flag the full lists would still
  // take one more.
  loadPreset(
    type,
    present.map((effect) => entry(effect, { countable: true })),
  )
  const before = read(type)
  const result = insertFilter(type, added, 10)
  // A refusal must also leave the stored list as it was.
  if (typeof expected === 'object') expect(result).toMatchObject(expected)
  else expect([result, read(type)]).toEqual([expected, before])
})

test('what an edit leaves alone stays: clips and songs too', () => {
  expect(deleteFilter(video, find(video, OVERLAY_BLACK))).toBe(200)
  expect(names(video)).toEqual([PREROLL, POSTROLL, VideoEffect.BLACK_AND_WHITE_H])
  // Without a preset all effects go. The answer holds just what was sent, while the stored list
  // still has the event's song.
  expect(loadPreset(slomo)).toEqual([])
  expect(names(slomo)).toEqual([AUDIO])
  expect(insertFilter(slomo, SNAPSHOT, 5)).toMatchObject({ key: 'snapshot' })
  insertFilter(slomo, SLOMO_TIMING, 5)
  // The slow stretch is sent in front of the others. The song is stored last, although the
  // snapshot was sent behind it.
  expect(names(slomo)).toEqual([SLOMO_TIMING, SNAPSHOT, AUDIO])

  dataUploader([{ key: 'slomo_boomerang', val: true }])
  // The answer still has the preset's song, and the boomerang that the setting adds at its end.
  // The stored list has one song and begins with the boomerang.
  expect(loadPreset(slomo, [entry(AUDIO), entry(BOUNCE)])).toMatchObject([{}, {}, { key: 'slomo_boomerang' }])
  expect(names(slomo)).toEqual([VideoEffect.BOOMERANG, BOUNCE, AUDIO])
  dataUploader([{ key: 'slomo_boomerang', val: false }])
  // Switching the setting off takes the boomerang away without another preset.
  expect(names(slomo)).toEqual([BOUNCE, AUDIO])
})

test('an event without a settings tree keeps its own clips and songs when a preset is loaded', () => {
  const own = [entry(JUKEBOX, { key: 'slomo_audio' }), createSlomoBoomerang(), entry(BOUNCE)]
  updatePreferences({ eventData: null, slomoBoomerang: true, selectedSlomoFilters: own })
  // The jukebox stays as the event's own and the preset's song is dropped. The old boomerang isn't
  // kept, or there would be two beside the new one.
  loadPreset(slomo, [entry(AUDIO, { uri: ['/of another event.mp3'] }), entry(SNAPSHOT)])
  expect(names(slomo)).toEqual([JUKEBOX, SNAPSHOT, VideoEffect.BOOMERANG])

  updatePreferences({ selectedSlomoFilters: [...read(slomo), entry(AUDIO)] })
  // The song goes with its jukebox, though only the jukebox was named.
  deleteFilter(slomo, find(slomo, JUKEBOX))
  expect(names(slomo)).toEqual([SNAPSHOT, VideoEffect.BOOMERANG])
})

test('an edit stays on the booth until the list is sent', () => {
  const mono = { ...find(slomo, MONOCHROME), color: '#123456' }
  expect(editFilter(slomo, mono)).toBe(200)
  expect(find(slomo, MONOCHROME)).toEqual(mono)
  // The edit has changed the list but not the settings tree.
  expect(readPreferences().eventData).toEqual(event.eventData)
  // An unknown id changes nothing and still answers 200.
  expect(editFilter(slomo, { ...mono, id: 'none', color: '#654321' })).toBe(200)
  expect(find(slomo, MONOCHROME)).toEqual(mono)

  const before = names(slomo)
  sendFilters(slomo)
  expect(JSON.stringify(readPreferences().eventData)).toContain('#123456')
  expect([names(slomo), find(slomo, MONOCHROME).color]).toEqual([before, '#123456'])
  // An event from an archive.
  updatePreferences({ eventData: null })
  // With no tree the whole list is sent, so the song must still be there afterwards.
  sendFilters(slomo)
  expect(names(slomo)).toEqual(before)
})

test('effects of a fixed length keep it when the slow stretch moves', () => {
  const zoom = (timeStart: number, timeEnd: number, maxLength = 3) => entry(ZOOM_IN, { timeStart, timeEnd, maxLength })
  const timing = entry(SLOMO_TIMING, { timeStart: 0, timeEnd: 0.1 })
  // The last one is seven seconds long, the others three.
  const selectedSlomoFilters = [timing, zoom(0.5, 0.9), zoom(0.9, 1), zoom(0.75, 0.95), zoom(0.4, 0.5, 7)]
  // Half of it will take one and a half times as long, which makes ten seconds.
  updatePreferences({ selectedSlomoFilters, slomoRecordingTime: 8 })
  editFilter(slomo, { ...timing, timeEnd: 0.5 })
  // In ten seconds, the zoom from 0.5 ends at (5 + 3) / 10 = 0.8. From 0.9 it would end at 1.2, so
  // it moves back to 0.7, the last start that leaves three seconds. The long one would end at 1.1
  // and starts at 0.3 instead.
  expect(read(slomo).map(({ timeStart, timeEnd }) => [timeStart, timeEnd])).toEqual([
    [0, 0.5],
    [0.5, 0.8],
    [0.7, 1],
    [0.7, 1],
    [0.3, 1],
  ])
})

test('without an event, and for photos, nothing can be edited', () => {
  const tryAll = (type: KalvionSessionType) => [
    insertFilter(type, BOUNCE, 10),
    deleteFilter(type, entry(BOUNCE)),
    editFilter(type, entry(BOUNCE)),
    loadPreset(type, []),
  ]
  // There is an event here, but photos have no list of effects.
  expect(tryAll(photo)).toEqual([400, 400, 400, 400])
  // Now the type has effects, but no preferences are stored to read them from.
  storageDel(MMKV_PREFERENCES)
  expect(tryAll(video)).toEqual([400, 400, 400, 400])
})

/*
 * Checks the two ways in which a session type's effect list comes about. With a settings tree, the
 * list is built from the rows of the type's page and the files that the preferences hold for them;
 * the table covers this. Without a tree, changes are applied to the list already in the
 * preferences, which the last test covers.
 */
import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../core/enums.ts'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import type { EventDataNode, VideoEffectEntry } from '../core/records.ts'
import { getSessionEffects } from './sessionEffects.ts'

/**
 * Ids count from 1, so two files get [1, 2]. The expected `uri` is taken from `filename` alone.
 */
const songs = (...filename: string[]) => ({ filename, id: filename.map((_, position) => position + 1) })
/**
 * A row's value only has to be truthy here: the paths in the results come from the preferences in
 * `set`.
 */
const files = '[{"id":1,"filename":"a"}]'
/**
 * The entry is spread last, so `id: undefined` overrides the default and JSON then drops it, which
 * yields a stored effect without an id.
 */
const stored = (...entries: Partial<VideoEffectEntry>[]) =>
  JSON.stringify(entries.map((entry) => ({ id: '1', timeStart: 0, timeEnd: 0.4, countable: true, ...entry })))

type Case = {
  what: string
  type?: KalvionSessionType
  rows?: Record<string, EventDataNode['value']>
  /**
   * This switch lies on a page of its own, outside the type's `rows`.
   */
  boomerang?: boolean
  set?: Partial<Preferences>
  /**
   * Length and order must match exactly, but each entry needs only the fields named here.
   */
  list: Partial<VideoEffectEntry>[]
}
// A row and its file must both be there. In the case with clips, `video_post` has a value but its
// field is null, so no Postroll appears; in the case of the removed sound the field still has a
// file but the row is null. That first case also lacks a `video_audio_type` row, so its sound is
// left out.
test.each<Case>([
  {
    what: 'slow motion that runs back',
    type: 'slomo',
    boomerang: true,
    list: [{ effect: 'Boomerang', key: 'slomo_boomerang', countable: false, timeStart: 0, timeEnd: 1 }],
  },
  { what: 'the same switch, for another type', boomerang: true, list: [] },
  {
    what: 'clips, effects and a sound',
    rows: { video_pre: files, video_post: files, video_effects: stored({ key: 'bounce' }), video_audio: files },
    set: { videoPre: '/pre.mp4', videoPost: null, videoAudio: songs('/a.mp3') },
    list: [{ effect: 'Preroll', key: 'video_pre', uri: ['/pre.mp4'] }, { effect: 'Bounce' }],
  },
  {
    what: 'several songs whose purpose nobody chose',
    type: 'animatedvideogif',
    rows: { gif_animated_audio: files, gif_animated_audio_type: null },
    set: { gifAnimatedAudio: songs('/a.mp3', '/b.mp3'), gifAnimatedJukeboxRandom: false },
    list: [{ effect: 'Jukebox', key: 'gif_animated_audio', uri: ['/a.mp3', '/b.mp3'], randomize: false }],
  },
  {
    what: 'a single one',
    rows: { video_audio: files, video_audio_type: null },
    set: { videoAudio: songs('/a.mp3') },
    list: [{ effect: 'Audio', uri: ['/a.mp3'] }],
  },
  {
    what: 'a music template',
    rows: { video_audio: files, video_audio_type: 'music_template' },
    set: { videoAudio: songs('/a.mp3') },
    list: [{ effect: 'Music', uri: ['/a.mp3'] }],
  },
  {
    what: 'sounds of a demo event, which have no ids',
    rows: { video_audio: files, video_audio_type: 'jukebox' },
    set: { isDemoEvent: true, videoAudio: ['/a.mp3'] as never },
    list: [{ effect: 'Jukebox', uri: ['/a.mp3'] }],
  },
  {
    what: 'a sound that was removed before the event was loaded again',
    rows: { video_audio: null, video_audio_type: null },
    set: { videoAudio: songs('/a.mp3') },
    list: [],
  },
  {
    what: 'stored effects, by key or by name',
    rows: {
      video_effects: stored(
        { effect: 'collage_2x2' },
        { key: 'overlay_color', threshold: 0 },
        { id: undefined, key: 'monochrome', color: '#123456' },
        { key: 'of a newer version' },
      ),
    },
    list: [
      { effect: 'Collage 2x2 (Full length)', key: 'collage_2x2', timeEnd: 1, fullLength: true },
      { effect: 'Overlay Color (Full length)', timeEnd: 0.4, color: '#f7f6da', smoothing: 0.1, threshold: 0 },
      // The editor finds its effect by the id.
      { id: expect.any(String), effect: 'Monochrome', color: '#123456' },
    ],
  },
  {
    what: 'stored effects that break off',
    rows: { video_pre: files, video_effects: '[{"key":' },
    set: { videoPre: '/pre.mp4' },
    list: [{ effect: 'Preroll' }],
  },
])('$what', ({ type = 'video', rows = {}, boomerang = false, set, list }) => {
  // Key order becomes row order, and it matters: a null audio type is guessed from the songs read
  // so far, so the audio row has to stand before it.
  const childs = Object.entries(rows).map(([key, value]) => ({ key, value }))
  const eventData = [
    { key: 'menu_video_functions', childs: [{ key: 'slomo_boomerang', value: boomerang }] },
    {
      key: 'menu_video_effects',
      childs: [{ key: type === 'animatedvideogif' ? 'vf_gif_animated' : `vf_${type}`, childs }],
    },
  ]
  expect(getSessionEffects({ ...defaultPreferences, eventData, ...set }, type)).toMatchObject(list)
})

test('an event without a settings tree keeps what its changes leave alone', () => {
  // The key is empty because changes find the entries they replace by `effect`.
  const entry = (effect: string) => ({ id: effect, effect, key: '', timeStart: 0, timeEnd: 1, countable: true })
  // `& {}` takes undefined out of the optional parameter's type, which a rest parameter needs.
  const change = (list: string[], ...changes: Parameters<typeof getSessionEffects>[2] & {}) => {
    const selectedVideoFilters = list.map(entry)
    return getSessionEffects({ ...defaultPreferences, selectedVideoFilters }, 'video', changes)
  }
  const list = ['Preroll', 'Bounce', 'Postroll', 'Music']

  // For 'video', `slomo_audio` is another type's setting, so Music stays.
  const without = change(list, { key: 'video_pre', val: null }, { key: 'slomo_audio', val: null })
  expect(without.map(({ effect }) => effect)).toEqual(['Bounce', 'Postroll', 'Music'])
  // The name is read from the first change only, so the sound has to lead the list.
  const sound = { key: 'video_audio', val: ['/a.mp3'], name: 'jukebox' }
  // Each change puts its entry in front. The sound first removes Music, as any kind of sound
  // replaces the others, and gives Jukebox, Preroll, Bounce, Postroll; then the clip replaces the
  // old Postroll and lands before Jukebox.
  expect(change(list, sound, { key: 'video_post', val: '/b.mp4' })).toMatchObject([
    { effect: 'Postroll', key: 'video_post', uri: '/b.mp4' },
    { effect: 'Jukebox', key: 'video_audio', uri: ['/a.mp3'] },
    { effect: 'Preroll' },
    { effect: 'Bounce' },
  ])
  // Changed effects replace the whole list, clips and sounds included.
  expect(change(list, { key: 'video_effects', val: JSON.stringify([entry('Snapshot')]) })).toEqual([entry('Snapshot')])
})

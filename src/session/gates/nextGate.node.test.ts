/*
 * Walks through the gates by table: each row gives a session, some preferences and the gates
 * already answered, and names the gate that has to open next. Rows that meet several conditions at
 * once prove the order of the gates, since the first one that applies wins. The pieces above the
 * table are the settings that many rows share.
 */
import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { noChoices, type SessionChoices } from '../choices.ts'
import { type Gate, nextGate } from './nextGate.ts'

/**
 * One effect can carry several files, and the song gates go by the number of songs, not of
 * effects.
 */
const effects = (effect: string, ...uri: string[]) => [
  { id: '1', key: '', effect, timeStart: 0, timeEnd: 1, countable: true, uri },
]
/**
 * Without a contact a choice takes more than one song: 2 > 1 opens a song gate, while 1 > 1
 * doesn't.
 */
const two = effects('Jukebox', 'a.mp3', 'b.mp3')
/**
 * With hasContact the bar falls to zero, so this single song is enough after qrToStart. After
 * motionTrigger one song is enough in any case.
 */
const oneSong = { selectedVideoFilters: effects('Jukebox', 'a.mp3') }
/**
 * The id is what the rows vary: a chosen 7 passes while scene 7 is offered, and the selector opens
 * again when there is only scene 8.
 */
const scene = (id: number) => ({ id, preview: '', preview_landscape: '', category: '', name: '' })
/**
 * Brings areYouReady before the countdown and, for photo types, strikeAPose after it, unless the
 * operator has files of their own for that moment.
 */
const mirror = { mirrorBoothEnabled: true }
/**
 * Sends photo_ai sessions to aiProSelector instead of aiSelector.
 */
const wizard = { peAiBasicEnabled: false }
/**
 * Any options at all close aiProSelector. Being listed as answered doesn't, because the two AI
 * gates are asked until there is a choice.
 */
const options = {
  styleChoice: { id: 12, name: 'comic', title: 'Comic', category: '', preview: '', visible: true },
  customStyleChoice: null,
}
/**
 * Keeps overlaySelector open until the session has an overlayURL. An experience booth goes ahead
 * of it, as the second row shows.
 */
const pending = { overlayChoicePending: true }

/**
 * Whatever a row leaves out falls back to a photo session, no choices, the default preferences and
 * no answers.
 */
type Case = {
  type?: KalvionSessionType
  choices?: Partial<SessionChoices>
  set?: Partial<Preferences>
  /**
   * Passed on as undefined when left out, so that the default of nextGate itself is tried too.
   */
  answered?: Gate[]
  gate: Gate
}

test.each<Case>([
  { gate: 'countdown' },
  { choices: pending, set: { experienceBoothEnabled: true, motionTrigger: true }, gate: 'areYouReady' },
  { choices: pending, set: { useQrToStart: true }, gate: 'overlaySelector' },
  { choices: { ...pending, overlayURL: 'file:///frame.png' }, gate: 'countdown' },
  { choices: { captionsAvailable: true }, set: { showPersonalizeCaptions: true }, gate: 'captionSelector' },
  {
    choices: { captionsAvailable: true, captionResult: false },
    set: { showPersonalizeCaptions: true },
    gate: 'countdown',
  },
  { type: 'video', choices: { captionsAvailable: true }, set: { showPersonalizeCaptions: true }, gate: 'countdown' },
  { set: { useQrToStart: true, motionTrigger: true }, gate: 'qrToStart' },
  { type: 'photo_ai', choices: { photoAISelectedID: 7 }, set: { useQrToStart: true }, gate: 'countdown' },
  { type: 'video', set: { motionTrigger: true, selectedVideoFilters: two }, gate: 'motionTrigger' },
  { type: 'photo_ai', gate: 'aiSelector' },
  { type: 'photo_ai', set: wizard, gate: 'aiProSelector' },
  {
    type: 'photo_ai',
    choices: { photoAISelectedID: 7 },
    set: { photoAISelectedScenes: [scene(7)] },
    gate: 'countdown',
  },
  {
    type: 'photo_ai',
    choices: { photoAISelectedID: 7 },
    set: { photoAISelectedScenes: [scene(8)] },
    gate: 'aiSelector',
  },
  { type: 'slomo', set: { selectedSlomoFilters: two, ...mirror }, gate: 'randomSong' },
  { type: 'slomo', set: { selectedSlomoFilters: two, slomoJukeboxRandom: false }, gate: 'jukebox' },
  { type: 'video', set: { selectedVideoFilters: effects('Jukebox', 'a.mp3') }, gate: 'countdown' },
  { type: 'boomerang', set: { selectedBoomerangFilters: effects('Music', 'a.mp3') }, gate: 'music' },
  { set: mirror, gate: 'areYouReady' },
  { set: { ...mirror, mirrorboothIosAnimationOnly: true }, gate: 'countdown' },
  { set: mirror, answered: ['areYouReady'], gate: 'strikeAPose' },
  { set: { ...mirror, complimentScreenMirrorboothFile: ['a.mp4'] }, answered: ['areYouReady'], gate: 'countdown' },
  { type: 'video', set: mirror, answered: ['areYouReady'], gate: 'countdown' },
  { type: 'slomo', set: { selectedSlomoFilters: two, ...mirror }, answered: ['randomSong'], gate: 'countdown' },
  // One start is enough, but none skips the scene.
  { set: { motionTrigger: true, ...mirror }, answered: ['motionTrigger'], gate: 'countdown' },
  { type: 'photo_ai', set: { motionTrigger: true }, answered: ['motionTrigger'], gate: 'aiSelector' },
  { type: 'photo_ai', answered: ['aiSelector'], gate: 'aiSelector' },
  { type: 'photo_ai', set: wizard, answered: ['aiProSelector'], gate: 'aiProSelector' },
  // Guests start their selfie themselves.
  {
    type: 'photo_ai',
    choices: { options },
    set: { ...wizard, ...mirror },
    answered: ['aiProSelector'],
    gate: 'countdown',
  },
  { type: 'photo_ai', set: { experienceBoothEnabled: true }, answered: ['areYouReady'], gate: 'countdown' },
  // Who turns the booth hears a song at random, who shows the event's code none, and who shows their own may choose.
  { type: 'video', set: { ...oneSong, videoJukeboxRandom: false }, answered: ['motionTrigger'], gate: 'randomSong' },
  { type: 'video', set: oneSong, answered: ['qrToStart'], gate: 'countdown' },
  { type: 'video', choices: { hasContact: true }, set: oneSong, answered: ['qrToStart'], gate: 'randomSong' },
  {
    type: 'video',
    choices: { hasContact: true },
    set: { ...oneSong, videoJukeboxRandom: false },
    answered: ['qrToStart'],
    gate: 'jukebox',
  },
])('$type $choices $set opens $gate after $answered', ({ type = 'photo', choices, set, answered, gate }) => {
  // The row's choices are spread last, so they win over noChoices; spreading an undefined one adds
  // nothing.
  const session = { ...noChoices, sessionType: type, ...choices }
  expect(nextGate(session, { ...defaultPreferences, ...set }, answered)).toBe(gate)
})

// What happens between the tap on a session's button and its first countdown.
import { CameraType, KalvionSessionType } from '../core/enums.ts'
import { VideoEffect } from '../core/media/videoEffects.ts'
import type { Preferences } from '../core/preferences.ts'
import type { SessionChoices } from './choices.ts'

export type Gate =
  | 'areYouReady'
  | 'overlaySelector'
  | 'captionSelector'
  | 'qrToStart'
  | 'motionTrigger'
  | 'aiSelector'
  | 'aiProSelector'
  | 'randomSong'
  | 'jukebox'
  | 'music'
  | 'dslrCheck'
  | 'countdown'

export type GateSession = SessionChoices & { sessionType: KalvionSessionType }

/** Session types whose result is made of single photos. */
export const isPhotoType = (type: KalvionSessionType) =>
  type === KalvionSessionType.photo ||
  type === KalvionSessionType.photoAI ||
  type === KalvionSessionType.animatedVideoGif

/** The first gate whose condition holds opens. Its answer leads here again. */
const gates: [Gate, (session: GateSession, preferences: Readonly<Preferences>) => unknown][] = [
  [
    'overlaySelector',
    ({ overlayChoicePending, overlayURL, overlayURLPrintableGif }) =>
      overlayChoicePending && !overlayURL && !overlayURLPrintableGif,
  ],
  [
    'captionSelector',
    ({ sessionType, captionsAvailable, captionResult }, { showPersonalizeCaptions }) =>
      showPersonalizeCaptions && isPhotoType(sessionType) && captionsAvailable && captionResult === undefined,
  ],
  ['qrToStart', ({ photoAISelectedID }, { useQrToStart }) => useQrToStart && !photoAISelectedID],
  ['motionTrigger', (_, { motionTrigger }) => motionTrigger],
  [
    'aiSelector',
    ({ sessionType, photoAISelectedID }, { peAiBasicEnabled }) =>
      sessionType === KalvionSessionType.photoAI && peAiBasicEnabled && !photoAISelectedID,
  ],
  [
    'aiProSelector',
    ({ sessionType }, { peAiBasicEnabled }) => sessionType === KalvionSessionType.photoAI && !peAiBasicEnabled,
  ],
  [
    'randomSong',
    ({ sessionType }, preferences) =>
      countSongs(preferences, sessionType, VideoEffect.JUKEBOX) > 1 && drawsSong(preferences, sessionType),
  ],
  ['jukebox', ({ sessionType }, preferences) => countSongs(preferences, sessionType, VideoEffect.JUKEBOX) > 1],
  ['music', ({ sessionType }, preferences) => countSongs(preferences, sessionType, VideoEffect.MUSIC) > 0],
  [
    'areYouReady',
    (_, { mirrorBoothEnabled, mirrorboothIosAnimationOnly }) => mirrorBoothEnabled && !mirrorboothIosAnimationOnly,
  ],
  ['dslrCheck', (_, { camera }) => camera === CameraType.DSLR],
]

/** Each of them gives the start, so one is enough. */
const starts: Gate[] = ['areYouReady', 'qrToStart', 'motionTrigger', 'randomSong', 'jukebox', 'music']

/** `answered`: most conditions stay true after the answer. */
export function nextGate(
  session: GateSession,
  preferences: Readonly<Preferences>,
  answered: readonly Gate[] = [],
): Gate {
  // An experience brings its own design, scene and song.
  if (preferences.experienceBoothEnabled) return answered.includes('areYouReady') ? 'countdown' : 'areYouReady'
  const done = answered.some((gate) => starts.includes(gate)) ? [...answered, ...starts] : answered
  return gates.find(([gate, applies]) => !done.includes(gate) && applies(session, preferences))?.[0] ?? 'countdown'
}

type Field<Pattern> = Extract<keyof Preferences, Pattern>
type EffectsField = Field<`selected${'Video' | 'Slomo' | 'Boomerang' | 'Burst'}Filters`>

/** Where the preferences keep the effects of a session type, and whether its song is drawn at random. */
const soundFields: Partial<Record<KalvionSessionType, [EffectsField, Field<`${string}JukeboxRandom`>]>> = {
  [KalvionSessionType.video]: ['selectedVideoFilters', 'videoJukeboxRandom'],
  [KalvionSessionType.slomo]: ['selectedSlomoFilters', 'slomoJukeboxRandom'],
  [KalvionSessionType.boomerang]: ['selectedBoomerangFilters', 'boomerangJukeboxRandom'],
  [KalvionSessionType.animatedVideoGif]: ['selectedBurstFilters', 'gifAnimatedJukeboxRandom'],
}

function countSongs(preferences: Readonly<Preferences>, type: KalvionSessionType, effect: VideoEffect) {
  const fields = soundFields[type]
  const songs = fields && preferences[fields[0]].find((entry) => entry.effect === effect)?.uri
  return Array.isArray(songs) ? songs.length : songs ? 1 : 0
}

function drawsSong(preferences: Readonly<Preferences>, type: KalvionSessionType) {
  const fields = soundFields[type]
  return fields && preferences[fields[1]]
}

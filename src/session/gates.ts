// What happens between the tap on a session's button and its first countdown.
import { CameraType, KalvionSessionType } from '../core/enums.ts'
import { VideoEffect } from '../core/media/videoEffects.ts'
import type { Preferences } from '../core/preferences.ts'
import { isPhotoType, sessionTypes } from '../core/sessionTypes.ts'
import type { SessionChoices } from './choices.ts'

/**
 * The order here has no meaning: the table below decides which gate comes first. `countdown` has
 * no row there, since it is the result when no gate is left to open.
 */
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

/**
 * What has been chosen so far together with the kind of session, because many conditions close a
 * gate once its choice is there.
 */
export type GateSession = SessionChoices & { sessionType: KalvionSessionType }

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
  // One answered start counts for all six. After `jukebox`, for example, `areYouReady` stays shut
  // in a mirror booth too, while `dslrCheck` can still open because it is not a start.
  const done = answered.some((gate) => starts.includes(gate)) ? [...answered, ...starts] : answered
  // Answered gates are left out before their condition is asked; otherwise one such as
  // `motionTrigger`, which depends on a preference alone, would open again and again.
  return gates.find(([gate, applies]) => !done.includes(gate) && applies(session, preferences))?.[0] ?? 'countdown'
}

/**
 * Counts the songs of the first entry with this effect, in the preference list that belongs to the
 * session type. Types without effects have none.
 */
function countSongs(preferences: Readonly<Preferences>, type: KalvionSessionType, effect: VideoEffect) {
  const { effects } = sessionTypes[type]
  const songs = effects && preferences[effects.list].find((entry) => entry.effect === effect)?.uri
  // A list of three songs gives 3, a single address 1, and a missing or empty one 0. So a jukebox
  // with one song opens no gate, as 1 > 1 is false, while one song is enough for `music`.
  return Array.isArray(songs) ? songs.length : songs ? 1 : 0
}

/**
 * `randomSong` holds the name of a preference, which differs by session type. When that is off,
 * the `jukebox` row after `randomSong` gets its turn.
 */
function drawsSong(preferences: Readonly<Preferences>, type: KalvionSessionType) {
  const { effects } = sessionTypes[type]
  return effects && preferences[effects.randomSong]
}

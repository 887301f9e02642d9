// What happens between the tap on a session's button and its first countdown.
import { offersScene } from '../../ai/guests/scenes/scenes.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { getOwnFiles } from '../../core/media/ownFiles.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import type { Preferences } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import type { SessionChoices } from '../choices.ts'
import { drawsSong, getSongs } from './songs/songs.ts'

export type Gate =
  | 'overlaySelector'
  | 'captionSelector'
  | 'qrToStart'
  | 'motionTrigger'
  | 'aiSelector'
  | 'aiProSelector'
  | 'randomSong'
  | 'jukebox'
  | 'music'
  | 'areYouReady'
  | 'strikeAPose'
  | 'countdown'

export type GateSession = SessionChoices & { sessionType: KalvionSessionType }
type Rule = (session: GateSession, preferences: Readonly<Preferences>, answered: readonly Gate[]) => unknown

const songGates: Gate[] = ['randomSong', 'jukebox', 'music']
/** Each of them gives the start, so one is enough. */
const starts: Gate[] = ['qrToStart', 'motionTrigger', 'aiProSelector', ...songGates, 'areYouReady']
const isStarted = (answered: readonly Gate[]) => answered.some((gate) => starts.includes(gate))

const { photoAI } = KalvionSessionType

/** The first gate whose condition holds opens. Its answer leads here again. */
const gates: [Gate, Rule][] = [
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
  ['motionTrigger', (_, { motionTrigger }, answered) => motionTrigger && !isStarted(answered)],
  [
    'aiSelector',
    // The scene of the last guests may be gone.
    ({ sessionType, photoAISelectedID }, preferences) =>
      sessionType === photoAI && preferences.peAiBasicEnabled && !offersScene(preferences, photoAISelectedID),
  ],
  [
    'aiProSelector',
    ({ sessionType, options }, { peAiBasicEnabled }) => sessionType === photoAI && !peAiBasicEnabled && !options,
  ],
  ...songGates.map((gate): [Gate, Rule] => [gate, (...asked) => chooseSongGate(...asked) === gate]),
  ['areYouReady', (_, preferences, answered) => showsBoothAnimations(preferences) && !isStarted(answered)],
  [
    'strikeAPose',
    ({ sessionType }, { complimentScreenMirrorboothFile }, answered) =>
      answered.includes('areYouReady') &&
      isPhotoType(sessionType) &&
      getOwnFiles(complimentScreenMirrorboothFile).length === 0,
  ],
]

/** Without their answer there is nothing to make: no other one leads past them. */
const needed: Gate[] = ['aiSelector', 'aiProSelector']

/** `answered`: most conditions stay true after the answer. */
export function nextGate(
  session: GateSession,
  preferences: Readonly<Preferences>,
  answered: readonly Gate[] = [],
): Gate {
  // An experience brings its own design, scene and song.
  if (preferences.experienceBoothEnabled) return answered.includes('areYouReady') ? 'countdown' : 'areYouReady'
  const isOpen = (gate: Gate) => needed.includes(gate) || !answered.includes(gate)
  return gates.find(([gate, applies]) => isOpen(gate) && applies(session, preferences, answered))?.[0] ?? 'countdown'
}

function chooseSongGate(
  { sessionType, hasContact }: GateSession,
  preferences: Readonly<Preferences>,
  answered: readonly Gate[],
) {
  if (answered.some((gate) => songGates.includes(gate))) return undefined
  const songs = getSongs(preferences, sessionType, VideoEffect.JUKEBOX).length
  // Whoever turns the booth stands too far away for a choice.
  if (answered.includes('motionTrigger')) return songs > 0 ? 'randomSong' : undefined
  if (answered.includes('qrToStart') && !hasContact) return undefined
  if (songs > (hasContact ? 0 : 1)) return drawsSong(preferences, sessionType) ? 'randomSong' : 'jukebox'
  return getSongs(preferences, sessionType, VideoEffect.MUSIC).length > 0 ? 'music' : undefined
}

/** Whether a mirror booth plays its animations between the stages. */
export const showsBoothAnimations = ({ mirrorBoothEnabled, mirrorboothIosAnimationOnly }: Readonly<Preferences>) =>
  mirrorBoothEnabled && !mirrorboothIosAnimationOnly

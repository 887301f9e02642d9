// What becomes of a recording, as the event's settings and the guests' choices say.
import { SONG_BEGINS } from '../../booth/experience/session/lyrics.ts'
import { getExperience } from '../../core/booths.ts'
import {
  CameraType,
  getVideoQuality,
  type KalvionSessionType,
  type SlomoRates,
  Stabilisation,
} from '../../core/enums.ts'
import type { Size } from '../../core/media/boxes.ts'
import { isSound, VideoEffect } from '../../core/media/videoEffects.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { ExperienceSessionData, VideoEffectEntry } from '../../core/records.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { getVideoStabSettings } from '../../core/tree/settingValues.ts'
import { createEntry } from '../../event/effectEntries.ts'
import { getSessionDuration, getSlomoRate } from '../duration.ts'

/** What the film is made for. */
export type FilmParams = {
  sessionType: KalvionSessionType
  template: Size
  /** The frame over the picture. */
  overlayURL?: string | null
  /** The song that the guests picked; empty without one. */
  songJukebox?: string
  /** An operator tries out the effects. */
  previewEffect?: boolean
}

export type FilmPlan = {
  effects: readonly VideoEffectEntry[]
  overlay?: string
  preRoll?: string
  postRoll?: string
  music?: string
  /** Music to play quietly beneath what the guests said, in place of the other. */
  musicBeneath?: string
  /** Milliseconds from the clip's beginning to that of the music beneath. */
  musicDelay?: number
  stabilisation: Stabilisation
  /** Pictures per second: of the recording, for slow motion, and of the film. */
  slomoRate: SlomoRates
  exportFps: number
  boomerangRepeats: number
  boomerangSpeed: number
  /** Seconds that each photo shows. */
  frameDuration: number
  /** Seconds that the film should last. */
  duration: number
  /** Part of the recording's own bitrate. */
  quality: number
  /** Megabytes; it decides in place of the quality. */
  targetSize?: number
  isGoPro: boolean
  /** The recording loses its last second, in which people stop the camera. */
  trimsEnd: boolean
}

const { AUDIO, POSTROLL, PREROLL } = VideoEffect

/** Entries that are no effects. */
const others: readonly string[] = [AUDIO, PREROLL, POSTROLL]

const getFile = (entry?: VideoEffectEntry) => [entry?.uri ?? []].flat()[0] || undefined

export function planFilm(params: FilmParams, preferences: Readonly<Preferences>): FilmPlan {
  const { sessionType, overlayURL, songJukebox, previewEffect } = params
  const experience = getExperience(preferences)
  const list = sessionTypes[sessionType].effects?.list
  const entries = list ? preferences[list] : []
  const isGoPro = preferences.camera === CameraType.GOPRO && !previewEffect
  const plan: FilmPlan = {
    effects: entries.filter(({ effect }) => !others.includes(effect)),
    overlay: overlayURL || undefined,
    preRoll: getFile(entries.find(({ effect }) => effect === PREROLL)),
    postRoll: getFile(entries.find(({ effect }) => effect === POSTROLL)),
    music: songJukebox || getFile(entries.findLast(({ effect }) => isSound(effect))),
    stabilisation: readLevel(preferences.videoStabilisation),
    slomoRate: getSlomoRate(preferences),
    exportFps: preferences.exportFps || defaultPreferences.exportFps,
    boomerangRepeats: preferences.boomerangRepeats || 1,
    boomerangSpeed: preferences.boomerangSpeed || 1,
    frameDuration: preferences.gifFrameDuration,
    duration: getSessionDuration(sessionType, entries, preferences),
    quality: preferences.applyCompression ? (getVideoQuality(preferences.videoCompression) ?? 1) : 1,
    targetSize: preferences.videoCustomSize ? preferences.videoTargetMaxSize : undefined,
    isGoPro,
    trimsEnd: isGoPro && preferences.goproTrimEnd,
  }
  return experience && !previewEffect ? { ...plan, ...planExperience(sessionType, experience, preferences) } : plan
}

/** Some events hold the level's name. */
const readLevel = (level: unknown) =>
  typeof level === 'string' ? getVideoStabSettings(level) : Stabilisation[level as number] ? (level as number) : 0

/** The microphone hears the song that guests sing to. Much sooner or later the music beneath would be its echo. */
const HEARD_SONG = SONG_BEGINS + 80

/** An experience has a look of its own, whatever the operator has set up for other films. */
function planExperience(
  sessionType: KalvionSessionType,
  experience: ExperienceSessionData,
  preferences: Readonly<Preferences>,
): Partial<FilmPlan> {
  const { boomerangRepeats, boomerangSpeed } = defaultPreferences
  const music = (experience.backgroundMusic && experience.backgroundMusicPath) || undefined
  const { mixSessionSoundWithMusic: mixes, useSessionSound } = experience
  const threshold = experience.key === 'alien_abduction' ? 0.1 : 0.3
  const effects = [
    experience.animatedOverlay && { ...createEntry(VideoEffect.OVERLAY_ALPHA, ''), threshold },
    experience.animatedOverlay2 && createEntry(VideoEffect.OVERLAY_BLACK, ''),
  ]
  return {
    effects: effects.filter((entry) => !!entry),
    overlay: (experience.stillOverlay && experience.stillOverlayPath) || undefined,
    preRoll: undefined,
    postRoll: undefined,
    ...(music && mixes
      ? { musicBeneath: music, musicDelay: experience.karaoke?.lyrics ? HEARD_SONG : 0 }
      : music && !useSessionSound
        ? { music }
        : {}),
    boomerangRepeats,
    boomerangSpeed,
    frameDuration: 2,
    duration: getSessionDuration(sessionType, [], preferences),
  }
}

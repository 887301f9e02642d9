// The songs that an event lays under its videos.
import type { KalvionSessionType } from '../../../core/enums.ts'
import { getNameFromPath } from '../../../core/media/fileTypes.ts'
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import { type Preferences, readPreferences } from '../../../core/preferences.ts'
import { sessionTypes } from '../../../core/sessionTypes.ts'
import { pickOne } from '../../../core/values/random.ts'
import { displayTitle } from '../../../ui/sheet/slots.ts'
import type { SessionRun } from '../../SessionRun.ts'

const { JUKEBOX, MUSIC } = VideoEffect

/** Paths, in the operator's order. */
export function getSongs(
  preferences: Readonly<Preferences>,
  type: KalvionSessionType,
  effect: typeof JUKEBOX | typeof MUSIC,
): readonly string[] {
  const { effects } = sessionTypes[type]
  const songs = effects && preferences[effects.list].find((entry) => entry.effect === effect)?.uri
  return Array.isArray(songs) ? songs : songs ? [songs] : []
}

/** A song's name as guests know it. */
export const getTitle = (path: string) => displayTitle(getNameFromPath(path).replace(/(\.mp3)+$/i, ''))

/** Whether the booth picks the song, and not its guests. */
export function drawsSong(preferences: Readonly<Preferences>, type: KalvionSessionType) {
  const { effects } = sessionTypes[type]
  return !!effects && preferences[effects.randomSong]
}

/** One of the jukebox. */
export const drawSong = ({ sessionType }: SessionRun) => ({
  songJukebox: pickOne(getSongs(readPreferences(), sessionType, JUKEBOX)) ?? '',
})

/** The event's own song. */
export const takeSong = ({ sessionType }: SessionRun) => ({
  songJukebox: getSongs(readPreferences(), sessionType, MUSIC)[0] ?? '',
})

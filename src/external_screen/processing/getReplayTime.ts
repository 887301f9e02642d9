import type { Television } from '../modes.ts'

const SHORT = 5000
const PHOTO = 7000
/** A film ends by itself, also one that can't be played. Several clips may take many minutes. */
const LONGEST_FILM = 3_600_000

/** How long the television shows a finished result, at most; 0 for not at all. */
export function getReplayTime(isFilm: boolean, { skipReplay, shortReplay }: Television) {
  if (skipReplay) return 0
  if (shortReplay) return SHORT
  return isFilm ? LONGEST_FILM : PHOTO
}

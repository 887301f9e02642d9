import type { Television } from '../modes.ts'

const SHORT = 5000
const PHOTO = 7000
/** A film ends by itself. Should it not, nobody waits for ever. */
const LONGEST_FILM = 150_000

/** How long the television shows a finished result, at most; 0 for not at all. */
export function getReplayTime(isFilm: boolean, { skipReplay, shortReplay }: Television) {
  if (skipReplay) return 0
  if (shortReplay) return SHORT
  return isFilm ? LONGEST_FILM : PHOTO
}

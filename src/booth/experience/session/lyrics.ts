// The words of a song, as LRC files write them: "[00:12.50]" before a line says when it is sung.

/** Milliseconds from the beginning of the guests' clip to that of their song. */
export const SONG_BEGINS = 200

export type LyricsLine = {
  text: string
  /** Milliseconds from the song's beginning; none for a line that nobody sings. */
  time?: number
}

const leadingTimes = /^(\s*\[\d+:\d+(?:[.:]\d+)?\])+/
const time = /\[(\d+):(\d+)(?:[.:](\d+))?\]/g
/** Title, artist and the like, which players don't show. */
const note = /^\s*\[([a-z#]+):(.*)\]\s*$/i

/** All lines in their order. A refrain has several times, and stands there once for each. */
export function readLyrics(lyrics: string): LyricsLine[] {
  let offset = 0
  let latest = -1
  const lines: (LyricsLine & { place: number })[] = []
  for (const line of lyrics.replace(/^\uFEFF/, '').split(/\r\n?|\n/)) {
    const [, name, value] = note.exec(line) ?? []
    if (name) {
      if (name.toLowerCase() === 'offset') offset = Number.parseInt(value ?? '', 10) || 0
      continue
    }
    const [tags = ''] = leadingTimes.exec(line) ?? []
    const text = line.slice(tags.length).trim()
    const times = [...tags.matchAll(time)].map(readTime)
    for (const at of times) lines.push({ text, time: at, place: at })
    // It stays below the line that it follows.
    if (times.length === 0 && text) lines.push({ text, place: latest })
    latest = times[0] ?? latest
  }
  // Above 0 it lets the words come sooner.
  return lines
    .sort((one, other) => one.place - other.place)
    .map(({ text, time }) => ({ text, time: time === undefined ? undefined : time - offset }))
}

const readTime = ([, minutes, seconds, fraction = '']: RegExpMatchArray) =>
  60_000 * Number(minutes) + 1000 * Number(seconds) + Math.round(1000 * Number(`0.${fraction}`))

/** The line that is sung at a time; -1 before the first. */
export const findLine = (lines: readonly LyricsLine[], now: number) =>
  lines.findLastIndex(({ time }) => time !== undefined && time <= now)

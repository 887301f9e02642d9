// Finds the beat of a song: the steady row of moments at which it gets louder most.
import { setImmediate as letOthersWork } from 'node:timers/promises'
import type { FFmpeg } from './ffmpeg.ts'

/** Seconds of the song that are listened to. */
const HEARD = 60
const PER_SECOND = 100
/** Of the sound's samples. */
const RATE = 8000

/** Seconds between beats, and until the first one. */
export type Beats = { every: number; first: number }

/** Songs without a beat get a usual one, as does silence. */
export async function findBeats(ffmpeg: FFmpeg, folder: string, song?: string): Promise<Beats> {
  let best = { every: 0.5, first: 0, score: 0 }
  if (!song) return best
  const samples = ['-af', 'lowpass=160', '-ac', '1', '-ar', `${RATE}`, '-f', 's16le', '-']
  const sound = await ffmpeg(['-t', `${HEARD}`, '-i', song, '-map', '0:a:0', ...samples], folder)
  const near = findRises(sound)
  for (let every = 0.4; every < 0.8; every += 0.0005) {
    await letOthersWork()
    for (let first = 0; first < every; first += 1 / PER_SECOND) {
      let [sum, beats] = [0, 0]
      for (let at = first; at * PER_SECOND < near.length - 1; at += every, beats++)
        sum += near[Math.round(at * PER_SECOND)] ?? 0
      // People mostly dance to two beats a second, and a rhythm across the beat is none.
      const score = (sum / beats) * Math.exp(-1.4 * Math.log2(every / 0.5) ** 2)
      if (score > best.score) best = { every, first, score }
    }
  }
  return best
}

/** How much louder a sound gets around each moment. */
function findRises(sound: Buffer) {
  const step = RATE / PER_SECOND
  const loudness = Array.from({ length: Math.floor(sound.length / 2 / step) }, (_, moment) => {
    let sum = 0
    for (let at = moment * step; at < (moment + 1) * step; at++) sum += Math.abs(sound.readInt16LE(2 * at))
    return Math.log(1 + sum / step)
  })
  const rises = loudness.map((loud, moment) => Math.max(0, loud - (loudness[moment - 1] ?? loud)))
  // A beat may lie between two moments.
  return rises.map((rise, moment) => rise + ((rises[moment - 1] ?? 0) + (rises[moment + 1] ?? 0)) / 2)
}

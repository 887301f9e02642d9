// Makes the songs in audio/: node assets/art/songs.mjs
import { execFileSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { pluck, RATE } from './kit/sound.mjs'

const at = (name) => fileURLToPath(new URL(name, import.meta.url))
const ffmpeg = (options, input) => execFileSync('ffmpeg', ['-loglevel', 'error', '-y', ...options], { input })

/** Eight seconds of broken chords over their lowest notes. */
function song(name, chords, notesPerSecond) {
  const samples = Int16Array.from({ length: 8 * RATE }, (_, sample) => {
    const time = sample / RATE
    const note = Math.floor(time * notesPerSecond)
    const chord = chords[Math.floor(time / 2) % chords.length]
    const melody = pluck(24 + chord[note % chord.length], time - note / notesPerSecond)
    return 9000 * (melody + pluck(chord[0], time % 1))
  })
  const raw = ['-f', 's16le', '-ar', String(RATE), '-ac', '1', '-i', '-']
  ffmpeg([...raw, '-b:a', '32k', at(`audio/${name}.mp3`)], Buffer.from(samples.buffer))
}

mkdirSync(at('audio'), { recursive: true })
song(
  'samba',
  [
    [0, 4, 7, 12],
    [5, 9, 12, 17],
    [7, 11, 14, 19],
    [0, 4, 7, 12],
  ],
  6,
)
song(
  'waltz',
  [
    [9, 12, 16],
    [5, 9, 12],
    [0, 4, 7],
    [7, 11, 14],
  ],
  3,
)

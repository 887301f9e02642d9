// Makes the songs in audio/ and the clips that open and close a video: node assets/art/media.mjs
import { execFileSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const RATE = 22050
const at = (name) => fileURLToPath(new URL(name, import.meta.url))
const ffmpeg = (options, input) => execFileSync('ffmpeg', ['-loglevel', 'error', '-y', ...options], { input })

/** A plucked string, `pitch` semitones above the lowest C, `time` seconds after its start. */
const pluck = (pitch, time) => {
  const phase = 2 * Math.PI * 65.41 * 2 ** (pitch / 12) * time
  return Math.min(1, time / 0.004) * Math.exp(-time * 5) * (Math.sin(phase) + 0.4 * Math.sin(2 * phase))
}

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

/** The party's logo on its ground for a second, fading in or out. */
const clip = (name, fade) =>
  ffmpeg([
    ...['-f', 'lavfi', '-i', 'color=0x0F4453:size=1072x1920:rate=25:duration=1', '-i', at('party/logo.png')],
    ...['-filter_complex', `overlay=(W-w)/2:(H-h)/2,fade=${fade}:duration=0.5`],
    ...['-c:v', 'libx264', '-crf', '30', '-pix_fmt', 'yuv420p', '-movflags', '+faststart', at(`party/${name}.mp4`)],
  ])
clip('opening', 'in')
clip('closing', 'out:start_time=0.5')

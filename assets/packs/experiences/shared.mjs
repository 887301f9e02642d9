// Makes what all experiences share, their badges, buttons and sounds: node assets/packs/experiences/shared.mjs
import { execFileSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { savePngs } from '../../art/kit/png.mjs'
import { pluck, RATE } from '../../art/kit/sound.mjs'
import { icons } from '../themes/icons.mjs'

const SIDE = 120
const pack = new URL('../assets_us/experiencebooth/', import.meta.url)
const folder = (name) => {
  const found = new URL(`${name}/`, pack)
  mkdirSync(found, { recursive: true })
  return found
}

// ---- buttons --------------------------------------------------------------------------------------------------------

const icon = (name, colour) => `<g transform="scale(${SIDE / 24})">${icons[name](colour)}</g>`

const buttons = {
  ...Object.fromEntries(
    ['gaming', 'single', 'multi', 'photo', 'video'].map((name) => [`btn_${name}`, icon(name, '#D8D4FF')]),
  ),
  // The sharing screen paints it in the experience's colour.
  sharing_discard: icon('discard', '#FFFFFF'),
  // This one it leaves as it is, on any colour.
  sharing_done: `<circle cx="60" cy="60" r="58" fill="#FFFFFF"/><g transform="translate(22,24) scale(.64)">${icon('done', '#1A1B23')}</g>`,
}
const drawings = Object.entries(buttons).map(([id, art]) => ({ id, width: SIDE, height: SIDE, art }))
await savePngs(drawings, folder('buttons'), 32)

// ---- sounds ---------------------------------------------------------------------------------------------------------

/** Notes are `[begin, pitch]`. They are quieter the sooner they `fade`. */
function sound(name, notes, { seconds, fade, loud }) {
  const samples = Int16Array.from({ length: seconds * RATE }, (_, sample) => {
    const heard = notes.map(([begin, pitch]) => {
      const time = sample / RATE - begin
      return time < 0 ? 0 : pluck(pitch, time) * Math.exp(-time * fade)
    })
    return loud * heard.reduce((sum, part) => sum + part) * Math.min(1, (seconds - sample / RATE) / 0.02)
  })
  const raw = ['-loglevel', 'error', '-y', '-f', 's16le', '-ar', String(RATE), '-ac', '1', '-i', '-']
  const target = fileURLToPath(new URL(`${name}.mp3`, folder('sounds')))
  execFileSync('ffmpeg', [...raw, '-b:a', '48k', target], { input: Buffer.from(samples.buffer) })
}

// The booth plays the first at full volume and the others at a third.
sound('scroll', [[0, 43]], { seconds: 0.12, fade: 45, loud: 4000 })
sound(
  'enter_detail',
  [
    [0, 36],
    [0.08, 43],
    [0.16, 48],
  ],
  { seconds: 0.7, fade: 4, loud: 12000 },
)
sound(
  'exit_detail',
  [
    [0, 43],
    [0.09, 36],
  ],
  { seconds: 0.5, fade: 5, loud: 12000 },
)

// Films the party's clips: what opens and closes a video, and confetti to lay over one. node assets/art/clips.mjs
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { film } from './kit/film.mjs'
import { C } from './kit/party.mjs'
import { rnd, svg } from './kit/people.mjs'
import { pluck, RATE } from './kit/sound.mjs'

const at = (name) => fileURLToPath(new URL(name, import.meta.url))

const raw = join(tmpdir(), `jingle-${process.pid}`)
/** Plucked notes as a sound that `film` takes: pitch and the second at which each is heard. */
function jingle(notes) {
  const samples = Int16Array.from({ length: 2 * RATE }, (_, sample) =>
    notes.reduce((sum, [pitch, start]) => {
      const time = sample / RATE - start
      return time < 0 ? sum : sum + 7000 * pluck(pitch, time)
    }, 0),
  )
  writeFileSync(raw, samples)
  return ['-f', 's16le', '-ar', String(RATE), '-ac', '1', '-i', raw]
}

const portrait = { width: 1072, height: 1920 }
const bits = [C.cream, C.sun, C.coral, C.mint, '#fff']
const logo = readFileSync(at('party/logo.svg'), 'utf8').replace('<svg', '<svg x="-400" y="-400"')
const clamp = (value) => Math.min(1, Math.max(0, value))
/** From 0 to 1, a little too far, and back. */
const spring = (x) => 1 + 2.7 * (clamp(x) - 1) ** 3 + 1.7 * (clamp(x) - 1) ** 2

/** Rings spread behind the party's logo, which turns like the platform, and confetti bursts out of it. */
function title(time) {
  const { width, height } = portrait
  const grown = spring(time / 0.7)
  const ring = ([start, colour]) =>
    `<circle r="${1150 * (1 - (1 - clamp((time - start) / 0.9)) ** 3)}" fill="${colour}"/>`
  const random = rnd(5)
  const paper = Array.from({ length: 54 }, (_, index) => {
    const [angle, speed, turn] = [random() * 2 * Math.PI, 500 + random() * 900, random() * 360]
    const way = speed * (1 - Math.exp(-2.2 * Math.max(0, time - 0.25)))
    const [x, y] = [Math.cos(angle) * way, Math.sin(angle) * way + 130 * time ** 2]
    return `<rect x="-21" y="-10" width="42" height="20" rx="5" fill="${bits[index % bits.length]}"
      transform="translate(${x},${y}) rotate(${turn + 300 * time})"/>`
  })
  const rings = [
    [0, C.teal],
    [0.15, C.sea],
    [0.3, C.teal],
    [0.45, C.deep],
  ]
  return svg(
    width,
    height,
    `<g transform="translate(${width / 2},${height / 2})">${rings.map(ring).join('')}${paper.join('')}
      <g transform="rotate(${-120 * (1 - grown)}) scale(${1.05 * grown})">${logo}</g></g>`,
    C.deep,
  )
}

/** Confetti that falls for ever, on black: only the paper is laid over a video. */
function falling(time, seconds) {
  const { width, height } = portrait
  const random = rnd(8)
  const paper = Array.from({ length: 40 }, (_, index) => {
    const [x, y, size, phase] = [random() * width, random(), 0.9 + random() * 0.9, random() * 2 * Math.PI]
    const turn = (2 * Math.PI * time) / seconds
    const top = ((y + time / seconds) % 1) * (height + 80) - 40
    return `<rect x="-20" y="-11" width="40" height="22" rx="5" fill="${bits[index % bits.length]}"
      transform="translate(${x + 30 * Math.sin(turn + phase)},${top}) rotate(${(phase * 180) / Math.PI + 25 * Math.sin(turn + phase)})
        scale(${size},${size * Math.cos(2 * turn + phase)})"/>`
  })
  return svg(width, height, paper.join(''), '#000')
}

const rising = [0, 4, 7, 12].map((pitch, index) => [24 + pitch, 0.12 * index])
const calming = [12, 7, 4, 0].map((pitch, index) => [24 + pitch, 0.2 * index])
const look = { ...portrait, seconds: 2, quality: 33 }
await film(at('party/opening.mp4'), title, { ...look, sound: jingle([...rising, [12, 0.5]]) })
await film(at('party/closing.mp4'), (time) => title(look.seconds - time), { ...look, sound: jingle(calming) })
await film(at('party/overlay_black_confetti.mp4'), (time) => falling(time, 3), { ...look, seconds: 3 })
rmSync(raw)

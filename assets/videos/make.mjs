// Films the built-in attract screen, upright and lying: node assets/videos/make.mjs
// Every four seconds a finger taps the camera, and guests have their picture taken. It needs no words.
import { fileURLToPath } from 'node:url'
import { film } from '../art/kit/film.mjs'
import { cast, confetti, svg } from '../art/kit/people.mjs'
import { icons } from '../packs/themes/icons.mjs'

const SECONDS = 8
/** Seconds from the beginning of each half to its tap. */
const TAP = 1.6

const at = (name) => fileURLToPath(new URL(name, import.meta.url))

/** Arch and button: the middle of the arch's floor and its size, the middle of the button and its radius. */
const looks = {
  tall: { width: 1080, height: 1920, arch: [540, 1330, 1.3], button: [540, 1610, 150] },
  wide: { width: 1920, height: 1080, arch: [730, 1080, 1.22], button: [1500, 560, 150] },
}

const sway = (time, seconds, late = 0) => Math.sin((2 * Math.PI * (time + late)) / seconds)
/** From 0 to 1 within a time after a moment, slower at the end; 1 afterwards. */
const since = (time, begin, length) => 1 - (1 - Math.min(1, Math.max(0, (time - begin) / length))) ** 3

/** Guests in an arch that is 600 wide, back to front: name, face, size, and what they wear after the first picture. */
const guests = [
  ['ada', [-150, -470], 1, { extra: ['earrings', 'stars'] }],
  ['tom', [152, -480], 0.98, { extra: ['crown'], eyes: 'wink', mouth: 'laugh' }],
  ['oma', [6, -330], 0.9, { extra: ['hearts'], mouth: 'laugh' }],
  ['mia', [-150, -165], 0.8, { extra: ['bowhair'], eyes: 'happy' }],
  ['leo', [160, -160], 0.8, { extra: ['partyhat'], eyes: 'happy' }],
]

function arch([x, y, scale], time) {
  const dressed = time >= TAP && time < TAP + SECONDS / 2
  const people = guests.map(([name, [gx, gy], s, props], index) => {
    const lean = 1.6 * sway(time, index % 2 ? 4 : 2, index * 0.7)
    return `<g transform="rotate(${lean} ${gx} 200)">${cast[name]({ x: gx, y: gy, s, ...(dressed && props) })}</g>`
  })
  const flash = 1 - since(time % (SECONDS / 2), TAP, 0.7)
  const shape = (r) => `M${-r},0V-560A${r},${r} 0 0 1 ${r},-560V0Z`
  return `<g transform="translate(${x},${y}) scale(${scale})"><path d="${shape(333)}" fill="#40308A"/><path d="${shape(300)}" fill="#D3CCFF"/>
    <clipPath id="arch"><path d="M-300,0V-1200H300V0Z"/></clipPath>
    <g clip-path="url(#arch)"><g style="filter:drop-shadow(14px 8px 0 rgba(40,20,60,.16))">${people.join('')}</g></g>
    ${time % (SECONDS / 2) >= TAP ? `<path d="${shape(300)}" fill="#fff" opacity="${flash}"/>` : ''}</g>`
}

/** The camera, and the finger that taps it. */
function button([x, y, radius], time) {
  const half = time % (SECONDS / 2)
  const pressed = since(half, TAP - 0.12, 0.12) - since(half, TAP + 0.08, 0.3)
  const rings = [0, 0.25].map((late) => {
    const spread = since(half, TAP + late, 1.5)
    return `<circle r="${radius * (1 + 0.75 * spread)}" fill="none" stroke="#fff" stroke-width="9" opacity="${spread && 0.8 * (1 - spread)}"/>`
  })
  // Away from the button while nothing happens, on its middle for the tap.
  const away = 1 - since(half, TAP - 0.6, 0.6) + since(half, TAP + 0.3, 1)
  const reach = away * (70 + 10 * sway(time, 2))
  return `<g transform="translate(${x},${y})">${rings.join('')}
    <g transform="scale(${1 - 0.1 * pressed})"><circle r="${radius}" fill="#7752FE"/><circle r="${radius}" fill="none" stroke="#fff" stroke-width="10"/>
    <g transform="scale(${radius / 21}) translate(-12,-12)">${icons.photo('#fff')}</g></g>
    <g transform="translate(${radius * 0.3 + reach * 0.6},${radius * 0.3 + reach}) rotate(-28)">${finger}</g></g>`
}

const line = (d, colour, width) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`
/** A hand that points up, with the tip of its finger at (0, 0). */
const finger = `<g style="filter:drop-shadow(10px 8px 0 rgba(20,10,50,.25))">${[
  line('M44,330L44,900', '#F9B233', 150),
  line('M40,230L42,330', '#F3C6A2', 104),
  line('M-34,214L-6,262', '#F3C6A2', 46),
  line('M2,24L4,200', '#F3C6A2', 46),
  line('M50,150V200M92,166V206M40,236H72', '#F3C6A2', 50),
  line('M26,158V206M72,168V210', '#DDA078', 6),
  line('M2,14V24', '#FBE3D0', 22),
].join('')}</g>`

function frame({ width, height, ...look }, time) {
  // One sheet of paper above the other: after the last frame the second lies where the first began.
  const fall = (height * time) / SECONDS
  const paper = confetti(width, height, 70, 12, ['#FFFFFF', '#D8D4FF', '#F98370', '#F9B233', '#54B385'])
  const sheets = [fall, fall - height].map((y) => `<g transform="translate(${8 * sway(time, 4)},${y})">${paper}</g>`)
  return svg(width, height, sheets.join('') + arch(look.arch, time) + button(look.button, time), '#2A2058')
}

for (const [name, look] of Object.entries(looks))
  await film(at(`default_attractscreen_${name}.mp4`), (time) => frame(look, time), {
    ...look,
    seconds: SECONDS,
    sound: ['-i', at('../art/audio/samba.mp3'), '-af', 'volume=0.6'],
  })

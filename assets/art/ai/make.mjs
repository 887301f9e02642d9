// Draws what the wedding's guests can wear, stand in front of and be seen with: node assets/art/ai/make.mjs
// Booths send these pictures without an alpha channel, so each has a ground of its own.
import { party } from '../../packs/backgrounds/party.mjs'
import { places } from '../../packs/backgrounds/places.mjs'
import { box, disc, lights, times, W } from '../../packs/backgrounds/shapes.mjs'
import { daisy } from '../kit/flora.mjs'
import { body, cast } from '../kit/people.mjs'
import { savePngs } from '../kit/png.mjs'
import { archPath, bouquet, garland, wreath } from '../kit/wedding.mjs'

/** Square, as they are offered, and so that photos of both shapes can show most of them. */
const SIZE = 1024
const MIDDLE = SIZE / 2

const ground = (colour, light) => box(0, 0, SIZE, SIZE, colour) + disc(MIDDLE, 560, 430, light)
const lift = (art) => `<g style="filter:drop-shadow(18px 10px 0 rgba(40,20,30,.14))">${art}</g>`
const mirror = (art) => `${art}<g transform="translate(${SIZE},0) scale(-1,1)">${art}</g>`
const put = (x, y, turn, size, art) => `<g transform="translate(${x},${y}) rotate(${turn}) scale(${size})">${art}</g>`

/** The middle of a background of the gallery. */
const view = (art, top) =>
  `<svg width="${SIZE}" height="${SIZE}" viewBox="0 ${top} ${W} ${W}" preserveAspectRatio="xMidYMid slice">${art}</svg>`

/** On a plain ground, with the neck at the upper edge: guests' heads are above it. */
const garment = (colour, art) => box(0, 0, SIZE, SIZE, colour) + lift(put(MIDDLE, -154, 0, 2.2, art))

const pearls = times(11, (index) => disc(-65 + index * 13, 134 + Math.sin((index / 10) * Math.PI) * 44, 8, '#FFFCF7'))
const blossoms = [
  [-118, 236],
  [112, 250],
  [-48, 290],
  [52, 342],
  [-126, 360],
  [140, 390],
  [-30, 420],
  [0, 236],
].map(([x, y], index) => daisy(x, y, 24, index % 2 ? '#F7DDD2' : '#FFF6EF', index * 20))

const people = (colour, light, ...guests) =>
  ground(colour, light) + mirror(put(46, 46, 0, 0.5, bouquet(false))) + lift(guests.join(''))

const arch = archPath(212, 130, 600, 1000)

/** By their files' names, which guests read on clothes and places. */
const drawings = {
  'Blue suit': garment('#EFE5D6', body.suit('', '#2F3E54', '#fff', '#B9644D')),
  'Flower jumper': garment('#F7DDD2', body.tee('', '#5F7D62') + blossoms.join('') + pearls),
  'Arch of roses':
    view(party.Flowers(), 300) +
    `<path d="${arch}" fill="#FBF7F0" stroke="#FFFCF7" stroke-width="44"/>` +
    garland(MIDDLE, 430, 316, 270, 0.72),
  'Arch of roses mask': `${box(0, 0, SIZE, SIZE, '#000')}<path d="${arch}" fill="#fff"/>`,
  'Beach at sunset': view(places.Beach() + lights([-30, 330], [W + 30, 330], 90, { halo: '#FBB08C' }), 290),
  'composition-1': people(
    '#EBD5C8',
    '#F3E3D8',
    cast.noah({ x: 690, y: 400, s: 1.75, tilt: -6, eyes: 'happy', mouth: 'laugh' }),
    cast.emma({ x: 350, y: 450, s: 1.7, tilt: 7, eyes: 'dot', mouth: 'laugh' }),
  ),
  'composition-2': people(
    '#CBD9C4',
    '#DDE7D8',
    cast.opa({ x: 690, y: 410, s: 1.7, tilt: -5, eyes: 'happy' }),
    cast.oma({ x: 350, y: 460, s: 1.65, tilt: 6, mouth: 'laugh' }),
  ),
  'composition-3': people(
    '#F7C9A8',
    '#FADCC4',
    cast.leo({ x: 680, y: 500, s: 1.75, tilt: -5, eyes: 'happy', body: ['shirt', '#FFFCF7'] }),
    cast.mia({ x: 330, y: 490, s: 1.75, tilt: 6, eyes: 'happy', body: ['dress', '#E59A86'] }),
  ),
  // Guests in the brown ink of old engravings, in the wedding's wreath.
  filter:
    box(0, 0, SIZE, SIZE, '#F6F0E6') +
    put(MIDDLE, MIDDLE, 0, 1, wreath(370)) +
    `<clipPath id="round"><circle cx="512" cy="512" r="340"/></clipPath>
    <filter id="ink" color-interpolation-filters="sRGB"><feColorMatrix values=".25 .42 .12 0 .2 .24 .4 .11 0 .12 .2 .34 .1 0 .06 0 0 0 1 0"/></filter>
    <g clip-path="url(#round)">${disc(512, 512, 340, '#E4D3BC')}<g filter="url(#ink)">${cast.emma({ x: 512, y: 490, s: 1.7, mouth: 'laugh' })}</g></g>`,
}

await savePngs(
  Object.entries(drawings).map(([id, art]) => ({ id, width: SIZE, height: SIZE, art })),
  new URL('.', import.meta.url),
  128,
)

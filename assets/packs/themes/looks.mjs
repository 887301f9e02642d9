// The themes that an operator can choose for the guest screens: colours, what lies around, and who comes.
import { berries, daisy, euca, olive } from '../../art/kit/flora.mjs'
import { balloon, cast, confetti, extras, rnd, rose } from '../../art/kit/people.mjs'

const PAPER = ['#FFFFFF', '#D8D4FF', '#F98370', '#F9B233', '#54B385']

const place = (x, y, turn, size, art) =>
  `<g transform="translate(${x.toFixed(0)},${y.toFixed(0)}) rotate(${turn.toFixed(0)}) scale(${size.toFixed(2)})">${art}</g>`

/** Pieces over the whole canvas, in a loose grid, so that none covers another. `free` is where none may lie. */
function strewn(pieces, width, height, seed, free, step = 160) {
  const random = rnd(seed)
  const found = []
  for (let y = step / 2; y < height; y += step) {
    for (let x = step / 2; x < width; x += step) {
      const [px, py] = [x + (random() - 0.5) * step * 0.6, y + (random() - 0.5) * step * 0.6]
      const piece = pieces[Math.floor(random() * pieces.length)]
      const [turn, size] = [(random() - 0.5) * 70, 0.8 + random() * 0.5]
      if (random() < 0.8 && !free(px, py)) found.push(place(px, py, turn, size, piece))
    }
  }
  return found.join('')
}

const paper = (colours) => (width, height, seed, free) => confetti(width, height, 70, seed, colours, free)
export const pieces =
  (...list) =>
  (width, height, seed, free) =>
    strewn(list, width, height, seed, free)

export const star = (colour, points = 5, inner = 0.48, radius = 26) => {
  const corners = Array.from({ length: points * 2 }, (_, index) => {
    const angle = (index * Math.PI) / points - Math.PI / 2
    const reach = index % 2 ? radius * inner : radius
    return `${(Math.cos(angle) * reach).toFixed(1)},${(Math.sin(angle) * reach).toFixed(1)}`
  })
  return `<path d="M${corners.join('L')}Z" fill="${colour}"/>`
}
export const heart = (colour) =>
  `<path d="M0,24C-40,-2 -28,-30 -14,-28C-5,-28 0,-20 0,-15C0,-20 5,-28 14,-28C28,-30 40,-2 0,24Z" fill="${colour}"/>`
export const flake = (colour) =>
  `<g fill="none" stroke="${colour}" stroke-width="5" stroke-linecap="round">${[0, 60, 120]
    .map((turn) => `<path d="M0,-26V26M-8,-20L0,-12L8,-20M-8,20L0,12L8,20" transform="rotate(${turn})"/>`)
    .join('')}</g>`
const pencil =
  '<rect x="-8" y="-34" width="16" height="50" fill="#F9B233"/><path d="M-8,16L0,34L8,16Z" fill="#F6E2C4"/><rect x="-8" y="-42" width="16" height="10" rx="3" fill="#F98370"/>'
const apple =
  '<path d="M0,-12C-10,-22 -30,-16 -28,6C-26,26 -10,32 0,26C10,32 26,26 28,6C30,-16 10,-22 0,-12Z" fill="#E8604C"/><path d="M0,-12Q2,-26 14,-30Q14,-16 0,-12Z" fill="#9CCB8B"/>'
const bow =
  '<path d="M0,0C-14,-16 -40,-22 -40,-10V10C-40,22 -14,16 0,0C14,16 40,22 40,10V-10C40,-22 14,-16 0,0Z" fill="#E8604C"/><circle r="8" fill="#B9402F"/>'
const moustache = `<g transform="scale(.7) translate(0,-40)">${extras.moustache()}</g>`
const bloom = (colour, light) => rose(0, 0, 28, colour, light)
const blossom = daisy(0, 0, 26)

/**
 * `ground`, `arch` and `room` paint the scene from the outside in. `tile` and `icon` are for buttons, `ink` for words on
 * the ground. `guests` stand on the left, on the right and in front.
 */
export const looks = {
  Default: {
    ground: '#2A2058',
    arch: '#40308A',
    room: '#D3CCFF',
    ink: '#FFFFFF',
    tile: '#FFFFFF',
    icon: '#3A3D52',
    font: 'bold',
    around: paper(PAPER),
    guests: [cast.ada(), cast.tom(), cast.mia({ extra: [['partyhat', '#F05941']] })],
  },
  Birthday: {
    ground: '#E8604C',
    arch: '#F98370',
    room: '#FFE7C2',
    ink: '#FFFFFF',
    tile: '#FFF4E2',
    icon: '#B9402F',
    font: 'party',
    around: pieces(
      balloon(0, 0, 30, '#F9B233'),
      balloon(0, 0, 30, '#FFE7C2'),
      star('#FFFFFF'),
      balloon(0, 0, 30, '#7752FE'),
    ),
    guests: [
      cast.ivy({ extra: [['partyhat', '#7752FE']], mouth: 'laugh' }),
      cast.noah({ body: ['shirt', '#5E86A8'], extra: ['stars'], mouth: 'laugh' }),
      cast.leo({ extra: ['crown'] }),
    ],
  },
  "Father's Day": {
    ground: '#22405B',
    arch: '#2F5678',
    room: '#CFE0EE',
    ink: '#FFFFFF',
    tile: '#FFFFFF',
    icon: '#22405B',
    font: 'bold',
    around: pieces(bow, `<g opacity=".5">${moustache}</g>`, star('#F9B233')),
    guests: [cast.tom({ mouth: 'laugh' }), cast.opa({ eyes: 'happy' }), cast.leo({ extra: ['moustache'] })],
  },
  'Independence Day': {
    ground: '#22305E',
    arch: '#B8323A',
    room: '#F6F1E7',
    ink: '#FFFFFF',
    tile: '#FFFFFF',
    icon: '#22305E',
    font: 'bold',
    around: pieces(star('#FFFFFF'), star('#E2575F'), star('#8FA6DE')),
    guests: [cast.lin({ extra: ['stars'] }), cast.noah({ mouth: 'laugh' }), cast.mia({ body: ['tee', '#B8323A'] })],
  },
  "Mother's Day": {
    ground: '#F7E3DE',
    arch: '#EEB2A0',
    room: '#FFF8F2',
    ink: '#8C3F31',
    tile: '#C9705B',
    icon: '#FFFFFF',
    font: 'script',
    around: pieces(bloom('#D9836E', '#EEB2A0'), blossom, heart('#E59A86'), bloom('#C9705B', '#E6A292')),
    guests: [cast.ivy({ extra: ['flowers'], eyes: 'happy' }), cast.oma({ mouth: 'laugh' }), cast.mia()],
  },
  "Teachers' Day": {
    ground: '#1F4D3D',
    arch: '#2F6B55',
    room: '#DCEFE4',
    ink: '#FFFFFF',
    tile: '#F6F1E7',
    icon: '#1F4D3D',
    font: 'party',
    around: pieces(pencil, apple, star('#F9B233')),
    guests: [cast.sara({ mouth: 'laugh' }), cast.tom(), cast.leo({ extra: [['partyhat', '#F9B233']] })],
  },
  'Wedding 1': {
    ground: '#F7F0E6',
    arch: '#E4D9C4',
    room: '#FBF7F0',
    ink: '#3F5743',
    tile: '#4E6551',
    icon: '#FFFFFF',
    font: 'script',
    around: pieces(olive(-50, 0, 0, 100), blossom, olive(-50, 0, 0, 130)),
    guests: [cast.emma(), cast.noah()],
  },
  'Wedding 2': {
    ground: '#3F5743',
    arch: '#5F7D62',
    room: '#F3E9DC',
    ink: '#FFFCF7',
    tile: '#FFFCF7',
    icon: '#3F5743',
    font: 'script',
    around: pieces(
      bloom('#D9836E', '#EEB2A0'),
      euca(-50, 0, 0, 100),
      bloom('#F3DFD2', '#FFF8F2'),
      berries(-50, 0, 0, 90),
    ),
    guests: [cast.emma({ mouth: 'laugh' }), cast.noah({ mouth: 'laugh', eyes: 'happy' })],
  },
  'Winter Holiday': {
    ground: '#1D3557',
    arch: '#2C4C74',
    room: '#DCEBF7',
    ink: '#FFFFFF',
    tile: '#FFFFFF',
    icon: '#1D3557',
    font: 'bold',
    around: pieces(flake('#FFFFFF'), flake('#A9C8E8'), star('#F9B233')),
    guests: [cast.lin({ mouth: 'laugh' }), cast.opa(), cast.mia({ body: ['tee', '#E8604C'] })],
  },
}

import { moving as layout } from '../../art/kit/layouts.mjs'
import { cast, person, rnd, svg } from '../../art/kit/people.mjs'
import { keyed } from '../../lotties/make/kit.mjs'
import { again, changing, FOOT, moving, played } from '../../lotties/make/television/motion.mjs'
import { star as filmStar, pieces } from '../themes/looks.mjs'
import { card, grey, INK, PAPER } from './oldFilm.mjs'
import { calm, title } from './parts.mjs'

const boater =
  '<g transform="rotate(-7) translate(0,-84)"><path d="M-66,0L-60,-58Q0,-70 60,-58L66,0Z" fill="#F6E2C4"/><path d="M-66,-2L-63,-28Q0,-38 63,-28L66,-2Z" fill="#40308A"/><ellipse cx="0" cy="0" rx="112" ry="15" fill="#FFF0D6"/></g>'
const band =
  '<path d="M-82,-34C-40,-66 40,-66 82,-34L84,-58C40,-92 -40,-92 -84,-58Z" fill="#FFF0D6"/><path d="M58,-56C44,-100 58,-150 104,-170C112,-126 100,-84 70,-54Z" fill="#B9B6C2"/><path d="M66,-58Q70,-110 98,-156" fill="none" stroke="#FFF0D6" stroke-width="5"/><circle cx="62" cy="-58" r="13" fill="#F05941"/>'

const hero = (more) =>
  grey(
    person({
      skin: 'light',
      hair: ['short', '#2A1C18', '#7B6A60'],
      body: ['suit', '#2B2233', '#fff', '#B9644D'],
      extra: ['moustache'],
      ...more,
    }).replace(/<\/g><\/g>$/, `${boater}</g></g>`),
  )
const star = (more) => grey(cast.lin({ body: ['dress', '#E4DFFF'], ...more }).replace(/<\/g><\/g>$/, `${band}</g></g>`))

const reel = `<circle r="34" fill="${PAPER}"/>${[0, 72, 144, 216, 288]
  .map((turn) => `<circle cy="-20" r="7.5" fill="${INK}" transform="rotate(${turn})"/>`)
  .join('')}<circle r="5" fill="${INK}"/>`
const clapper = `<rect x="-34" y="-10" width="68" height="42" rx="5" fill="#7D7468"/><g transform="rotate(-14 -34 -12)"><rect x="-34" y="-28" width="68" height="16" rx="4" fill="${PAPER}"/><path d="M-22,-28h12l-8,16h-12ZM2,-28h12l-8,16H-6ZM26,-28h8v8l-4,8h-12Z" fill="${INK}"/></g>`

const SIZE = { name: 'Silent Movie', width: 560, height: 760 }
/** A second of the old cameras had sixteen pictures, and this many of ours stand for each. */
const STEP = 2

const look = {
  ground: INK,
  arch: '#3B352E',
  room: '#B8AC9B',
  ink: PAPER,
  tile: PAPER,
  icon: INK,
  font: 'serif',
  around: pieces(reel, filmStar('#B8AC9B'), clapper),
  guests: [hero({ mouth: 'laugh' }), star({ eyes: 'happy' })],
}

/** The film's frame has a window for the guests, and its title below. It is small: making it takes long enough. */
const FILM = { width: 720, height: 1280, edge: 62 }
const WINDOW = { x: 72, y: 56, width: 576, height: 768 }
/** The photos reach this far below the window's worn edge. */
const UNDER = 8

export default {
  title: 'Silent Movie',
  look,
  info: {
    description: {
      en: 'Lights, camera, no sound! Pull four funny faces, and the film tells your story without a word.',
      es: '¡Luces, cámara y ni un ruido! Pon cuatro caras exageradas y la película contará tu historia sin palabras.',
      pt: 'Luz, câmera e nenhum som! Faça quatro caretas, e o filme conta a sua história sem uma palavra.',
    },
    buttons: { multi: true, single: true, photo: true, video: false, gaming: false },
    session: {
      key: 'silent_movie',
      type: 'gif',
      template: {
        ...layout({
          W: FILM.width,
          H: FILM.height,
          slots: [
            {
              x: WINDOW.x - UNDER,
              y: WINDOW.y - UNDER,
              w: WINDOW.width + 2 * UNDER,
              h: WINDOW.height + 2 * UNDER,
            },
          ],
        }),
        numberOfPhotos: 4,
      },
      blackwhite: true,
      stillOverlay: true,
      animatedOverlay2: true,
      backgroundMusic: true,
      sharing: {
        iconContainerColor: PAPER,
        iconColor: INK,
        headerIcons: INK,
        headerContainerColor: PAPER,
        headerTextColor: INK,
        textColor: PAPER,
      },
    },
  },
  animation: () => played(SIZE, 10, scenes()),
  pictures: {
    'game_title.png': () => title(['SILENT', 'MOVIE'], PAPER),
    'preview.png': tile,
    'background.png': () => svg(560, 760, grey(room) + couple),
    'still_overlay.png': frame,
    'theme/Sharing/bg.png': () => calm(look),
  },
  films: {
    'animated_overlay2.mp4': { draw: dust, width: FILM.width, height: FILM.height, seconds: 4 },
  },
}

const couple = star({ x: 384, y: 440, s: 0.9, eyes: 'happy' }) + hero({ x: 186, y: 404, s: 0.94, mouth: 'laugh' })

function tile() {
  const holes = Array.from(
    { length: 8 },
    (_, index) => `<rect x="${8 + index * 50}" y="14" width="28" height="20" rx="6" fill="${PAPER}"/>`,
  )
  return svg(
    400,
    400,
    `<circle cx="200" cy="200" r="140" fill="${PAPER}"/>` +
      hero({ x: 200, y: 182, s: 0.82, eyes: 'wink', mouth: 'laugh', tilt: -4 }) +
      `<rect width="400" height="48" fill="${INK}"/>${holes.join('')}`,
    '#B8AC9B',
  )
}

/** A worn edge all around a place, as path data. */
function wornEdge({ x, y, width, height }, seed) {
  const random = rnd(seed)
  const [step, round] = [15, 30]
  const wobble = () => (random() - 0.5) * (random() < 0.15 ? 10 : 3.4)
  const points = []
  const side = (length, at) => {
    for (let way = round; way <= length - round; way += step) points.push(at(way, wobble()))
  }
  const corner = (cx, cy, from) => {
    for (const part of [0.25, 0.5, 0.75]) {
      const angle = ((from + part * 90) * Math.PI) / 180
      points.push([cx + Math.cos(angle) * round, cy + Math.sin(angle) * round])
    }
  }
  side(width, (way, off) => [x + way, y + off])
  corner(x + width - round, y + round, -90)
  side(height, (way, off) => [x + width + off, y + way])
  corner(x + width - round, y + height - round, 0)
  side(width, (way, off) => [x + width - way, y + height + off])
  corner(x + round, y + height - round, 90)
  side(height, (way, off) => [x + off, y + height - way])
  corner(x + round, y + round, 180)
  return `M${points.map((point) => point.map((value) => value.toFixed(1))).join('L')}Z`
}

function frame() {
  const { width, height, edge } = FILM
  const holes = [0, width - edge].flatMap((x) =>
    Array.from(
      { length: 16 },
      (_, index) =>
        `<rect x="${x + 15}" y="${19 + index * 80}" width="${edge - 30}" height="42" rx="9" fill="${PAPER}"/>`,
    ),
  )
  return svg(
    width,
    height,
    `<path fill-rule="evenodd" d="M0,0H${width}V${height}H0Z ${wornEdge(WINDOW, 5)}" fill="${INK}"/>` +
      holes.join('') +
      card(WINDOW.width, 404, 'Silent Movie', 76, [width / 2, 1050]),
  )
}

/** What has settled on the film. The effect leaves out the black, and plays it again until the guests' film ends. */
function dust(second) {
  const random = rnd(Math.floor(second * 12.5) * 7919 + 1)
  const { x, y, width, height } = WINDOW
  const scratches = Array.from({ length: 3 }, () => {
    const [at, lean] = [x + random() * width, (random() - 0.5) * 7]
    return random() < 0.5 ? `M${at.toFixed(0)},${y}q${lean.toFixed(1)},${height / 2} 0,${height}` : ''
  })
  const specks = Array.from({ length: 7 }, () => {
    const [cx, cy, r] = [x + random() * width, y + random() * height, 1.5 + random() * 3.5].map((part) =>
      part.toFixed(1),
    )
    return `<circle cx="${cx}" cy="${cy}" r="${r}" fill="${PAPER}"/>`
  })
  const [hx, hy] = [x + random() * width, y + random() * height].map(Math.round)
  const hair = random() < 0.12 ? `M${hx},${hy}q34,-30 44,7q5,30 -25,30` : ''
  return svg(
    FILM.width,
    FILM.height,
    `<path d="${scratches.join('')}${hair}" fill="none" stroke="${PAPER}" stroke-width="2.6" stroke-linecap="round"/>${specks.join('')}`,
    '#000000',
  )
}

/** Two guests see something, say so, and laugh. Between the last picture and the first it is dark. */
function scenes() {
  const [says, goes] = [3.7, 5.5]
  const nods = (turn, from) => [
    ...again(from, 0.9, 3, { turn }, { turn: 0 }),
    ...again(goes + 0.2, 0.5, 7, { turn: -turn }, { turn: turn / 2 }),
  ]
  return [
    moving('Room', grey(room)),
    moving(
      'Star',
      changing(
        [0, star()],
        [1.5, star({ eyes: 'wide', mouth: 'oh' })],
        [goes, star({ eyes: 'happy', mouth: 'laugh' })],
      ),
      { x: 384, y: 440, size: 0.9 },
      nods(3, 0.8),
      FOOT,
    ),
    moving(
      'Hero',
      changing([0, hero()], [2.1, hero({ eyes: 'wink' })], [goes, hero({ eyes: 'happy', mouth: 'laugh' })]),
      { x: 186, y: 404, size: 0.94 },
      nods(-3, 1.1),
      FOOT,
    ),
    moving('Words', card(464, 760, 'Oh là là!', 82, [280, 380]), {}, [], { from: says, until: goes }),
    moving('Iris', iris, { x: 290, y: 430 }, [
      [8.5, 9, { size: 0.5 }],
      [9.2, 9.5, { size: 0.02 }],
      [9.6, 10, { size: 1 }],
    ]),
    moving('Edge', strip),
    ...wear(10),
  ]
}

const room =
  '<rect width="560" height="760" fill="#A394F5"/><circle cx="280" cy="420" r="300" fill="#D3CCFF"/>' +
  [-1, 1]
    .map(
      (side) =>
        `<g transform="translate(280,0) scale(${side},1)"><path d="M280,0H90C110,240 170,420 280,520Z" fill="#591FE2"/><path d="M280,0H170C180,200 220,340 280,420Z" fill="#40308A"/></g>`,
    )
    .join('')

/** Dark all around a hole that may get very small. */
const iris = `<path fill-rule="evenodd" d="M-24000,-24000H24000V24000H-24000Z M480,0A480,480 0 1 0 -480,0A480,480 0 1 0 480,0Z" fill="${INK}"/>`

/** The edges of the film, with the holes that move it. */
const strip = [0, 512]
  .map(
    (x) =>
      `<rect x="${x}" width="48" height="760" fill="${INK}"/>` +
      Array.from(
        { length: 10 },
        (_, index) => `<rect x="${x + 11}" y="${20 + index * 76}" width="26" height="38" rx="8" fill="${PAPER}"/>`,
      ).join(''),
  )
  .join('')

/** Scratches and dust, somewhere else in each picture. */
function wear(seconds) {
  const random = rnd(11)
  const jumping = (name, art, often, sway) => {
    const frames = Array.from({ length: (seconds * 30) / (STEP * 3) }, (_, index) => index * STEP * 3)
    const hold = (value) =>
      keyed(
        frames.map((frame) => [frame, value()]),
        'hold',
      )
    const layer = moving(name, art)
    layer.fields.position = hold(() => [Math.round(60 + random() * 440), Math.round((random() - 0.5) * sway)])
    layer.fields.opacity = hold(() => (random() < often ? Math.round(30 + random() * 50) : 0))
    return layer
  }
  const scratch = `<path d="M0,-40C5,200 -4,480 3,800" fill="none" stroke="${PAPER}" stroke-width="2.5"/>`
  const hair = `<path d="M0,300q30,-30 40,6q6,30 -24,30" fill="none" stroke="${INK}" stroke-width="3" stroke-linecap="round"/>`
  const dust = [0, 1, 2, 3, 4]
    .map(
      (index) =>
        `<circle cx="${index * 37 - 80}" cy="${(index * 271) % 700}" r="${3 + (index % 3)}" fill="${index % 2 ? INK : PAPER}"/>`,
    )
    .join('')
  return [
    jumping('Scratch', scratch, 0.45, 0),
    jumping('Scratch', scratch, 0.25, 0),
    jumping('Dust', dust, 0.6, 300),
    jumping('Hair', hair, 0.15, 700),
  ]
}

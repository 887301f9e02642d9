/*
 * Describes one experience as a single object: its texts and settings, its colours, an animation
 * and the pictures to be drawn. The figures and the golden backdrop are built once as strings
 * while the module loads, and the animation, the preview, the background and the gallery all reuse
 * them. Pictures are functions, so none is put together until the caller asks for it by file name.
 * The scenes come in as a table whose keys name both the picture folders and the values a guest
 * can choose, so the two must be spelt alike.
 */
import { builtIn } from '../../art/kit/layouts.mjs'
import { cast, person, svg } from '../../art/kit/people.mjs'
import { keyed, outline, SWING } from '../../lotties/make/kit.mjs'
import { again, FOOT, moving, played, through } from '../../lotties/make/television/motion.mjs'
import { pieces, star as spark } from '../themes/looks.mjs'
import { sceneSize, scenes } from './glamScenes.mjs'
import { calm, title } from './parts.mjs'

const GOLD = '#F9B233'
const PALE = '#FFE7B0'
const HAIR = ['updo', '#2A1B16', '#6B4A3A']
const sparkle = (x, y, size) => `<g transform="translate(${x},${y}) scale(${size})">${spark('#FFFFFF', 4, 0.2)}</g>`

const crown = `<g transform="translate(0,-92)"><path d="M-74,16L-84,-50L-44,-18L0,-72L44,-18L84,-50L74,16Q0,36 -74,16Z" fill="${PALE}"/><path d="M-74,16L-77,-4Q0,16 77,-4L74,16Q0,36 -74,16Z" fill="${GOLD}"/><circle cx="-84" cy="-54" r="9" fill="#F05941"/><circle cy="-78" r="11" fill="#F05941"/><circle cx="84" cy="-54" r="9" fill="#F05941"/></g>`
/** White fur around the shoulders. */
const stole = Array.from({ length: 13 }, (_, index) => {
  // Runs from -1 at the first tuft over 0 at the seventh to 1 at the last. The square makes the
  // row hang like a collar: the ends lie at -158,166 and 158,166 and the middle at 0,262.
  const part = index / 6 - 1
  const [x, y] = [part * 158, 262 - part * part * 96].map(Math.round)
  return `<circle cx="${x}" cy="${y}" r="${index % 2 ? 42 : 35}" fill="${index % 2 ? '#FFFFFF' : '#ECE8FB'}"/>`
}).join('')

/**
 * Skin and hair must equal those of the dressed figure. The two lie exactly over each other in the
 * animation, and the light should seem to change only the outfit and the expression.
 */
const everyday = person({ skin: 'brown', hair: HAIR, body: ['tee', '#9A96B8'], mouth: 'line' })
const dressed = person({
  skin: 'brown',
  hair: HAIR,
  body: ['dress', '#32276A'],
  extra: ['earrings'],
  eyes: 'wink',
  mouth: 'laugh',
  front: stole + crown,
})

/**
 * Strips are 21 wide but stand 20 apart, so they overlap by 1 and no seam shows between them. They
 * reach from -8 to 573 and so cover the width of 560. Stepping through the five colours by three
 * keeps neighbours from following the order of the list.
 */
const tinsel = Array.from(
  { length: 29 },
  (_, index) =>
    `<rect x="${index * 20 - 8}" width="21" height="760" fill="${['#E79A1B', GOLD, '#FFD37A', PALE, '#F2A42A'][(index * 3) % 5]}"/>`,
).join('')
/**
 * The beam leans from 60 at the top to -60 at the bottom, 120 across over 780 down, which is the
 * 0.154 for each unit of y. At y 290 its middle is therefore near x 15, and the sparkles sit about
 * 60 to the left or right of that line. The mask in the animation has the same slant.
 */
const beam = `<path d="M34,-10H86L-34,770H-86Z" fill="#FFFFFF"/>${[40, 170, 290, 420, 560, 690]
  .map((y, index) => sparkle(60 - y * 0.154 + (index % 2 ? 62 : -58), y, 1 + (index % 3) * 0.5))
  .join('')}`
const wall =
  '<rect width="560" height="760" fill="#B9B6C9"/><rect y="600" width="560" height="160" fill="#A5A1B8"/><rect x="54" y="90" width="130" height="170" rx="6" fill="#C9C6D8"/>'

const SIZE = { name: 'Glam Me Up', width: 560, height: 760 }
const SECONDS = 8

/** A beam of light takes the glamour away, and brings it back. */
function animation() {
  // Both figures go through here so that they share place, size and swing. If one moved
  // differently, the body would break apart along the edge of the light.
  const guest = (figure) =>
    moving(
      'Guest',
      figure,
      { x: 280, y: 360, size: 1.22, turn: -3 },
      again(0, 4, 2, { turn: 3 }, { turn: -3 }, SWING),
      FOOT,
    )
  // Far enough out for the whole slanted beam to leave the screen: at 720 its lowest corner is at
  // x 634, and at -160 its highest is at x -74.
  const [left, right] = [-160, 720]
  // Each way starts where the one before ended. The plain guest is seen in full between 3.9 and 5,
  // and the last way must end on the right, where the film begins.
  const ways = [
    [3.2, 3.9, left],
    [5, 6.2, right],
  ]
  // Glints last 0.8 seconds and appear only while the glamour is there: the third is over at 2.9,
  // before the beam sets off at 3.2, and the fourth waits until it is back at 6.2.
  const glints = [
    [90, 130, 0.2],
    [470, 90, 1.1],
    [500, 330, 2.1],
    [60, 400, 6.3],
    [430, 200, 6.8],
    [120, 250, 7.1],
  ]
  const glamour = moving('Glamour', through(SIZE.width, SIZE.height, [moving('Tinsel', tinsel), guest(dressed)]))
  // The mask shows the glamour from far left up to the middle of the beam. Every way adds two
  // keys, its start and its end, so that the edge rests in between: 720 until 3.2, -160 from 3.9
  // to 5, and 720 again at 6.2. Times become thirtieths of a second, so 3.2 is 96. Places, times
  // and easing must be those of the beam, or the edge would slip out from under it. All outlines
  // keep four corners in the same order, so that one can pass into the next.
  glamour.fields.mask = keyed(
    [
      [0, right],
      ...ways.flatMap(([from, to, x], index) => [
        [from, index ? left : right],
        [to, x],
      ]),
    ].map(([time, x]) => [
      Math.round(time * 30),
      outline([
        [-300, -10],
        [x + 60, -10],
        [x - 60, 770],
        [-300, 770],
      ]),
    ]),
    SWING,
  )
  // The glamour lies over the everyday guest and hides them wherever its mask is open. The beam
  // comes after both, because it has to cover the cut between them.
  return played(SIZE, SECONDS, [
    moving('Wall', wall),
    guest(everyday),
    glamour,
    moving(
      'Beam',
      beam,
      { x: right },
      ways.map(([from, to, x]) => [from, to, { x }, SWING]),
    ),
    ...glints.map(([x, y, at], index) =>
      moving(`Glint ${index}`, sparkle(0, 0, 1.5), { x, y, size: 0 }, [
        [at, at + 0.3, { size: 1, turn: 30 }],
        [at + 0.3, at + 0.8, { size: 0, turn: 60 }],
      ]),
    ),
  ])
}

const PLUM = '#3B1238'
/**
 * What is passed in comes last and so replaces these defaults, as the gallery does with skin, hair
 * and eyes while it keeps the suit.
 */
const gentleman = (more) =>
  person({
    skin: 'light',
    hair: ['quiff', '#2A1C18', '#7B6A60'],
    body: ['suit', '#1E1744', '#FFFFFF', '#B83A5B'],
    eyes: 'wink',
    ...more,
  })

const look = {
  ground: PLUM,
  arch: '#6B2460',
  room: PALE,
  ink: PALE,
  tile: GOLD,
  icon: PLUM,
  font: 'script',
  around: pieces(spark(GOLD, 4, 0.2), spark(PALE, 4, 0.2, 18), spark('#FFFFFF', 4, 0.2, 32)),
  guests: [dressed, gentleman()],
}

export default {
  title: 'Glam Me Up',
  look,
  info: {
    description: {
      en: 'Strike a pose and pick your stage. We bring the light, the glitter and a very good hair day.',
      es: 'Posa y elige tu escenario. Nosotros ponemos la luz, el brillo y un peinado de estrella.',
      pt: 'Faça pose e escolha o seu palco. A luz, o brilho e o cabelo de estrela ficam com a gente.',
    },
    buttons: { multi: true, single: true, photo: true, video: false, gaming: false },
    session: {
      key: 'glam_me_up',
      type: 'photo',
      template: builtIn.PhotoTemplate_2,
      prompt: 'glamorous portrait, elegant evening wear, soft golden studio light on the face, fashion photography',
      showChoice: true,
      choices: {
        question: {
          en: 'Where will you shine tonight?',
          es: '¿Dónde vas a brillar esta noche?',
          pt: 'Onde você vai brilhar hoje?',
        },
        options: [
          { en: 'Red carpet', es: 'Alfombra roja', pt: 'Tapete vermelho', value: 'Red Carpet' },
          { en: 'Ballroom', es: 'Salón de baile', pt: 'Salão de baile', value: 'Ballroom' },
          { en: 'Dressing room', es: 'Camerino', pt: 'Camarim', value: 'Dressing Room' },
          { en: 'Rooftop', es: 'Azotea', pt: 'Terraço', value: 'Rooftop' },
        ],
      },
      sharing: {
        iconContainerColor: GOLD,
        iconColor: PLUM,
        headerIcons: PLUM,
        headerContainerColor: [GOLD, PALE],
        headerTextColor: PLUM,
        textColor: PALE,
      },
    },
  },
  animation,
  pictures: {
    'game_title.png': () => title(['GLAM', 'ME UP'], PALE),
    'preview.png': () =>
      svg(
        400,
        400,
        `${tinsel}<g transform="translate(200,186) scale(.84)">${dressed}</g>${sparkle(70, 110, 1)}${sparkle(330, 80, 1.4)}${sparkle(340, 230, 0.8)}`,
      ),
    'background.png': () => svg(560, 760, `${tinsel}<g transform="translate(280,360) scale(1.22)">${dressed}</g>`),
    'scenes/choices_background.png': gallery,
    ...Object.fromEntries(
      Object.entries(scenes).map(([name, draw]) => [
        `scenes/${name}/scene.png`,
        () => svg(768, 1024, `<g transform="scale(${768 / sceneSize[0]})">${draw()}</g>`),
      ]),
    ),
    'theme/Sharing/bg.png': () => calm(look),
  },
}

/** The choices as framed pictures, above and below the question. */
function gallery() {
  const [width, height] = [210, 250]
  // One guest for each scene, matched by position only, just like the places below. Adding a scene
  // or changing their order means changing both lists; a fifth scene without a place would stop
  // the drawing.
  const stars = [
    person({
      skin: 'deep',
      hair: ['afro', '#1F1513'],
      body: ['dress', GOLD],
      extra: ['stars', 'earrings'],
      mouth: 'laugh',
    }),
    gentleman({ skin: 'olive', hair: ['short', '#221815'], beard: '#221815', eyes: 'happy' }),
    dressed,
    cast.oma({ extra: ['hearts', 'earrings'], body: ['dress', '#B83A5B'], mouth: 'laugh' }),
  ]
  const places = [
    [258, 168, -2.5],
    [546, 178, 2],
    [262, 1106, 2],
    [548, 1094, -2.5],
  ]
  const framed = Object.values(scenes).map((draw, index) => {
    const [x, y, turn] = places[index]
    // The scene is scaled to the frame's width of 210. At three by four it is then 280 high, so
    // the clip cuts the lowest 30 off at the height of 250.
    const view = `<g transform="translate(${-width / 2},${-height / 2}) scale(${width / sceneSize[0]})">${draw()}</g>`
    // Adds `more` on every side, so 24 makes 258 by 298. The rectangles are painted from the
    // largest to the smallest, and what stays visible of each is a band of the frame. The first
    // one, moved by 12,14, is the shadow.
    const edge = (more, colour) =>
      `<rect x="${-width / 2 - more}" y="${-height / 2 - more}" width="${width + 2 * more}" height="${height + 2 * more}" rx="4" fill="${colour}"/>`
    return `<g transform="translate(${x},${y}) rotate(${turn})">
      <g transform="translate(12,14)">${edge(24, '#2A0B28')}</g>${edge(24, '#DE9716')}${edge(17, GOLD)}${edge(5, '#7A4326')}
      <clipPath id="view${index}"><rect x="${-width / 2}" y="${-height / 2}" width="${width}" height="${height}"/></clipPath>
      <g clip-path="url(#view${index})">${view}<g transform="translate(0,6) scale(.62)">${stars[index]}</g></g></g>`
  })
  const stripes = Array.from(
    { length: 10 },
    (_, index) => `<rect x="${index * 80}" width="40" height="1280" fill="#431741"/>`,
  )
  return svg(800, 1280, stripes.join('') + framed.join(''), PLUM)
}

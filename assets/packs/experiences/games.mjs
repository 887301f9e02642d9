// What the experience booth shows of the mirror box's games, before guests play them. The pages are the box's own.
import { goose, hats, sittingGoose, wing } from '../../art/kit/games.mjs'
import { cast, svg } from '../../art/kit/people.mjs'
import { SETTLE, SWING } from '../../lotties/make/kit.mjs'
import { again, changing, DROP, FOOT, moving, played } from '../../lotties/make/television/motion.mjs'
import { star } from '../themes/looks.mjs'
import { title as drawTitle } from './parts.mjs'

const [WIDTH, HEIGHT] = [560, 760]
const screen = (name) => ({ name, width: WIDTH, height: HEIGHT })
const sheet = (colour) => `<rect width="${WIDTH}" height="${HEIGHT}" fill="${colour}"/>`
/**
 * The scale applies before the move, so x and y stay in the units of whatever surrounds the art,
 * whatever its size.
 */
const put = (art, x, y, size = 1) => `<g transform="translate(${x},${y}) scale(${size})">${art}</g>`

// ---- Hat Tower --------------------------------------------------------------------------------------------------------

/** It stands on 0,0. */
const hat = ({ art }) => put(art, -100, -130)

const night = `${sheet('#2A2058')}<circle cx="280" cy="700" r="330" fill="#40308A"/>`
/** Where the first hat sits on the guest's head. */
const HEAD = { x: 280, y: 512 }

/** The goose brings a hat. Then the tower leans too far, and only the first one stays. */
function hatTower() {
  const guest = (more) => cast.lin({ extra: [], ...more })
  const leans = [
    [3, 3.5, 2],
    [3.5, 4, -3],
    [4, 4.6, 4],
    [4.6, 5.2, -6],
    [5.2, 5.6, 0],
  ]
  /** The higher a hat, the further it goes aside. */
  const sways = (floor) => leans.map(([from, to, turn]) => [from, to, { turn, x: HEAD.x + floor * turn * 4 }, SWING])
  // Side -1 ends at x -140 and side 1 at x 700, both beyond the 560 wide screen. Whoever falls
  // keeps that turn, so a later step has to set it back to 0 before the hat is seen again.
  const fall = (side) => [5.2, 6, { x: HEAD.x + side * 420, y: 760, turn: side * 200 }, DROP]
  // Heights are taken off because y grows downwards. The second hat rests on top of the first, and
  // the third goes higher by the height of the straw hat, so another hat in the middle needs its
  // own height here.
  const [second, third] = [HEAD.y - hats.top.high, HEAD.y - hats.top.high - hats.straw.high]
  const [here, there, above] = [430, 760, 130]
  /** Both fly in before the end, so that they are there at the beginning. */
  const comes = [
    [6.4, 6.4, { x: there, y: above, turn: 0 }],
    [7.1, 8, { x: here }, SETTLE],
  ]
  // The third hat travels 150 below the goose, with the same times and easing. Only the first step
  // names a y, which becomes 130 + 150 = 280. The second has none and must stay without, or the
  // hat would leave its height on the way in. Both then end where they start the film: the goose
  // at 430,130 and the hat at 430,280.
  const carried = comes.map(([from, to, { y, ...place }, ease]) => [
    from,
    to,
    y ? { ...place, y: y + 150 } : place,
    ease,
  ])
  // Later entries lie over earlier ones, so the hats cover the head and the goose flies in front
  // of them. The guest turns by a quarter of each lean, which keeps the head nearly still under
  // the swaying tower. While out of sight at second 6, the second hat jumps to y -40 with its turn
  // undone, and then drops into place again. The wing beats 20 times for 0.4 seconds, which fills
  // the 8 seconds exactly.
  return played(screen('Hat Tower'), 8, [
    moving('Night', night),
    moving(
      'Guest',
      changing(
        [0, guest({ eyes: 'wide', mouth: 'line' })],
        [1.5, guest({ eyes: 'wide', mouth: 'oh' })],
        [2.2, guest({ eyes: 'happy', mouth: 'laugh' })],
        [3.6, guest({ eyes: 'wide', mouth: 'oh' })],
        [6.8, guest({ eyes: 'wide', mouth: 'line' })],
      ),
      { ...HEAD, y: 618 },
      leans.map(([from, to, turn]) => [from, to, { turn: turn / 4 }, SWING]),
      FOOT,
    ),
    moving('First hat', hat(hats.top), HEAD, sways(0)),
    moving('Second hat', hat(hats.straw), { ...HEAD, y: second }, [
      ...sways(1).slice(0, 4),
      fall(-1),
      [6, 6, { x: HEAD.x, y: -40, turn: 0 }],
      [6.3, 6.8, { y: second }, DROP],
    ]),
    moving('Third hat', hat(hats.party), { x: here, y: above + 150 }, [
      [0.2, 1.2, { x: HEAD.x }, SWING],
      [1.4, 1.8, { y: third }, DROP],
      ...sways(2).slice(0, 4),
      fall(1),
      ...carried,
    ]),
    moving('Goose', goose, { x: here, y: above }, [
      [0.2, 1.2, { x: HEAD.x }, SWING],
      [1.4, 2.6, { x: -260, y: 60 }, SWING],
      ...comes,
    ]),
    moving('Wing', wing, { x: 26, y: -22 }, again(0, 0.4, 20, { size: [1, -0.7] }, { size: 1 }, SWING), {
      on: 'Goose',
    }),
  ])
}

// ---- Say Cheese -------------------------------------------------------------------------------------------------------

const sunny = `${sheet('#F9B233')}<circle cx="280" cy="430" r="300" fill="#FFC65C"/>`
const finder =
  '<path d="M-130,-86V-130H-86M86,-130H130V-86M130,86V130H86M-86,130H-130V86" fill="none" stroke="#FFFFFF" stroke-width="20" stroke-linecap="round" stroke-linejoin="round"/>'

/** The finder jumps to whoever looks out, and takes their picture: not the goose's. */
function sayCheese() {
  // Figures wait at y 960, below the 760 high screen, rise within 0.35 seconds and are gone 0.3
  // seconds after `until`.
  const looksOut = (name, figure, x, y, from, until) =>
    moving(name, figure, { x, y: 960, size: 0.95 }, [
      [from, from + 0.35, { y }],
      [until, until + 0.3, { y: 960 }, DROP],
    ])
  const guest = (eyes) => cast.ada({ eyes, body: ['dress', '#7752FE'] })
  // Ada and the finder share this place, so the finder already frames her when the film begins and
  // returns to her at its end.
  const ada = { x: 280, y: 400, size: 1.1 }
  // A flash is out half a second after its shot, and that is when the one in the picture leaves:
  // Ada at 1.2, Tom at 3.2, Mia at 6.5. Moving a shot means moving these times too. The goose is
  // up from 3.5 to 5, where no shot falls; the finder only wavers there, 24 to either side of x
  // 166.
  const shots = [0.7, 2.7, 6]
  const [jump, takes] = [0.3, 0.12]
  // The finder has to arrive before the shot. For Tom it leaves at 2 and is there at 2.3, well
  // ahead of the flash at 2.7.
  const to = (at, x, y, size) => [at, at + jump, { x, y, size }]
  return played(screen('Say Cheese'), 8, [
    moving('Wall', sunny),
    moving('Ada', changing([0, guest('dot')], [0.5, guest('wink')], [7, guest('dot')]), ada, [
      [1.2, 1.5, { y: 1100 }, DROP],
      [7, 7.4, { y: ada.y }],
    ]),
    looksOut('Tom', cast.tom({ extra: ['glasses'], mouth: 'laugh' }), 384, 440, 1.7, 3.2),
    looksOut('Goose', sittingGoose, 160, 470, 3.5, 5),
    looksOut('Mia', cast.mia({ eyes: 'happy', body: ['tee', '#54B385'] }), 190, 500, 5.2, 6.5),
    moving('Finder', finder, { ...ada, size: 1.3 }, [
      to(2, 384, 440, 1.05),
      to(3.8, 166, 400, 1.05),
      ...again(4.2, 0.24, 3, { x: 190 }, { x: 142 }, SWING),
      to(5.4, 190, 500, 1.05),
      to(7.2, ada.x, ada.y, 1.3),
    ]),
    moving(
      'Flash',
      sheet('#FFFFFF'),
      { opacity: 0 },
      shots.flatMap((at) => [
        [at, at + takes / 2, { opacity: 0.9 }],
        [at + takes, at + 0.5, { opacity: 0 }],
      ]),
    ),
  ])
}

// ---- Face Race --------------------------------------------------------------------------------------------------------

const [CORAL, LILAC] = ['#F98370', '#8E8FFA']
const fields = `<rect width="280" height="${HEIGHT}" fill="${CORAL}"/><rect x="280" width="280" height="${HEIGHT}" fill="${LILAC}"/>`
/**
 * Rows and photos look faces up by these keys, so every name in the seats and rounds needs one.
 * Sharing the drawing is what makes the face in the photo the same as the one in the seat.
 */
const crowd = {
  ivy: cast.ivy({ body: ['tee', '#F9B233'] }),
  noah: cast.noah({ mouth: 'smile' }),
  sara: cast.sara(),
  leo: cast.leo({ mouth: 'smile' }),
}
/** Both players have the same faces, in another order. */
const seats = [
  ['noah', 'ivy', 'leo', 'sara'],
  ['sara', 'leo', 'noah', 'ivy'],
]

/** Who is in the photo? The first to find them gets the point. */
function faceRace() {
  const size = 0.42
  // Seats count from 0, two to a row. Ivy has seat 3 on side 1, which gives x 280 + 72 + 136 = 488
  // and y 640. Leo has seat 2 on side 0, which gives x 72 and y 640.
  const at = (side, seat) => ({ x: side * 280 + 72 + (seat % 2) * 136, y: seat < 2 ? 408 : 640 })
  // These times go with those of the photo below. Ivy's photo shows from the start and Leo's from
  // 3.1, so each is found after their photo appears. The ring around Ivy has faded at 1.3 + 1.4 =
  // 2.7, just before her photo starts to turn away at 2.8.
  const rounds = [
    { who: 'ivy', side: 1, found: 1.3 },
    { who: 'leo', side: 0, found: 4.3 },
  ]
  // Faces that nobody finds on this side get an empty list and stand still. The one found grows by
  // 12 percent three times, from 0.42 to about 0.47 and back.
  const hops = (side, name) =>
    rounds
      .filter((round) => round.side === side && round.who === name)
      .flatMap(({ found }) => again(found, 0.4, 3, { size: size * 1.12 }, { size }, SWING))
  // `first` is 0 for the upper row and 2 for the lower one. Adding it to the index restores the
  // seat number that was lost by slicing. The rows come separately because a shelf has to go
  // between them.
  const row = (first) =>
    seats.flatMap((names, side) =>
      names
        .slice(first, first + 2)
        .map((name, index) =>
          moving(`${name} ${side}`, crowd[name], { ...at(side, first + index), size }, hops(side, name)),
        ),
    )
  // It hides what the row above has below its shoulders.
  const shelf = (y, [left, right]) =>
    `<rect y="${y}" width="280" height="240" fill="${left}"/><rect x="280" y="${y}" width="280" height="240" fill="${right}"/>`
  // The place is looked up from the seats, so the ring follows when the faces change their order.
  // A round must name someone who sits on its side: for anyone else indexOf gives -1 and the ring
  // lands off the seats.
  const taps = rounds.map(({ who, side, found }) =>
    moving(
      `Tap ${side}`,
      '<circle r="66" fill="none" stroke="#FFFFFF" stroke-width="14"/>',
      { ...at(side, seats[side].indexOf(who)), size: 0.4, opacity: 0 },
      [
        [found - 0.1, found, { opacity: 1 }],
        [found - 0.1, found + 0.3, { size: 1 }],
        [found + 1.1, found + 1.4, { opacity: 0 }],
      ],
    ),
  )
  // Both stars shrink away between 7.4 and 7.7, so the film ends as it began, without points.
  const points = rounds.map(({ side, found }) =>
    moving(`Point ${side}`, put(star('#F9B233'), 0, 0, 2.2), { x: side ? 478 : 82, y: 170, size: 0 }, [
      [found + 0.2, found + 0.6, { size: 1.25 }],
      [found + 0.6, found + 0.8, { size: 1 }],
      [7.4, 7.7, { size: 0 }],
    ]),
  )
  // The order matters: the lower shelf covers the upper row's bodies but must come before the
  // lower row, and the rings lie over all faces. The photo is squeezed flat at 3.1 and at 7.4, the
  // very moments its picture changes, so the change looks like a card being turned.
  return played(screen('Face Race'), 8, [
    moving('Fields', fields),
    moving('Upper shelf', shelf(300, ['#E46B57', '#7576E8'])),
    ...row(0),
    moving('Lower shelf', shelf(530, [CORAL, LILAC])),
    ...row(2),
    ...taps,
    moving(
      'Photo',
      changing([0, photo('ivy')], [3.1, photo('leo')], [7.4, photo('ivy')]),
      { x: 280, y: 176, turn: -3 },
      [
        [2.8, 3.1, { size: [0, 1] }],
        [3.1, 3.4, { size: 1, turn: 3 }],
        [7.1, 7.4, { size: [0, 1] }],
        [7.4, 7.7, { size: 1, turn: -3 }],
      ],
    ),
    ...points,
  ])
}

/**
 * This constant stands below the function that uses it, which works because faceRace is only
 * handed to the table here and not called while the module loads. The clip has the same id and
 * shape in every photo, so two of them in one film cut alike; a shape that depends on the name
 * would need an id of its own.
 */
const photo = (name) =>
  `<rect x="-92" y="-112" width="184" height="226" rx="10" fill="#FFFFFF"/><clipPath id="photo"><rect x="-78" y="-98" width="156" height="172"/></clipPath><rect x="-78" y="-98" width="156" height="172" fill="#D3CCFF"/><g clip-path="url(#photo)">${put(crowd[name], 0, 0, 0.6)}</g>`

// ---- the table --------------------------------------------------------------------------------------------------------

/** A game's title is its page's name as the booth writes it. */
const game = (title, lines, colour, ground, description, animation) => ({
  title,
  info: {
    description,
    buttons: { multi: true, single: true, photo: false, video: false, gaming: true },
    session: { key: title.toLowerCase().replaceAll(' ', '_') },
  },
  animation,
  pictures: {
    'background.png': () => svg(WIDTH, HEIGHT, ground),
    'game_title.png': () => drawTitle(lines, colour),
  },
})

/**
 * Each title does more than label: it becomes the session key, as 'Hat Tower' turns into
 * hat_tower, and the folder that draw.mjs writes to. The ground passed here is also the lowest
 * layer of that game's animation, so the still background and the film agree.
 */
export const games = [
  game(
    'Hat Tower',
    ['HAT', 'TOWER'],
    '#D3CCFF',
    night,
    {
      en: 'The goose brings the hats, you drop them. How many can one head hold?',
      es: 'El ganso trae sombreros y tú los sueltas. ¿Cuántos aguantan en una cabeza?',
      pt: 'O ganso traz os chapéus, você solta. Quantos cabem em uma só cabeça?',
    },
    hatTower,
  ),
  game(
    'Say Cheese',
    ['SAY', 'CHEESE'],
    '#FFD37A',
    sunny,
    {
      en: 'They peek out for just a moment. Tap quickly to take their picture, but never the goose’s!',
      es: 'Solo se asoman un instante. Toca rápido para sacarles la foto, ¡pero nunca al ganso!',
      pt: 'Eles só aparecem por um instante. Toque rápido para tirar a foto, mas nunca do ganso!',
    },
    sayCheese,
  ),
  game(
    'Face Race',
    ['FACE', 'RACE'],
    '#FFC2B3',
    fields,
    {
      en: 'Find the face from the photo. Play against the clock, or against each other.',
      es: 'Encuentra la cara de la foto. Juega contra el reloj o contra alguien más.',
      pt: 'Ache o rosto da foto. Jogue contra o relógio ou contra outra pessoa.',
    },
    faceRace,
  ),
]

// A saucer picks the guests up. Film, live overlay and music share one flight: it is there from second 2 to 8.
import { builtIn } from '../../art/kit/layouts.mjs'
import { cast, person, rnd, svg } from '../../art/kit/people.mjs'
import { EVEN, SWING } from '../../lotties/make/kit.mjs'
import { again, changing, FOOT, moving, played } from '../../lotties/make/television/motion.mjs'
import { arm } from '../../lotties/make/television/props.mjs'
import { pieces, star } from '../themes/looks.mjs'
import { calm, title } from './parts.mjs'

const SUN = '#F9B233'
const LIGHTS = [SUN, '#F98370', '#7DCBA0']
/**
 * Sets the recording limit, the length of the film and, less half a second, that of the live
 * overlay. The times inside flight are fixed numbers and don't follow it.
 */
const SECONDS = 10

// ---- what there is to see -------------------------------------------------------------------------------------------

/** Its middle is at (0, 0), 424 wide. The lights run round with `step`. */
function saucer(step = 0) {
  const lamps = Array.from({ length: 7 }, (_, index) => {
    // Seven lamps from -166.5 to 166.5. The square term lifts the outer ones, from y = 34 in the
    // middle to about 13.5 at the ends, so the row bends with the rim.
    const x = (index - 3) * 55.5
    // The colours repeat after three steps, so callers pass 0, 1 or 2. A negative sum would find
    // no colour.
    return `<circle cx="${x}" cy="${34 - (x * x) / 1350}" r="12" fill="${LIGHTS[(index + step) % 3]}"/>`
  })
  return `<path d="M-95,-30C-92,-142 92,-142 95,-30Z" fill="#BCE3EC"/><ellipse cx="-27" cy="-58" rx="19" ry="25" transform="rotate(24 -27 -58)" fill="#EAF6F9"/><ellipse cy="22" rx="212" ry="42" fill="#8C7AD2"/><ellipse cy="4" rx="212" ry="42" fill="#BEB0FB"/>${lamps.join('')}`
}

/**
 * The face is spread last, so whatever it holds replaces the defaults before it.
 */
const guest = (face) => person({ skin: 'light', hair: ['curls', '#F05941', '#F98370'], body: ['tee', SUN], ...face })
const FRIGHT = { mouth: 'oh', eyes: 'wide' }
const RELIEF = { mouth: 'laugh', eyes: 'happy' }
const abducted = guest(FRIGHT)

function stars(width, height, count, seed) {
  const random = rnd(seed)
  const one = () =>
    `<circle cx="${(random() * width).toFixed(0)}" cy="${(random() * height).toFixed(0)}" r="${(1 + random() * 2.4).toFixed(1)}" fill="#D8D4FF"/>`
  return Array.from({ length: count }, one).join('')
}

const hills =
  '<path d="M0,706C120,670 220,664 300,676C400,664 480,676 560,700V760H0Z" fill="#35286B"/><path d="M0,752C180,728 380,728 560,752V760H0Z" fill="#46378A"/>'
/**
 * The hills come last and cover the lowest stars, which may lie as far down as 700.
 */
const night = `<rect width="560" height="760" fill="#1E1642"/>${stars(560, 700, 70, 3)}${hills}`
/**
 * Drawn around the saucer's own middle, so both can be put at the same point. Where the two layers
 * overlap, they add up to an opacity of about 0.51.
 */
const beam =
  '<path d="M-135,40L-250,640H250L135,40Z" fill="#A9F0C8" opacity=".24"/><path d="M-90,40L-142,640H142L90,40Z" fill="#A9F0C8" opacity=".36"/>'

// ---- the animation of the detail screen -----------------------------------------------------------------------------

function animation() {
  // In each call of again below, the second and third numbers multiply to these six seconds. A new
  // length means changing those too, or the loop no longer closes.
  const seconds = 6
  // Twelve changes half a second apart fill the six seconds. Twelve is a multiple of three, so the
  // last colours lead straight into the first.
  const lamps = Array.from({ length: 12 }, (_, step) => [step / 2, saucer(step % 3)])
  // A side of -1 or 1 mirrors both the place and the swing. Guest has to match the name of that
  // layer in the list below.
  const waving = (side) =>
    moving(
      `Arm ${side}`,
      arm('light', SUN),
      { x: side * 122, y: -20, turn: side * 6 },
      again(0, 0.75, 8, { turn: side * 17 }, { turn: side * 6 }, SWING),
      { pivot: [0, 250], on: 'Guest' },
    )
  // The list runs from back to front: the night is opaque and would hide whatever came before it.
  // The arms, the guest and the saucer end in the pose they start from, so the repeat shows no
  // jump.
  return played({ name: 'Alien Abduction', width: 560, height: 760 }, seconds, [
    moving('Night', night),
    moving('Stars', stars(560, 640, 40, 8), {}, again(0, 3, 2, { opacity: 0.2 }, { opacity: 1 }, SWING)),
    moving('Beam', beam, { x: 280, y: 130 }, again(0, 1.5, 4, { opacity: 0.7 }, { opacity: 1 }, SWING)),
    waving(-1),
    waving(1),
    moving(
      'Guest',
      abducted,
      { x: 280, y: 480, size: 1.12, turn: -3 },
      [...again(0, 6, 1, { y: 425 }, { y: 480 }, SWING), ...again(0, 3, 2, { turn: 3 }, { turn: -3 }, SWING)],
      FOOT,
    ),
    moving('Saucer', changing(...lamps), { x: 280, y: 130, turn: -2 }, [
      ...again(0, 3, 2, { y: 142 }, { y: 130 }, SWING),
      ...again(0, 6, 1, { turn: 2 }, { turn: -2 }, SWING),
    ]),
  ])
}

// ---- the flight over the guests -------------------------------------------------------------------------------------

const part = (time, from, until) => Math.min(Math.max((time - from) / (until - from), 0), 1)

/** Where the saucer is on 1080 x 1920. It comes out of the distance in the middle: a live picture may be mirrored. */
function flight(time) {
  // Fast at first, then slowing: halfway through the two seconds it is already at 0.875.
  const near = 1 - (1 - part(time, 0, 2)) ** 3
  // The reverse for leaving: slow at first, so at 8.6 it is only 0.125, and 1 from 9.2 on.
  const gone = part(time, 8, 9.2) ** 3
  // Exactly 1 from second 2 to 8, and 0 at the start and after 9.2. Height and size both follow
  // it.
  const calmly = near * (1 - gone)
  // The sway narrows from 248 to 28 as the saucer arrives and dies out as it leaves. At second 5
  // that makes x 540, y about 338 and size 1.87. The beam opens after the arrival and is shut by
  // 7.8, before the saucer starts to go at 8.
  return {
    x: 540 + Math.sin(time * Math.PI) * (28 + 220 * (1 - near)) * (1 - gone),
    y: 130 + 200 * calmly + 18 * Math.sin(time * 2.6),
    size: 0.02 + 1.85 * calmly,
    turn: Math.sin(time * 1.9) * 5,
    /** How far its beam is open. */
    beam: part(time, 2.2, 2.8) * (1 - part(time, 7.3, 7.8)),
  }
}

/**
 * One picture of the film. Black lets the guests through, and nothing else does: its beam is of thin rays and of what
 * they draw upwards, beside the faces.
 */
function overGuests(time) {
  const { x, y, size, turn, beam: open } = flight(time)
  // The floor lies below the picture's 1920, so the lower ends of the rays stay out of sight.
  const [top, floor] = [y + 70, 1960]
  // Turns a place in the beam into a point: across runs from -1 to 1, down from 0 at the saucer to
  // 1 at the floor. Half the width grows from 250 to 540, so a fully open beam under x = 540
  // reaches 1080, the picture's edge.
  const at = (across, down) =>
    `${(x + across * (250 + 290 * down) * open).toFixed(1)},${(top + (floor - top) * down).toFixed(1)}`
  // Starts from the same seed for every picture. That gives a speck the same lane, pace, phase and
  // size each time, and leaves time as what moves it. Another random call in between would shift
  // all that follow.
  const random = rnd(4)
  // No ray lies nearer the middle than 0.72, which leaves the faces clear. The remainder of 7 is 0
  // for the first and last ray, so the outer two are 6 wider.
  const rays = [-1, -0.93, -0.84, -0.72, 0.72, 0.84, 0.93, 1].map(
    (across, index) =>
      `<path d="M${at(across, 0)}L${at(across, 1)}" stroke="#A9F0C8" stroke-width="${(9 + 3 * Math.sin(time * 9 + index * 2) + (index % 7 ? 0 : 6)).toFixed(1)}"/>`,
  )
  const drawn = Array.from({ length: 34 }, (_, index) => {
    const across = (index % 2 ? 1 : -1) * (0.66 + random() * 0.3)
    // The remainder runs from 0 to 1 and begins again, so a speck climbs from the floor to the
    // saucer and then starts over. With pace 0.25 and phase 0.5, at second 4 it is halfway up. One
    // climb takes two to four seconds.
    const down = 1 - ((time * (0.25 + random() * 0.25) + random()) % 1)
    const [px, py] = at(across, down).split(',')
    return `<circle cx="${px}" cy="${py}" r="${(5 + random() * 8).toFixed(1)}" fill="${index % 3 ? '#EAFBF1' : SUN}"/>`
  })
  // Swells and fades between 9.1 and 9.7, largest at 9.4, where the saucer has just shrunk away.
  // Outside that time the scale is 0 and the star can't be seen.
  const twinkle = Math.sin(part(time, 9.1, 9.7) * Math.PI)
  // The test for an open beam is needed: at 0 every ray and speck would fall onto one upright line
  // under the saucer. The lamps change four times a second, as they do in the live overlay.
  return svg(
    1080,
    1920,
    `${open > 0 ? rays.join('') + drawn.join('') : ''}<g transform="translate(${x.toFixed(1)},${y.toFixed(1)}) rotate(${turn.toFixed(1)}) scale(${size.toFixed(3)})">${saucer(Math.floor(time * 4) % 3)}</g><g transform="translate(540,130) rotate(${time * 60}) scale(${(twinkle * 2.4).toFixed(2)})">${star('#FFFFFF', 4, 0.2)}</g>`,
    '#000000',
  )
}

/** The same flight on the live picture, which shows its overlay half a second after the clip has begun. */
function sessionOverlay() {
  // Second 0 of the overlay is second 0.5 of the flight. Times taken from the flight are therefore
  // reduced by this, and times passed to it are raised.
  const LATE = 0.5
  const end = SECONDS - LATE
  const first = flight(LATE)
  // The length is 47.5 and Array.from drops the fraction, so there are 47 moves of 0.2 seconds,
  // the last ending at 9.4. Each heads for the pose at its own end: the first goes from flight
  // second 0.5 to 0.7.
  const moves = Array.from({ length: end * 5 }, (_, index) => {
    const { x, y, size, turn } = flight(LATE + (index + 1) / 5)
    const rounded = { x: Math.round(x), y: Math.round(y), size: Number(size.toFixed(2)), turn: Number(turn.toFixed(1)) }
    return [index / 5, (index + 1) / 5, rounded, EVEN]
  })
  const { x, y, size, turn } = first
  // The beam opens from overlay second 1.7 and closes from 6.8. It hangs at 540,330, the saucer's
  // resting place without sway or bob, and doesn't follow it. The 38 lamp changes, a quarter of a
  // second each, fill the 9.5 seconds.
  return played({ name: 'Saucer', width: 1080, height: 1920 }, end, [
    moving('Beam', beam, { x: 540, y: 330, size: [0, 2.6], opacity: 0 }, [
      [2.2 - LATE, 2.8 - LATE, { size: [2, 2.6], opacity: 1 }],
      [7.3 - LATE, 7.8 - LATE, { size: [0, 2.6], opacity: 0 }],
    ]),
    moving(
      'Saucer',
      changing(...Array.from({ length: 38 }, (_, step) => [step / 4, saucer(step % 3)])),
      { x, y, size, turn },
      [...moves, [end - 0.3, end - 0.1, { opacity: 0 }]],
    ),
  ])
}

// ---- the experience -------------------------------------------------------------------------------------------------

const look = {
  ground: '#1E1642',
  arch: '#46378A',
  room: '#BEB0FB',
  ink: '#A9F0C8',
  tile: '#BEB0FB',
  icon: '#1E1642',
  font: 'party',
  around: pieces(star('#F9B233'), star('#D8D4FF', 4, 0.3), `<g transform="scale(.3)">${saucer()}</g>`),
  guests: [abducted, cast.noah(FRIGHT)],
  /** On the thank-you screen they are back on earth. */
  leaving: [guest(RELIEF), cast.noah(RELIEF)],
}

/**
 * Pictures, film and animations are handed over as functions, so they are drawn when called, while
 * the look is built on loading. The film's draw function takes the time in seconds and keeps
 * nothing between pictures.
 */
export default {
  title: 'Alien Abduction',
  look,
  info: {
    description: {
      en: 'A flying saucer has chosen you. Wave, scream or dance: you have ten seconds before it takes you home.',
      es: 'Un platillo volador te ha elegido. Saluda, grita o baila: tienes diez segundos antes de que te lleve a casa.',
      pt: 'Um disco voador escolheu você. Acene, grite ou dance: você tem dez segundos antes que ele leve você para casa.',
    },
    buttons: { multi: true, single: true, photo: false, video: true, gaming: false },
    session: {
      key: 'alien_abduction',
      type: 'video',
      template: builtIn.VideoTemplate_1,
      maxRecordingTime: SECONDS,
      animatedOverlay: true,
      backgroundMusic: true,
      mixSessionSoundWithMusic: true,
      stopBgMusicInSession: true,
      showSessionOverlayAnimated: true,
      overlayOnSessionStart: true,
      sharing: {
        iconContainerColor: '#BEB0FB',
        iconColor: '#1E1642',
        headerIcons: '#1E1642',
        headerContainerColor: ['#BEB0FB', '#A9F0C8'],
        headerTextColor: '#1E1642',
        textColor: '#FFFFFF',
      },
    },
  },
  animation,
  sessionOverlay,
  pictures: {
    'background.png': () => svg(560, 760, `${night}<g transform="translate(280,130)">${beam}${saucer()}</g>`),
    'game_title.png': () => title(['ALIEN', 'ABDUCTION'], '#A9F0C8'),
    'preview.png': () =>
      svg(
        400,
        400,
        `${night}<g transform="translate(200,64) scale(.86)">${beam}</g><g transform="translate(200,250) scale(.82)">${[-1, 1].map((side) => `<g transform="translate(${side * 165},-20) rotate(${side * 16})">${arm('light', SUN)}</g>`).join('')}${abducted}</g><g transform="translate(200,64) scale(.86)">${saucer()}</g>`,
      ),
    'theme/Sharing/bg.png': () => calm(look, '<path d="M-540,-90C-300,-170 100,-160 540,-80V0H-540Z" fill="#2A2058"/>'),
  },
  films: { 'animated_overlay.mp4': { draw: overGuests, width: 1080, height: 1920, seconds: SECONDS, quality: 26 } },
}

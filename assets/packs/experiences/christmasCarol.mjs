// Guests sing a carol in falling snow, and the song plays along.
import { readFileSync } from 'node:fs'
import { builtIn } from '../../art/kit/layouts.mjs'
import { cast, person, rnd, svg } from '../../art/kit/people.mjs'
import { EVEN, SWING } from '../../lotties/make/kit.mjs'
import { again, changing, FOOT, moving, played } from '../../lotties/make/television/motion.mjs'
import { flake, pieces, star } from '../themes/looks.mjs'
import { calm, title } from './parts.mjs'

const RED = '#E8523C'
const WOOL = '#FFF6EC'

/**
 * The woollen brim is drawn after the red cloth and hides its lower edge.
 */
const hat = `<path d="M-80,-62C-92,-170 -6,-204 62,-172C112,-150 132,-96 124,-44L92,-46L72,-76Q0,-104 -80,-70Z" fill="${RED}"/><path d="M-78,-72Q0,-104 78,-72" fill="none" stroke="${WOOL}" stroke-width="40" stroke-linecap="round"/><circle cx="110" cy="-34" r="25" fill="${WOOL}"/>`
/**
 * The hanging end and its stripes come first, so the loop round the neck covers where they begin.
 */
const scarf = (colour) =>
  `<path d="M28,128L84,120L98,286L44,292Z" fill="${colour}"/><path d="M47,262L95,256M44,238L93,232" stroke="${WOOL}" stroke-width="8"/><path d="M-62,98Q0,140 62,98L74,138Q0,192 -74,138Z" fill="${colour}"/>`

/**
 * The hat follows the scarf in front and so lies over it. A face with a front of its own replaces
 * both, which is why the second guest of the look brings a scarf and a hat again.
 */
const singer = (face) =>
  person({
    skin: 'olive',
    hair: ['bob', '#3A2320', '#7B5347'],
    body: ['turtle', '#F4F0FF'],
    front: scarf(RED) + hat,
    ...face,
  })
const SINGING = { mouth: 'oh', eyes: 'happy' }

const fir = (x, y, size, colour) =>
  `<path transform="translate(${x},${y}) scale(${size})" d="M0,-300L70,-190H40L100,-90H56L130,20H-130L-56,-90H-100L-40,-190H-70Z" fill="${colour}"/>`
/**
 * Two rows, the farther one first. Odd and even trees stand at different heights: 610 and 570
 * behind, 690 and 710 before.
 */
const forest =
  [70, 200, 360, 500].map((x, at) => fir(x, 610 - (at % 2) * 40, 0.85, '#1B5647')).join('') +
  [10, 130, 430, 550].map((x, at) => fir(x, 690 + (at % 2) * 20, 0.95, '#23705A')).join('')
const hills = '<path d="M0,690C120,640 220,640 320,676C420,700 500,690 560,660V760H0Z" fill="#E6F0F4"/>'
/**
 * The snowy hills are drawn last, to cover the feet of the front row.
 */
const night = `<rect width="560" height="760" fill="#123F35"/><circle cx="280" cy="330" r="210" fill="#F4DFA5"/><path d="M0,535C180,500 380,500 560,535V760H0Z" fill="#184C3F"/>${forest}${hills}`

/**
 * Each flake is drawn twice, the second time one picture height further up. When the layer has
 * fallen by 760, the copies stand where the flakes began: one at 100 has its copy at -660, which
 * arrives at 100. The loop then has no jump.
 */
function snow(count, seed, radius) {
  const random = rnd(seed)
  return Array.from({ length: count }, () => {
    // These become text here. The subtraction below turns y back into a number, but an addition
    // would join the digits instead. A radius of 5 gives flakes from 3 to 7.
    const [x, y, r] = [random() * 560, random() * 760, radius * (0.6 + random() * 0.8)].map((part) => part.toFixed(1))
    return `<circle cx="${x}" cy="${y}" r="${r}" fill="#FFFFFF"/><circle cx="${x}" cy="${y - 760}" r="${r}" fill="#FFFFFF"/>`
  }).join('')
}

const note = (colour) =>
  `<ellipse cx="-16" cy="30" rx="17" ry="13" fill="${colour}"/><path d="M-2,30V-40L34,-52V18" fill="none" stroke="${colour}" stroke-width="8"/><ellipse cx="20" cy="18" rx="17" ry="13" fill="${colour}"/>`

/** Eight seconds: the melody's mouth opens on every syllable. */
function animation() {
  const seconds = 8
  const [open, closed] = [singer(SINGING), singer({ mouth: 'smile', eyes: 'happy' })]
  // Fifteen beats of 0.535 seconds come to 8.025, just enough to fill the clip. Even beats open
  // the mouth.
  const mouths = Array.from({ length: 15 }, (_, beat) => [beat * 0.535, beat % 2 ? closed : open])
  // The distance has to be the 760 by which snow sets its copies apart, and the move has to last
  // the whole clip. Both layers of snow share it.
  const falling = [[0, seconds, { y: 760 }, EVEN]]
  // A note fades in over 0.4 seconds, climbs for 2.4 and fades out during the last 0.6. It drifts
  // away from the middle: from 80 to 50, or from 480 to 510. The last begins at 5.4 and is gone by
  // 7.8. One that began after 5.6 would outlast the clip.
  const rising = (index, x, begin) =>
    moving(`Note ${index}`, note(index % 2 ? '#F9B233' : '#FFFFFF'), { x, y: 420, size: 0.6, opacity: 0 }, [
      [begin, begin + 0.4, { opacity: 1 }],
      [begin, begin + 2.4, { y: 170, x: x + (x < 280 ? -30 : 30), size: 1 }, SWING],
      [begin + 1.8, begin + 2.4, { opacity: 0 }],
    ])
  // Snow lies both behind and before the singer, with fewer but larger flakes in front.
  return played({ name: 'A Christmas Carol', width: 560, height: 760 }, seconds, [
    moving('Night', night),
    moving('Snow behind', snow(40, 5, 4), {}, falling),
    moving(
      'Singer',
      changing(...mouths),
      { x: 280, y: 430, size: 1.35, turn: -2 },
      again(0, 2, 4, { turn: 2 }, { turn: -2 }, SWING),
      FOOT,
    ),
    ...[
      [80, 0.2],
      [480, 1.4],
      [90, 2.9],
      [470, 4.1],
      [75, 5.4],
    ].map(([x, begin], index) => rising(index, x, begin)),
    moving('Snow', snow(26, 9, 7), {}, falling),
  ])
}

/** Around the guests in their film: a string of lights above, snow below, flakes at the sides. */
function frame() {
  // The lights and the sides follow the template's size. The trees, the drift and the heights of
  // the flakes are fixed numbers, with the drift ending at 1072 by 1920, so another size needs
  // those changed too.
  const { width, height } = builtIn.VideoTemplate_1
  // Thirteen lamps make twelve gaps, which puts the first and last right on the edges.
  const lamps = Array.from({ length: 13 }, (_, index) => {
    const x = (width * index) / 12
    // Two arcs of six gaps: lamps 0, 6 and 12 hang at 40, lamps 3 and 9 at 100. The cord's control
    // points at 160 bring it down to 100 as well, and between these the lamps stay within about 4
    // of it.
    const y = 40 + 60 * Math.sin(((index % 6) * Math.PI) / 6)
    const colour = [RED, '#F9B233', '#54B385', '#FFFFFF'][index % 4]
    return `<g transform="translate(${x.toFixed(0)},${y.toFixed(0)})"><rect x="-9" y="-4" width="18" height="18" rx="4" fill="#123F35"/><path d="M0,12C26,22 22,62 0,72C-22,62 -26,22 0,12Z" fill="${colour}"/></g>`
  })
  const cord = `M0,40Q${width / 4},160 ${width / 2},40Q${(width * 3) / 4},160 ${width},40`
  const random = rnd(12)
  const flakes = Array.from({ length: 26 }, (_, index) => {
    // Squaring crowds the flakes towards the edges: 0.5 gives 47.5 instead of 95. None comes
    // further in than 190, so the middle stays free for the guests.
    const inward = random() ** 2 * 190
    const [x, y] = [index % 2 ? inward : width - inward, 200 + random() * 1500]
    return `<g transform="translate(${x.toFixed(0)},${y.toFixed(0)}) rotate(${(random() * 60).toFixed(0)}) scale(${(0.6 + random() * 0.9).toFixed(2)})">${flake('#FFFFFF')}</g>`
  })
  const wood = `${fir(70, 1880, 0.9, '#1B5647')}${fir(190, 1900, 0.6, '#23705A')}${fir(1000, 1880, 1, '#1B5647')}${fir(865, 1900, 0.55, '#23705A')}`
  const drift = '<path d="M0,1800C220,1740 420,1850 620,1830C800,1810 940,1760 1072,1800V1920H0Z" fill="#FFFFFF"/>'
  const string = `<path d="${cord}" fill="none" stroke="#123F35" stroke-width="6"/>`
  // The drift comes after the trees to bury their feet, and the lamps after the cord to cover it
  // where they hang.
  return svg(width, height, flakes.join('') + wood + drift + string + lamps.join(''))
}

const look = {
  ground: '#123F35',
  arch: '#23705A',
  room: '#FFE9C9',
  ink: '#FFFFFF',
  tile: '#FFFFFF',
  icon: '#B9402F',
  font: 'party',
  around: pieces(flake('#FFFFFF'), star('#F9B233'), flake('#BFE0D3')),
  guests: [singer(SINGING), cast.opa({ mouth: 'oh', eyes: 'happy', front: scarf('#54B385') + hat })],
}

/**
 * The lyrics are read as soon as this module is loaded, so a missing file makes the import itself
 * fail. Their path is taken from the module's own place, not from the folder the program runs in.
 * In the preview, the shift by -80,-140 cuts a 400 square out of the larger night.
 */
export default {
  title: 'A Christmas Carol',
  look,
  info: {
    description: {
      en: 'Gather round and sing! The words come along with the music, and the snow is on us.',
      es: '¡Júntense y canten! La letra acompaña la música, y la nieve la ponemos nosotros.',
      pt: 'Juntem-se e cantem! A letra acompanha a música, e a neve é por nossa conta.',
    },
    buttons: { multi: true, single: true, photo: false, video: true, gaming: false },
    session: {
      key: 'a_christmas_carol',
      type: 'video',
      template: builtIn.VideoTemplate_1,
      maxRecordingTime: 42,
      karaoke: { lyrics: readFileSync(new URL('../music/experiences/A Christmas Carol.lrc', import.meta.url), 'utf8') },
      backgroundMusic: true,
      mixSessionSoundWithMusic: true,
      stopBgMusicInSession: true,
      stillOverlay: true,
      sharing: {
        iconContainerColor: '#FFFFFF',
        iconColor: '#B9402F',
        headerIcons: '#FFFFFF',
        headerContainerColor: '#B9402F',
        headerTextColor: '#FFFFFF',
        textColor: '#FFFFFF',
      },
    },
  },
  animation,
  pictures: {
    'background.png': () => svg(560, 760, night),
    'game_title.png': () => title(['A CHRISTMAS', 'CAROL'], '#FFFFFF'),
    'preview.png': () =>
      svg(
        400,
        400,
        `<g transform="translate(-80,-140)">${night}${snow(40, 5, 5)}</g><g transform="translate(200,206) scale(1.2)">${singer(SINGING)}</g>`,
      ),
    'still_overlay.png': frame,
    'theme/Sharing/bg.png': () =>
      calm(
        look,
        `${fir(-420, 0, 1.2, '#184C3F')}${fir(440, 10, 1.4, '#184C3F')}<path d="M-540,-60C-300,-130 -100,-120 100,-76C260,-50 420,-60 540,-90V0H-540Z" fill="#1B5647"/>`,
      ),
  },
}

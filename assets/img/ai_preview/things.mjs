// What the samples of the AI settings show beside people. The middle of each is 0,0.
import { flower } from '../../ai/scenes.mjs'
import { disc, line, shape, times } from '../../packs/backgrounds/shapes.mjs'

const INK = '#2B2233'
/**
 * Mirrors around x = 0, so the art should be the left or right half of a pair. The mirrored copy
 * lies on top where the two meet.
 */
const both = (art) => `${art}<g transform="scale(-1,1)">${art}</g>`

/**
 * Painted from back to front: body, collar and tag, head, patch, ears, muzzle, mouth, nose, eyes.
 * The eyes are mapped and not mirrored, so that both glints sit on the same side, as from one
 * light.
 */
export const dog =
  shape('M-78,60C-120,110 -140,200 -150,420H150C140,200 120,110 78,60Z', '#F7E3C8') +
  shape('M-46,100C-60,180 -50,260 0,300C50,260 60,180 46,100Z', '#fff') +
  shape('M-84,70Q0,130 84,70L92,102Q0,166 -92,102Z', '#F05941') +
  disc(0, 142, 20, '#F9B233') +
  shape('M-82,-50C-90,-130 90,-130 82,-50C96,20 70,96 0,98C-70,96 -96,20 -82,-50Z', '#F7E3C8') +
  shape('M12,-109C60,-108 84,-90 82,-50C88,-10 84,10 76,30C40,36 8,10 12,-40Z', '#C2845A') +
  both(shape('M-62,-96C-110,-120 -150,-60 -138,30C-132,70 -98,70 -88,30C-82,0 -84,-40 -62,-96Z', '#A9683F')) +
  shape('M-52,34C-52,-6 -24,-14 0,-14C24,-14 52,-6 52,34C52,72 28,88 0,88C-28,88 -52,72 -52,34Z', '#fff') +
  shape('M-20,46Q0,54 20,46L18,84Q0,106 -18,84Z', '#EE7C86') +
  line('M0,16V36M-30,34Q-16,52 0,36Q16,52 30,34', INK, 6) +
  shape('M-22,-2C-22,-18 22,-18 22,-2C22,12 8,20 0,20C-8,20 -22,12 -22,-2Z', INK) +
  [-38, 38].map((x) => disc(x, -40, 11, INK) + disc(x + 4, -45, 4, '#fff')).join('')

/**
 * Middles in the coordinates of the head, mirrored around x = 0 and kept within the cloth of the
 * scarf.
 */
const dots = [
  [-46, -64],
  [-16, -80],
  [16, -80],
  [46, -64],
  [-30, -100],
  [0, -108],
  [30, -100],
]

/** For a head. */
export const headscarf =
  shape('M76,-34C112,-20 130,20 124,74C108,60 98,58 84,64C92,30 86,0 68,-20Z', '#C7402B') +
  shape('M-92,-10C-104,-152 104,-152 92,-10C54,-62 -54,-62 -92,-10Z', '#F05941') +
  dots.map(([x, y]) => disc(x, y, 6, '#fff')).join('') +
  disc(80, -22, 15, '#F05941')

/**
 * The eye holes belong to the same path as the cloth, and the even-odd rule leaves them open. They
 * are 40 wide and 34 high around (-30,-6) and (30,-6).
 */
export const mask =
  '<path fill="#F05941" fill-rule="evenodd" d="M-76,-30C-40,-44 -14,-34 0,-26C14,-34 40,-44 76,-30C84,2 62,26 34,24C16,22 8,10 0,10C-8,10 -16,22 -34,24C-62,26 -84,2 -76,-30Z' +
  'M-50,-6a20,17 0 1 0 40,0a20,17 0 1 0 -40,0ZM10,-6a20,17 0 1 0 40,0a20,17 0 1 0 -40,0Z"/>'

/**
 * Each is x, y and size. The place in the list decides the colour, so inserting one swaps the
 * colours of those after it.
 */
const blossoms = [
  [-128, -150, 34],
  [104, -196, 26],
  [118, -60, 36],
  [-76, -14, 28],
  [-138, 108, 36],
  [66, 74, 28],
  [138, 190, 34],
  [-54, 224, 32],
  [-250, -110, 28],
  [256, -120, 30],
]
/**
 * Serves as both shape and clip, which keeps the flowers within the cloth when the cut changes.
 */
const front =
  'M-94,-288C-130,-270 -176,-254 -200,-226L-186,292Q0,316 186,292L200,-226C176,-254 130,-270 94,-288L0,-150Z'
const sleeve = 'M-150,-262C-220,-236 -262,-150 -330,-34L-206,34L-186,-20Z'

/**
 * The sleeves come before the front, which covers where they join. Flowers are clipped to all
 * three pieces together, and seams, collar and buttons follow so that no blossom hides them.
 */
export const shirt =
  `<clipPath id="cloth"><path d="${front}"/><path d="${sleeve}"/><path d="${sleeve}" transform="scale(-1,1)"/></clipPath>` +
  shape('M-94,-284Q0,-324 94,-284L0,-140Z', '#1D7F82') +
  both(shape(sleeve, '#279190')) +
  shape(front, '#2E9E9A') +
  `<g clip-path="url(#cloth)">${blossoms.map(([x, y, size], index) => flower(x, y, size, index % 2 ? '#FFF3DC' : '#F98370')).join('')}</g>` +
  both(line('M-199,-218L-194,-26', '#1D7F82', 6)) +
  line('M0,-150V297', '#1D7F82', 6) +
  both(shape('M-95,-287L-124,-234L-66,-170L0,-146Z', '#37B3AE')) +
  times(5, (index) => disc(0, -96 + index * 84, 10, '#FFF3DC'))

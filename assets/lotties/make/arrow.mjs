// Two blinking arrows and a camera, for the top edge of the screen: the guests' eyes go to the lens.
import { keyed, picture } from './kit.mjs'
import { embedded } from './pictures.mjs'

const PINK = '#FF7DAA'
const INK = '#2B2233'

/**
 * Layers refer to these by id, and their anchors are points in these drawings. Under the pink line
 * of 30 the white one of 44 leaves a rim of 7 on either side.
 */
const PICTURES = [
  {
    id: 'image_0',
    width: 219,
    height: 119,
    format: 'webp',
    art: `<g fill="none" stroke-linecap="round" stroke-linejoin="round"><path d="M24,92 L109.5,27 L195,92" stroke="#fff" stroke-width="44"/><path d="M24,92 L109.5,27 L195,92" stroke="${PINK}" stroke-width="30"/></g>`,
  },
  {
    id: 'image_1',
    width: 57,
    height: 44,
    format: 'webp',
    art: `<g transform="translate(28.2,21.7)"><circle r="21" fill="${INK}"/><circle r="13" fill="#7752FE"/><circle cx="-5" cy="-5" r="4" fill="#fff"/></g>`,
  },
  {
    id: 'image_2',
    width: 146,
    height: 114,
    format: 'webp',
    art: `<path d="M44,26 L54,8 H92 L102,26Z" fill="#fff" stroke="#fff" stroke-width="10" stroke-linejoin="round"/><rect x="4" y="22" width="138" height="88" rx="20" fill="#fff"/><circle cx="72.5" cy="64.4" r="31" fill="#D8D4FF"/><circle cx="120" cy="42" r="7" fill="${PINK}"/>`,
  },
]

/**
 * Both handles lie on the diagonal, which makes the change even.
 */
const LINEAR = [0.167, 0.167, 0.833, 0.833]

/** Repeats its cycle in players that know how. */
const repeated = (property) => ({ ...property, x: 'loopOut()' })
/**
 * Fades out in 30 frames and returns in 15, a cycle of one and a half seconds. Players that ignore
 * the expression blink once and then stay at 100.
 */
const blink = (begin) =>
  repeated(
    keyed(
      [
        [begin, 100],
        [begin + 30, 0],
        [begin + 45, 100],
      ],
      LINEAR,
    ),
  )

/**
 * Start and end shift together with begin. The parent is added just when given, so other layers
 * carry no such field.
 */
function layer(ind, name, refId, { begin = 0, position, anchor, scale, opacity = 100, parent }) {
  const { ao, bm, ddd, ...fields } = picture(refId, {
    name,
    ind,
    ...(parent && { parent }),
    ip: begin,
    op: begin + 181,
    st: begin,
    position: [...position, 0],
    anchor: [...anchor, 0],
    scale,
    opacity,
  })
  return fields
}

export async function experienceArrow() {
  const arrow = { anchor: [109.423, 59.412], scale: { a: 0, k: [75, 75, 100], x: 'transform.scale' } }
  // Ends at the size it began with, so the loop has no jump; three rounds of 60 frames fill the
  // animation.
  const swing = keyed(
    [
      [0, [90, 90, 100]],
      [30, [100, 100, 100]],
      [60, [90, 90, 100]],
    ],
    [0.333, 0, 0.667, 1],
  )
  // Earlier layers lie in front, so the lens comes before the camera. Being its child, the lens is
  // placed in the camera picture's own units, on the circle at 72.5,64.4, and swells with it. The
  // lower arrow starts at frame 0 and the upper one 15 frames later, so the blinking runs upwards.
  return {
    v: '4.8.0',
    fr: 30,
    ip: 0,
    op: 181,
    w: 1080,
    h: 1920,
    nm: 'UI Interface_Camera is here 03',
    assets: await embedded(PICTURES),
    layers: [
      layer(2, 'pink arrow 2', 'image_0', { ...arrow, begin: 15, position: [540, 138.157], opacity: blink(15) }),
      layer(3, 'pink arrow', 'image_0', { ...arrow, position: [540, 187.157], opacity: blink(0) }),
      layer(4, 'camera objetive', 'image_1', {
        parent: 5,
        position: [72.545, 64.418],
        anchor: [28.206, 21.732],
        scale: [100, 100, 100],
      }),
      layer(5, 'camera', 'image_2', { position: [540, 307.943], anchor: [72.75, 56.542], scale: repeated(swing) }),
    ],
    markers: [],
  }
}

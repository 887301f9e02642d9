// Places and costumes with a window for guests' faces, like the boards at a fair through which people put their heads.
import { rnd } from '../art/kit/people.mjs'
import { party } from '../packs/backgrounds/party.mjs'
import { places } from '../packs/backgrounds/places.mjs'
import {
  box,
  disc,
  H,
  hills,
  line,
  place,
  polygon,
  rings,
  shape,
  star,
  times,
  W,
} from '../packs/backgrounds/shapes.mjs'

const INK = '#2B2233'
/**
 * `more` takes further attributes, such as the rotation that the elf's leaves need.
 */
const ellipse = (x, y, rx, ry, fill, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`

// Costumes are drawn around the window, whose middle is 0,0.

/** Pieces along the window's edge, `out` times as far from its middle. Degrees run clockwise from the right. */
const along = ({ rx, ry }, count, from, to, out, draw) =>
  times(count, (index) => {
    // Both ends are included, so 11 pieces from 20 to 160 stand 14 degrees apart. A single piece
    // would divide by zero, and a full circle must end short of 360 or its last piece covers the
    // first.
    const angle = ((from + ((to - from) * index) / (count - 1)) * Math.PI) / 180
    // SVG's y grows downwards, so 90 is the window's lowest point and 270 its highest. `out`
    // multiplies both radii: the gap to the edge grows with the window.
    const [x, y] = [Math.cos(angle) * rx * out, Math.sin(angle) * ry * out]
    // The plus signs turn toFixed's strings back into numbers, because callers calculate and
    // compare with them. The last argument is the angle in degrees again, for turning a piece
    // outwards.
    return draw(+x.toFixed(1), +y.toFixed(1), index, (angle * 180) / Math.PI)
  })

/**
 * A stroke lies half on each side of its path, so the path is moved out by half the width and the
 * band begins at the edge: a width of 52 covers rx to rx + 52. Of several rings on the same edge
 * the widest must come first, or it hides the narrower ones.
 */
const ring = ({ rx, ry }, width, colour, inner = 0) =>
  `<ellipse rx="${rx + inner + width / 2}" ry="${ry + inner + width / 2}" fill="none" stroke="${colour}" stroke-width="${width}"/>`

/** Shoulders up to the picture's lower edge. */
const torso = ({ rx, ry }, colour) => {
  // Neck to shoulder on one side. Only the left is taken from here, as the path climbs the right
  // side in the opposite direction.
  const half = (side) =>
    `C${side * rx * 1.15},${ry * 0.98} ${side * rx * 1.66},${ry * 1.02} ${side * rx * 1.74},${ry * 1.5}`
  // The curve that closes the right side has the numbers of `half` in reverse order; change both
  // together, or the shoulders become uneven. The sides run down to 900, and the picture's edge
  // cuts them off.
  return shape(
    `M0,${ry * 0.7}L${-rx * 0.5},${ry * 0.8}${half(-1)}L${-rx * 1.86},900H${rx * 1.86}L${rx * 1.74},${ry * 1.5}` +
      `C${rx * 1.66},${ry * 1.02} ${rx * 1.15},${ry * 0.98} ${rx * 0.5},${ry * 0.8}Z`,
    colour,
  )
}
/**
 * Takes the whole window `w`, since torso, shirt and lapels are all measured in its radii.
 */
const jacket = (w, colour, lapels, shirt) => {
  // One lapel, its points given as multiples of the radii and mirrored by `side`. Both lapels end
  // in the same point, 2.4 radii below the window's middle.
  const half = (side) =>
    polygon(
      [
        [0.62, 0.74],
        [1, 1.3],
        [0.66, 1.36],
        [0, 2.4],
        [0.2, 1],
      ].map(([x, y]) => [side * x * w.rx, y * w.ry]),
      lapels,
    )
  // The shirt's wedge ends at that same point, so the lapels close over its tip.
  const front = `M${-w.rx * 0.4},${w.ry * 0.8}H${w.rx * 0.4}L0,${w.ry * 2.4}Z`
  // The order is that of the layers: the lapels must come last to cover the shirt's slanting
  // edges.
  return torso(w, colour) + shape(front, shirt) + half(-1) + half(1)
}

/** Hair that falls on the shoulders. */
const mane = ({ rx, ry }, colour, thick, length) => {
  // `thick` is in units of the drawing, while `length` is a multiple of ry counted from the
  // window's middle: 1.5 lets hair end half a radius below the window.
  const [w, h, end] = [rx + thick, ry + thick, ry * length]
  // An arc over the top, then down the right side, across, and up the left as its mirror image.
  // The shape is filled right across the face, so it belongs in a costume, where the window is cut
  // out, and before the torso, which covers its middle.
  return shape(
    `M${-w},0A${w},${h} 0 0 1 ${w},0C${w},${end * 0.5} ${w + 46},${end * 0.7} ${w + 16},${end}Q${w * 0.7},${end + 30} ${w * 0.5},${end}` +
      `H${-w * 0.5}Q${-w * 0.7},${end + 30} ${-w - 16},${end}C${-w - 46},${end * 0.7} ${-w},${end * 0.5} ${-w},0Z`,
    colour,
  )
}

/**
 * Lighter lines on a mane, one at each side. They start 17 beyond the window's edge, which is half
 * of the elf's hair of 34, so a much thinner mane wouldn't carry them.
 */
const strands = ({ rx, ry }, colour) => {
  const half = (side) => `M${side * (rx + 17)},60Q${side * (rx + 30)},${ry} ${side * (rx + 4)},${ry * 1.36}`
  return line(half(-1) + half(1), colour, 8)
}

/** A hat whose brim is at 0,0 and which is `tall`: as wide as the head, if there is room for it above. */
const hat = ({ rx, ry, room }, tall, art, sink) =>
  place(0, -ry * sink, art, 0, Math.min(rx / 78, (room - ry * sink - 14) / tall))

/**
 * The curve's highest point is about 122 above the brim, which is why `hat` is told 128. Raise the
 * one and the other must follow, or the top may leave the picture.
 */
export const tricorn =
  shape('M-150,0C-120,-88 -70,-34 -52,-88C-20,-134 30,-134 56,-86C76,-34 124,-84 150,0C70,-30 -70,-30 -150,0Z', INK) +
  line('M-148,0C-70,-30 70,-30 148,0', '#F9B233', 10) +
  disc(0, -68, 21, '#fff') +
  box(-12, -56, 24, 16, '#fff', 4) +
  disc(-8, -70, 5.5, INK) +
  disc(8, -70, 5.5, INK)
/**
 * The crown's foot runs from -78 to 78, and `hat` divides rx by 78: at full size the crown is
 * exactly as wide as the window, with the brim standing out beyond it.
 */
export const cowboy =
  shape(
    'M-168,-18C-150,36 150,36 168,-18C120,-4 84,0 78,0L62,-84C40,-112 16,-84 0,-84C-16,-84 -40,-112 -62,-84L-78,0C-84,0 -120,-4 -168,-18Z',
    '#A9683F',
  ) +
  shape('M-78,0L-72,-32C-30,-18 30,-18 72,-32L78,0C30,16 -30,16 -78,0Z', '#7A4326') +
  star(0, -8, 15, '#F9B233')
/**
 * The tip is 138 above the brim, within the 146 given to `hat`. The band is drawn after the brim
 * to cover the seam between brim and cone.
 */
const witchHat =
  shape('M-80,0C-56,-50 -40,-104 20,-138C22,-112 48,-104 78,-116C58,-84 66,-50 82,0Z', '#40308A') +
  ellipse(0, 2, 158, 26, '#32276A') +
  shape('M-78,-6C-72,-22 -68,-30 -64,-38C-20,-26 30,-26 74,-38L82,-6C30,8 -30,8 -78,-6Z', '#F9B233') +
  '<rect x="-20" y="-31" width="40" height="30" rx="6" fill="none" stroke="#F05941" stroke-width="8"/>'
/**
 * The top jewel ends at 115, its middle at 102 plus a radius of 13, within the 122 given to `hat`.
 * The rim bends below 0, so it dips lower than the point where the hat is placed.
 */
const crown =
  shape('M-84,14L-98,-76L-48,-36L0,-98L48,-36L98,-76L84,14Q0,40 -84,14Z', '#F9B233') +
  shape('M-84,14L-88,-10Q0,16 88,-10L84,14Q0,40 -84,14Z', '#DE9716') +
  disc(-98, -80, 11, '#F05941') +
  disc(0, -102, 13, '#F05941') +
  disc(98, -80, 11, '#F05941') +
  disc(0, 15, 9, '#7752FE') +
  disc(-48, 8, 7, '#fff') +
  disc(48, 8, 7, '#fff')
const bone =
  box(-62, -13, 124, 26, '#FFF9EC', 8) +
  disc(-64, -13, 18, '#FFF9EC') +
  disc(-64, 13, 18, '#FFF3DC') +
  disc(64, -13, 18, '#FFF3DC') +
  disc(64, 13, 18, '#FFF3DC')
/**
 * Steps of 1.257 are a fifth of a circle in radians, and -1.57 puts the first petal at the top.
 * Petals reach 0.62 + 0.56 = 1.18 times `size`, so a flower of 34 has a radius of about 40.
 */
export const flower = (x, y, size, petals, middle = '#F9B233') =>
  times(5, (index) =>
    disc(
      x + Math.cos(index * 1.257 - 1.57) * size * 0.62,
      y + Math.sin(index * 1.257 - 1.57) * size * 0.62,
      size * 0.56,
      petals,
    ),
  ) + disc(x, y, size * 0.36, middle)
/**
 * Faces right, with 0,0 in its body and the tail down to 150, so whoever places it on a shoulder
 * must leave that much below.
 */
export const parrot =
  shape('M-30,60C-64,20 -52,-64 4,-66C52,-66 58,-8 40,40L18,150L-8,150Z', '#54B385') +
  shape('M-34,40C-50,0 -20,-30 8,-14C14,30 0,70 -14,104Z', '#2F7F5B') +
  disc(10, -34, 30, '#7CC9A2') +
  disc(18, -40, 9, '#fff') +
  disc(20, -40, 5, INK) +
  shape('M36,-52C70,-52 72,-18 56,-4C54,-18 44,-24 34,-26Z', '#F9B233') +
  shape('M-8,-62C-20,-90 -4,-100 4,-104C4,-92 14,-84 22,-64Z', '#F05941')
/**
 * The neck is drawn first and starts at 40, under the body, which hides the joint. The strings
 * come last, across body, neck and head.
 */
const guitar =
  box(40, -15, 400, 30, '#7A4326', 6) +
  times(8, (index) => box(96 + index * 38, -15, 5, 30, '#F9B233')) +
  box(430, -27, 74, 54, '#F05941', 12) +
  shape(
    'M60,-64C10,-96 -40,-50 -80,-80C-150,-110 -180,-20 -150,40C-130,90 -70,90 -40,62C0,40 30,90 70,56C50,20 50,-20 60,-64Z',
    '#F05941',
  ) +
  shape('M36,-30C0,-50 -60,-20 -90,-30C-110,0 -90,40 -60,34C-20,20 10,44 40,26Z', '#fff') +
  line('M-80,0H460', '#D3CCFF', 4)

// Places that the gallery of backgrounds hasn't.
const cloud = (x, y, size) =>
  place(
    x,
    y,
    disc(-80, 0, 46, '#fff') +
      disc(-10, -26, 66, '#fff') +
      disc(76, -4, 50, '#fff') +
      box(-126, -6, 252, 52, '#fff', 26),
    0,
    size,
  )
/**
 * Drawn from back to front. Both masts end at 1420, behind the waves, so the waves have to stay
 * last and high enough to hide their feet.
 */
export function Ship() {
  // Left and right edges bend the same way, as if filled by wind from the left. A curve goes only
  // halfway to its control point, so the right edge bulges by 35, not 70.
  const sail = (x, y, w, h) =>
    shape(
      `M${x},${y}H${x + w}Q${x + w + 70},${y + h / 2} ${x + w},${y + h}H${x}Q${x + 60},${y + h / 2} ${x},${y}Z`,
      '#FFF3DC',
    ) +
    shape(
      `M${x + 14},${y + h * 0.33}H${x + w + 44}Q${x + w + 60},${y + h * 0.5} ${x + w + 44},${y + h * 0.66}H${x + 14}Q${x + 50},${y + h * 0.5} ${x + 14},${y + h * 0.33}Z`,
      '#F05941',
    )
  return (
    box(0, 0, W, H, '#8FD3E8') +
    rings(620, 800, [
      [720, '#A6DDEC'],
      [520, '#C4E9F0'],
    ]) +
    cloud(1010, 290, 1.3) +
    cloud(640, 180, 0.9) +
    box(214, 120, 34, 1300, '#7A4326', 10) +
    sail(20, 210, 400, 330) +
    sail(-20, 590, 480, 360) +
    polygon(
      [
        [231, 30],
        [231, 120],
        [110, 76],
      ],
      INK,
    ) +
    box(1060, 420, 26, 1000, '#7A4326', 10) +
    sail(930, 500, 260, 250) +
    sail(900, 790, 320, 280) +
    hills([1290, 1250, 1300, 1260, 1300], '#2E9E9A') +
    hills([1390, 1430, 1380, 1430, 1390], '#1D7F82')
  )
}
/**
 * The rings are listed from the largest to the smallest, which leaves the moon's light disc on
 * top. The dark hills come last and cover the foot of the sky.
 */
function Haunted() {
  // Drawn around its own middle and 168 wide, so a size of 1.6 gives about 269. The ears are a
  // second outline within the same path.
  const bat = (x, y, size) =>
    place(
      x,
      y,
      shape(
        'M0,10C-20,-14 -50,-20 -84,-8C-72,6 -66,20 -66,30C-50,20 -38,24 -30,36C-20,28 -8,30 0,44C8,30 20,28 30,36C38,24 50,20 66,30C66,20 72,6 84,-8C50,-20 20,-14 0,10ZM-12,4L-10,-16L0,-6L10,-16L12,4Z',
        '#1E1744',
      ),
      0,
      size,
    )
  return (
    box(0, 0, W, H, '#2A2058') +
    rings(620, 760, [
      [860, '#32276A'],
      [740, '#40308A'],
      [610, '#F9B233'],
      [560, '#FFC65C'],
    ]) +
    bat(150, 420, 1.4) +
    bat(1080, 330, 1.6) +
    bat(1120, 720, 1) +
    bat(120, 800, 1) +
    hills([1340, 1290, 1350, 1280, 1330], '#1E1744')
  )
}
/**
 * The side lobes come before the middle one, which overlaps them. The lowest point is 86 below
 * 0,0; the witch's scene counts on that to stand pumpkins on the picture's edge.
 */
const pumpkin =
  ellipse(-60, 0, 62, 78, '#E8604C') +
  ellipse(60, 0, 62, 78, '#E8604C') +
  ellipse(0, 0, 66, 86, '#F98370') +
  box(-10, -112, 20, 36, '#54B385', 6) +
  polygon(
    [
      [-46, -10],
      [-16, -10],
      [-31, -40],
    ],
    '#FFE7B0',
  ) +
  polygon(
    [
      [46, -10],
      [16, -10],
      [31, -40],
    ],
    '#FFE7B0',
  ) +
  shape('M-56,16Q0,66 56,16Q40,30 26,30L18,44L6,34L-8,46L-20,30Q-40,28 -56,16Z', '#FFE7B0')

/**
 * Of each scene: its place, with the height from which on it shows; the costume, which the window is cut out of; and what is
 * worn over the window's edge.
 */
export const scenes = {
  astronaut: {
    view: places.Space,
    top: { upright: 40, lying: 60 },
    // Both rings start at the window's edge: the narrow one covers the inner 12 of the white one's
    // 52 and leaves 40 showing. They also cover the torso's neck.
    costume: (w) =>
      torso(w, '#F3F0FF') +
      line(
        `M${-w.rx * 1.55},${w.ry * 1.45}L${-w.rx * 1.6},800M${w.rx * 1.55},${w.ry * 1.45}L${w.rx * 1.6},800`,
        '#F05941',
        26,
      ) +
      ring(w, 52, '#fff') +
      ring(w, 12, '#BDB2FB'),
    // The pale arc runs at 0.9 of the radii, inside the window, as a gleam of glass over the face.
    // In the costume it would be cut away. The two ellipses stay just below the window's lowest
    // point.
    front: (w) =>
      ellipse(0, w.ry + 42, w.rx * 0.92, 40, '#D3CCFF') +
      ellipse(0, w.ry + 32, w.rx * 0.8, 24, '#A394F5') +
      `<path d="M${-w.rx * 0.84},${-w.ry * 0.36}A${w.rx * 0.9},${w.ry * 0.9} 0 0 1 ${-w.rx * 0.34},${-w.ry * 0.83}" fill="none" stroke="#fff" stroke-width="16" stroke-linecap="round" opacity=".85"/>` +
      place(
        0,
        w.ry * 1.52,
        box(-120, -34, 240, 110, '#D3CCFF', 22) +
          disc(-64, 20, 24, '#F05941') +
          disc(0, 20, 24, '#F9B233') +
          disc(64, 20, 24, '#54B385'),
      ),
  },
  pirate: {
    view: Ship,
    top: { upright: 60, lying: 130 },
    // Curls nearer the middle than half of rx are left out: of the 11, those at 76, 90 and 104
    // degrees go, and four remain on each side. The jacket comes afterwards and covers their lower
    // parts; the parrot sits on top of it.
    costume: (w) =>
      mane(w, '#221815', 40, 1.1) +
      along(w, 11, 20, 160, 1.2, (x, y) => (Math.abs(x) > w.rx * 0.5 ? disc(x, y, 48, '#221815') : '')) +
      jacket(w, '#B83A5B', '#DE4870', '#FFF3DC') +
      place(w.rx * 1.14, w.ry * 0.98, parrot, 0, 1.15),
    // A sink of 0.95 sets the brim just inside the window's top. With rx 156, ry 200 and room 360,
    // the width would allow a size of 2, but the height only (360 - 190 - 14) / 128, about 1.22,
    // so the smaller counts and 14 stay free above.
    front: (w) =>
      hat(w, 128, tricorn, 0.95) +
      [-1, 1]
        .map(
          (side) =>
            `<circle cx="${side * w.rx * 0.98}" cy="${w.ry * 0.5}" r="17" fill="none" stroke="#F9B233" stroke-width="8"/>`,
        )
        .join('') +
      place(
        0,
        w.ry * 1.06,
        shape(
          'M0,0C-30,-40 -92,-46 -96,-24L-96,34C-92,54 -30,44 0,12C30,44 92,54 96,34L96,-24C92,-46 30,-40 0,0Z',
          '#F9B233',
        ) + disc(0, 6, 20, '#DE9716'),
      ),
  },
  elf: {
    view: places.Jungle,
    top: { upright: 120, lying: 260 },
    // There is one drawing of an ear, pointing right; `side < 0` is true for the left one, which
    // has to be mirrored. The ears come before the hair, which reaches 34 beyond the window and so
    // covers their roots at 20.
    costume: (w) =>
      [-1, 1]
        .map((side) =>
          place(
            side * (w.rx + 20),
            -6,
            shape('M0,-70C40,-110 90,-130 130,-132C120,-60 70,30 0,50Z', '#DDA577') +
              shape('M14,-40C44,-76 76,-94 102,-100C92,-50 58,10 14,24Z', '#C2845A'),
            0,
            1,
            side < 0,
          ),
        )
        .join('') +
      mane(w, '#C9573C', 34, 1.5) +
      torso(w, '#2F7F5B') +
      line(`M0,${w.ry}V800`, '#23684A', 8) +
      [1.5, 1.72, 1.94, 2.16].map((y) => flower(0, y * w.ry, 22, '#7CC9A2')).join('') +
      strands(w, '#F2A07C'),
    // Leaves are drawn upright, hence `turn - 90` below, where 90 is straight down, and `turn +
    // 90` above. In the upper row index 6 is the top one, and each step away from it leans 7
    // degrees more, up to 42 at the ends. The flowers come last, over the leaves' feet.
    front: (w) =>
      along(w, 13, 30, 150, 1.17, (x, y, index, turn) =>
        ellipse(x, y, 26, 54, index % 2 ? '#54B385' : '#7CC9A2', `transform="rotate(${turn - 90} ${x} ${y})"`),
      ) +
      along(w, 13, 204, 336, 1.1, (x, y, index, turn) =>
        ellipse(
          x,
          y,
          24,
          56,
          index % 2 ? '#54B385' : '#7CC9A2',
          `transform="rotate(${turn + 90 + (index - 6) * 7} ${x} ${y})"`,
        ),
      ) +
      along(w, 5, 222, 318, 1.11, (x, y, index) =>
        flower(x, y, 26 + (index % 2) * 8, ['#fff', '#F98370', '#FFE3AE'][index % 3], '#F05941'),
      ),
  },
  west: {
    view: places.Desert,
    top: { upright: 160, lying: 420 },
    // The second ring starts 4 further out and is 8 narrower, which leaves a dark border of 4 on
    // both sides of the rope. Its 46 slanting strokes end at 352, one step before the first.
    costume: (w) =>
      torso(w, '#2E9E9A') +
      line(`M0,${w.ry}V800`, '#247F7C', 8) +
      ring(w, 34, '#7A4326') +
      ring(w, 26, '#DDA577', 4) +
      along(w, 46, 0, 352, 1.085, (x, y, _, turn) => place(x, y, line('M-10,-7L10,7', '#A9683F', 6), turn)) +
      place(w.rx * 0.98, w.ry * 1.56, star(0, 0, 56, '#F9B233') + disc(0, 0, 18, '#DE9716')),
    // The scarf's upper edge sags to 20 below its place in the middle. With an ry of 200 that is
    // 192, so it covers the window's lowest bit and hides the cut at the chin.
    front: (w) =>
      hat(w, 104, cowboy, 0.97) +
      place(
        0,
        w.ry * 0.86,
        shape(`M${-w.rx * 0.72},-30Q0,70 ${w.rx * 0.72},-30L${w.rx * 0.8},10L0,240L${-w.rx * 0.8},10Z`, '#F05941') +
          [
            [-86, 40],
            [86, 40],
            [0, 70],
            [-44, 100],
            [44, 100],
            [0, 150],
          ]
            .map(([x, y]) => disc(x, y, 11, '#fff'))
            .join(''),
      ),
  },
  royal: {
    view: party.Curtain,
    top: { upright: 0, lying: 60 },
    // Degrees may pass 360: from 150 to 390 the balls go over the top from lower left to lower
    // right and leave the bottom open for the shoulders. The star hangs at 1.74, close to the
    // chain's lowest point of 1.72.
    costume: (w) =>
      torso(w, '#40308A') +
      line(`M${-w.rx * 0.9},${w.ry * 1.44}Q0,${w.ry * 2} ${w.rx * 0.9},${w.ry * 1.44}`, '#F9B233', 16) +
      star(0, w.ry * 1.74, 46, '#F9B233', 8, 0.6) +
      disc(0, w.ry * 1.74, 15, '#F05941') +
      along(w, 23, 150, 390, 1.2, (x, y, index) => disc(x, y, 54, index % 2 ? '#fff' : '#E4DFFF')) +
      ring(w, 44, '#fff') +
      ring(w, 12, '#F9B233'),
    // The `S` mirrors the control point before it, so the fur's right half continues the left
    // smoothly; the numbers after it must stay the left ones with their signs changed. The dark
    // tails are listed in mirrored pairs too, and the clasp is drawn last, over the fur's middle.
    front: (w) =>
      hat(w, 122, crown, 1.02) +
      shape(
        `M${-w.rx * 0.9},${w.ry * 0.66}C${-w.rx * 1.4},${w.ry * 0.9} ${-w.rx * 1.8},${w.ry * 1.1} ${-w.rx * 1.84},${w.ry * 1.72}L${-w.rx * 1.2},${w.ry * 1.86}C${-w.rx * 1.1},${w.ry * 1.3} ${-w.rx * 0.6},${w.ry * 1.16} 0,${w.ry * 1.16}` +
          `S${w.rx * 1.1},${w.ry * 1.3} ${w.rx * 1.2},${w.ry * 1.86}L${w.rx * 1.84},${w.ry * 1.72}C${w.rx * 1.8},${w.ry * 1.1} ${w.rx * 1.4},${w.ry * 0.9} ${w.rx * 0.9},${w.ry * 0.66}Q0,${w.ry * 1.3} ${-w.rx * 0.9},${w.ry * 0.66}Z`,
        '#fff',
      ) +
      [
        [-1.06, 0.92],
        [-1.4, 1.16],
        [-1.3, 1.5],
        [-1.62, 1.56],
        [-0.7, 1.06],
        [-1.04, 1.2],
        [0.7, 1.06],
        [1.04, 1.2],
        [1.06, 0.92],
        [1.4, 1.16],
        [1.3, 1.5],
        [1.62, 1.56],
      ]
        .map(([x, y]) => line(`M${x * w.rx},${y * w.ry}v18`, INK, 13))
        .join('') +
      place(0, w.ry * 1.24, disc(0, 0, 50, '#F9B233') + disc(0, 0, 34, '#DE9716') + disc(0, 0, 26, '#F05941')),
  },
  sea: {
    view: places.Sea,
    top: { upright: 60, lying: 130 },
    // Rings of 58, 44 and 10 on one edge show as bands of 14, 34 and 10 from outside to inside.
    // The rivets start at 11 and end at 349, half a step from the right on either side, so their
    // gaps are nearly even. The lamp overlaps the outer ring and therefore follows it.
    costume: (w) =>
      torso(w, '#F98370') +
      line(`M${-w.rx * 0.8},${w.ry}V800M${w.rx * 0.8},${w.ry}V800`, '#E8604C', 44) +
      box(-w.rx * 0.4, w.ry * 1.62, w.rx * 0.8, w.ry * 0.36, '#DE9716', 20) +
      times(3, (index) => disc((index - 1) * w.rx * 0.22, w.ry * 1.8, 18, '#FFE7B0')) +
      ring(w, 58, '#DE9716') +
      ring(w, 44, '#F9B233') +
      ring(w, 10, '#B97A12') +
      along(w, 16, 11, 349, 1.115, (x, y) => disc(x, y, 11, '#B97A12')) +
      place(0, -w.ry - 74, box(-56, -10, 112, 40, '#DE9716', 12) + box(-30, -44, 60, 40, '#F9B233', 10)),
    // The rivets follow the collar's sag: in the middle its edges are at 1.18 and 1.49, and the
    // rivet at 1.33 lies between them, while at 0.8 of rx it rises to about 1.19. Each bubble's
    // gleam is measured in its own radius, so it keeps its place at any size.
    front: (w) =>
      shape(
        `M${-w.rx * 1.02},${w.ry * 0.92}Q0,${w.ry * 1.44} ${w.rx * 1.02},${w.ry * 0.92}L${w.rx * 1.2},${w.ry * 1.14}Q0,${w.ry * 1.84} ${-w.rx * 1.2},${w.ry * 1.14}Z`,
        '#F9B233',
      ) +
      [-0.8, -0.4, 0, 0.4, 0.8].map((x) => disc(x * w.rx, w.ry * (1.33 - x * x * 0.22), 13, '#B97A12')).join('') +
      [
        [-1.36, -0.9, 24],
        [-1.24, -1.14, 14],
        [1.4, -0.4, 28],
        [1.3, -0.66, 16],
      ]
        .map(
          ([x, y, r]) =>
            disc(x * w.rx, y * w.ry, r, '#7FD0D6') + disc(x * w.rx - r * 0.3, y * w.ry - r * 0.3, r * 0.28, '#fff'),
        )
        .join(''),
  },
  hero: {
    view: places.City,
    top: { upright: 60, lying: 235 },
    // The cape is the lowest layer, and the torso gets only 0.86 of the width so that red shows
    // beside it. The wings are rooted 26 beyond the window, under the ring of 62 that is drawn
    // after them.
    costume: (w) =>
      shape(
        `M${-w.rx * 0.8},${w.ry * 0.7}C${-w.rx * 1.9},${w.ry * 0.7} ${-w.rx * 2},${w.ry * 1.6} ${-w.rx * 2.3},900H${w.rx * 2.3}C${w.rx * 2},${w.ry * 1.6} ${w.rx * 1.9},${w.ry * 0.7} ${w.rx * 0.8},${w.ry * 0.7}Z`,
        '#F05941',
      ) +
      torso({ rx: w.rx * 0.86, ry: w.ry }, '#7752FE') +
      [-1, 1]
        .map((side) =>
          place(
            side * (w.rx + 26),
            -w.ry * 0.3,
            times(3, (index) =>
              shape(
                `M0,${index * 34 - 30}Q60,${index * 34 - 90} ${130 - index * 28},${index * 40 - 120}Q${120 - index * 24},${index * 36 - 10} 0,${index * 34 + 30}Z`,
                ['#FFE7B0', '#FFD37A', '#F9B233'][index],
              ),
            ),
            0,
            1,
            side < 0,
          ),
        )
        .join('') +
      ring(w, 62, '#F05941') +
      ring(w, 12, '#C7402B'),
    // The hood's lower edge comes down to a point at -0.78 of ry, inside the window, so it lies
    // over the forehead and can't be part of the costume.
    front: (w) =>
      shape(
        `M${-w.rx * 0.74},${-w.ry * 0.72}Q0,${-w.ry * 1.34} ${w.rx * 0.74},${-w.ry * 0.72}Q${w.rx * 0.2},${-w.ry * 0.97} 0,${-w.ry * 0.78}Q${-w.rx * 0.2},${-w.ry * 0.97} ${-w.rx * 0.74},${-w.ry * 0.72}Z`,
        '#F05941',
      ) +
      place(0, -w.ry - 12, star(0, 0, 44, '#F9B233')) +
      place(0, w.ry * 1.56, star(0, 0, 110, '#F9B233') + star(0, 0, 66, '#FFE7B0')),
  },
  witch: {
    view: Haunted,
    top: { upright: 40, lying: 230 },
    // The hair is filled across the chest, so the dress has to follow it; the strands come last to
    // stay visible on both.
    costume: (w) => mane(w, '#54B385', 36, 1.5) + torso(w, '#1E1744') + strands(w, '#7CC9A2'),
    // Of 11 beads, index 5 is at 90 degrees, the lowest, and is the large one. The pumpkins are
    // placed from the picture's lower edge, not from the window: 86 * 1.05 is about 90, so the
    // first just stands on it.
    front: (w) =>
      along(w, 11, 35, 145, 1.08, (x, y, index) =>
        disc(x, y, index === 5 ? 30 : 20, index % 2 ? '#F98370' : '#F9B233'),
      ) +
      hat(w, 146, witchHat, 0.95) +
      place(-w.rx * 1.08, w.bottom - 90, pumpkin, 0, 1.05) +
      place(w.rx * 1.14, w.bottom - 76, pumpkin, 0, 0.9),
  },
  rock: {
    view: party.Disco,
    top: { upright: 30, lying: 0 },
    // Each tuft points right in its drawing, so `turn` alone aims it outwards. Index 8 is the top,
    // and the extra 2 degrees a step spread the outer ones by up to 16. Of the nine studs the
    // middle three are dropped, which keeps them off the shirt's centre.
    costume: (w) =>
      along(w, 17, 165, 375, 1.14, (x, y, index, turn) =>
        place(
          x,
          y,
          shape('M-20,-66Q60,-40 108,0Q60,40 -20,66Z', index % 2 ? '#D96CFF' : '#E79BFF'),
          turn + (index - 8) * 2,
          1,
        ),
      ) +
      jacket(w, '#40308A', '#6A54BE', '#F98370') +
      ring(w, 26, '#D96CFF') +
      ring(w, 8, '#A83FD0') +
      along(w, 9, 32, 148, 1.34, (x, y) => (Math.abs(x) > w.rx * 0.6 ? star(x, y, 17, '#F9B233') : '')),
    // Tied to the lower edge, like the pumpkins: its body reaches further down than 62, so the
    // picture cuts it off there, and the neck rises to the right.
    front: (w) => place(-w.rx * 0.5, w.bottom - 62, guitar, -18, 1.08),
  },
  winter: {
    view: places.Snow,
    top: { upright: 100, lying: 135 },
    // Larger white and smaller lilac balls alternate. Their number must stay even, or two alike
    // would meet where the circle closes at the right.
    costume: (w) =>
      torso(w, '#7752FE') +
      line(`M0,${w.ry}V800`, '#5B37E0', 12) +
      line(`M${-w.rx * 1.1},${w.ry * 1.78}L${-w.rx * 0.6},${w.ry * 1.66}`, '#5B37E0', 18) +
      ring(w, 92, '#7752FE') +
      along(w, 32, 0, 349, 1.12, (x, y, index) => disc(x, y, index % 2 ? 44 : 36, index % 2 ? '#fff' : '#E4DFFF')),
    // The hanging end is drawn after the wrapped part, so that it seems to come out over it. Its
    // fringe and stripes use the end's own coordinates and move along with it.
    front: (w) =>
      shape(
        `M${-w.rx * 0.86},${w.ry * 0.74}Q0,${w.ry * 1.26} ${w.rx * 0.86},${w.ry * 0.74}L${w.rx * 0.98},${w.ry * 1.02}Q0,${w.ry * 1.62} ${-w.rx * 0.98},${w.ry * 1.02}Z`,
        '#F9B233',
      ) +
      line(`M${-w.rx * 0.84},${w.ry * 0.9}Q0,${w.ry * 1.42} ${w.rx * 0.84},${w.ry * 0.9}`, '#DE9716', 12) +
      place(
        w.rx * 0.46,
        w.ry * 1.2,
        shape('M-50,0L50,-14L84,230L-16,244Z', '#F9B233') +
          line('M-16,244l4,34M10,240l4,34M36,237l4,34M62,233l4,34', '#DE9716', 9) +
          line('M-34,150L68,136M-30,180L72,166', '#F05941', 14),
      ),
  },
  beach: {
    view: places.Beach,
    top: { upright: 150, lying: 311 },
    // The brim's middle is 0.22 of ry above the window's, so it reaches up to 1.36 but down only
    // to 0.92, and leaves the chin free. It is a full ellipse behind the head; the window's mask
    // makes the opening.
    costume: (w) =>
      torso(w, '#2E9E9A') +
      [
        [-1.3, 1.4],
        [1.34, 1.46],
        [-0.9, 1.74],
        [0.94, 1.8],
        [-1.6, 1.9],
        [1.62, 1.98],
      ]
        .map(([x, y]) => flower(x * w.rx, y * w.ry, 40, '#F7B7A3', '#F05941'))
        .join('') +
      ellipse(0, -w.ry * 0.22, w.rx * 1.46, w.ry * 1.14, '#E3B15F') +
      ellipse(0, -w.ry * 0.22, w.rx * 1.4, w.ry * 1.08, '#F6D08A') +
      [1.32, 1.22, 1.12]
        .map(
          (size) =>
            `<ellipse cy="${-w.ry * 0.22}" rx="${w.rx * size}" ry="${w.ry * (size - 0.3)}" fill="none" stroke="#E3B15F" stroke-width="6"/>`,
        )
        .join('') +
      ring(w, 12, '#C98A3C'),
    // Colours go round in threes, and each third flower, being yellow itself, gets a red middle
    // that stands out. The three on the hat sit at the upper right, with the large one between two
    // small ones.
    front: (w) =>
      along(w, 15, 14, 166, 1.1, (x, y, index) =>
        flower(x, y, 34, ['#F05941', '#fff', '#F9B233'][index % 3], index % 3 === 2 ? '#F05941' : '#F9B233'),
      ) +
      along(w, 3, 300, 326, 1.06, (x, y, index) =>
        flower(x, y, index === 1 ? 50 : 36, index === 1 ? '#F05941' : '#fff'),
      ),
  },
  caveman: {
    view: places.Mountains,
    top: { upright: 150, lying: 70 },
    // Has a body of its own, unlike the other costumes, because the tufts share one generator.
    costume: (w) => {
      // Made anew in each call from the same number, so a picture doesn't depend on which others
      // were drawn before it.
      const random = rnd(5)
      // Each tuft takes two numbers, first for its turn and then for its size; another draw in
      // between would change all that follow. They run from 118 over the top to 422, which is 62,
      // and the torso then covers the lowest ones.
      return (
        along(w, 27, 118, 422, 1.12, (x, y, index, turn) =>
          place(
            x,
            y,
            shape('M-30,-52Q50,-46 96,8Q40,36 -30,52Z', index % 2 ? '#7A4326' : '#8F5330'),
            turn + random() * 26 - 13,
            0.9 + random() * 0.3,
          ),
        ) +
        torso(w, '#F9B233') +
        [
          [-1.24, 1.36, 40],
          [1.28, 1.4, 44],
          [-0.74, 1.62, 34],
          [0.7, 1.7, 40],
          [-1.5, 1.8, 36],
          [1.6, 1.86, 34],
          [0, 1.84, 36],
        ]
          .map(([x, y, r]) => ellipse(x * w.rx, y * w.ry, r, r * 0.7, '#7A4326'))
          .join('') +
        ring(w, 30, '#7A4326') +
        ring(w, 8, '#5A3019')
      )
    },
    // A tooth's tip points down in its drawing, so `turn - 90` leaves the one at 90 degrees as it
    // is and fans the others outwards. The cord sags to 1.1 of ry, close to the teeth's 1.12, and
    // is drawn last to run across their tops.
    front: (w) =>
      place(0, -w.ry - 26, bone, -12, 1.7) +
      along(w, 9, 40, 140, 1.12, (x, y, _, turn) =>
        place(x, y, shape('M-15,-14H15L0,46Z', '#FFF9EC'), turn - 90, 1.1),
      ) +
      line(`M${-w.rx * 0.86},${w.ry * 0.7}Q0,${w.ry * 1.5} ${w.rx * 0.86},${w.ry * 0.7}`, '#5A3019', 8),
  },
}

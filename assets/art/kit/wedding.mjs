// The demo wedding: print frames, GIF frame, backgrounds, logo and attract picture.
import { berries, bloom, daisy, euca, olive, rose } from './flora.mjs'
import { cast, confetti, hand } from './people.mjs'
import { text } from './type.mjs'
export const paper = '#FFFCF7',
  ink = '#3F5743',
  warm = '#80604F',
  clay = '#B4624E',
  line = '#B9C6AE'
/**
 * SVG applies the list from right to left: the drawing is scaled, turned about its own 0,0 and
 * then moved, so that point lands on x,y. `flip` mirrors it top to bottom before the turn.
 */
const put = (x, y, r, s, inner, flip) =>
  `<g transform="translate(${x},${y}) rotate(${r}) scale(${s},${flip ? -s : s})">${inner}</g>`
/**
 * The top is a half circle with radius w / 2, so h must be at least w / 2. For 90, 88, 1060, 1360
 * the sides end at y 618, which makes 620,618 the centre of the arc.
 */
export const archPath = (x, y, w, h) =>
  `M${x},${y + h}V${y + w / 2}A${w / 2},${w / 2} 0 0 1 ${x + w},${y + w / 2}V${y + h}Z`
/**
 * Each corner is a curve whose control point is the sharp corner, so r = 0 gives a plain
 * rectangle. Keep r within half the shorter side, or the straight edges run backwards.
 */
export const boxPath = (x, y, w, h, r = 0) =>
  `M${x + r},${y}H${x + w - r}Q${x + w},${y} ${x + w},${y + r}V${y + h - r}Q${x + w},${y + h} ${x + w - r},${y + h}H${x + r}Q${x},${y + h} ${x},${y + h - r}V${y + r}Q${x},${y} ${x + r},${y}Z`
/**
 * With the even-odd rule, a spot inside the outer rectangle and inside one hole counts as outside
 * and stays transparent. Holes must not overlap, because the shared part would be filled again.
 */
const sheet = (w, h, holes, fill = paper) =>
  `<path fill-rule="evenodd" d="M0,0H${w}V${h}H0Z${holes.join('')}" fill="${fill}"/>`
const hair = (d, c = line, k = 4) => `<path d="${d}" fill="none" stroke="${c}" stroke-width="${k}"/>`
/**
 * Moves x to W - x for the second copy, so W = 0 mirrors around the drawing's own origin. The
 * markup is repeated, so an id inside it would occur twice.
 */
const mirror = (W, inner) => `${inner}<g transform="translate(${W},0) scale(-1,1)">${inner}</g>`
const couple = (x, y, size) => text('Emma & Noah', x, y, { font: 'script', size, fill: ink })
/**
 * `o` is spread last, so it can override size, spacing and fill.
 */
const date = (x, y, size, fill = warm, o = {}) => text('12 SEPTEMBER 2026', x, y, { size, spacing: 0.24, fill, ...o })

/** Bouquet that lies along a corner: its point is the corner, it grows to the right and downwards. */
export const bouquet = (back = true) =>
  olive(40, 0, -8, 400, { bend: 30 }) +
  olive(60, 10, 14, 330, { bend: -20 }) +
  euca(60, 0, 4, 300, { bend: -26, s: 1.1 }) +
  olive(0, 40, 98, 360, { bend: -28 }) +
  olive(10, 60, 74, 300, { bend: 20 }) +
  euca(0, 60, 88, 270, { bend: 24, s: 1.1 }) +
  olive(0, 0, 40, 240, { bend: 14 }) +
  (back ? olive(-10, 0, 176, 130, { bend: 14, k: 0.9 }) + olive(0, -10, 268, 130, { bend: -14, k: 0.9 }) : '') +
  berries(130, 50, 18, 130) +
  berries(40, 140, 76, 130) +
  rose(128, -4, 62, bloom.cream, 20) +
  rose(-2, 122, 56, bloom.clay, 140) +
  rose(214, 6, 40, bloom.clay, 60) +
  rose(30, 28, 92) +
  daisy(112, 84, 32) +
  daisy(12, 204, 28, '#FFF1E6', 30) +
  daisy(274, -8, 22, '#FFF1E6', 10) +
  rose(76, 148, 34, bloom.cream, 80)
/** Small sprig with one rose, for strips and plain frames. */
export const posy = () =>
  olive(10, 0, -16, 190, { bend: 14 }) +
  olive(0, 10, 110, 150, { bend: -12 }) +
  euca(14, 4, 12, 150, { bend: -12 }) +
  euca(0, 14, 78, 120, { bend: 10 }) +
  olive(0, 0, 44, 130) +
  rose(66, -6, 30, bloom.cream, 20) +
  rose(6, 62, 27, bloom.clay, 120) +
  rose(10, 8, 46) +
  daisy(54, 46, 18)

/** Garland on a circle: flowers at `mid` degrees, leaves to both sides. */
export function garland(cx, cy, r, mid, s = 1) {
  // `out` is added to the radius in plain units and `s` scales only the drawing, so callers
  // multiply `out` by `s` themselves. `turn` counts from the outward direction: 90 lies along the
  // circle, clockwise on screen.
  const on = (deg, out, turn, draw) => {
    const a = (deg * Math.PI) / 180
    return put(
      (cx + Math.cos(a) * (r + out)).toFixed(1),
      (cy + Math.sin(a) * (r + out)).toFixed(1),
      (deg + turn).toFixed(1),
      s,
      draw,
    )
  }
  let o = ''
  // One pass for each side of `mid`. Degrees are multiplied by `s` too, so a smaller garland keeps
  // its density: at 0.8 around 222 the outermost leaves stand at 202 and 242. Rows run from far to
  // near, so leaves closer to the middle cover those further out.
  for (const d of [-1, 1])
    for (const [at, out, lean, L, kind] of [
      [25, 4, 2, 190, olive],
      [18, -14, 8, 210, euca],
      [15, 14, -9, 200, olive],
      [10, -24, 16, 230, olive],
      [8, 20, -18, 180, euca],
      [5, -30, 32, 190, olive],
      [4, 24, -36, 150, olive],
    ])
      o += on(mid + d * at * s, out * s, d * (90 + lean), kind(0, 0, 0, L, { bend: d * 16 }))
  // `at` carries its own sign here, so flowers need not be symmetrical. The turn of 90 makes the
  // drawing's upward direction point away from the centre.
  const f = (at, out, draw) => on(mid + at * s, out * s, 90, draw)
  // Later strings paint over earlier ones: leaves first, then berries, small roses, the big rose
  // and the daisies.
  return (
    o +
    f(-12, -20, berries(0, 0, 200, 100)) +
    f(11, -16, berries(0, 0, -10, 110)) +
    f(-7.5, -4, rose(0, 0, 58, bloom.cream, 20)) +
    f(8, 2, rose(0, 0, 52, bloom.clay)) +
    f(13.5, 2, rose(0, 0, 30, bloom.cream)) +
    f(-13, 4, rose(0, 0, 36, bloom.clay, 70)) +
    f(0, 0, rose(0, 0, 86)) +
    f(4.5, -66, daisy(0, 0, 30)) +
    f(-6, -60, daisy(0, 0, 24, '#FFF1E6', 30)) +
    f(17, 8, daisy(0, 0, 20)) +
    f(-17, 6, daisy(0, 0, 22, '#FFF1E6', 40))
  )
}
/** Line of leaves with a rose in the middle. */
const divider = (x, y, s) =>
  put(
    x,
    y,
    0,
    s,
    mirror(0, olive(20, 0, 0, 210, { bend: 14 }) + euca(20, 8, 12, 120, { bend: 8 })) +
      rose(-42, 6, 24, bloom.cream) +
      rose(42, 6, 24, bloom.clay) +
      rose(0, 0, 40),
  )

/**
 * The slot reaches 4 units beyond the hole on each side, so its edge falls under the paper when
 * the art lies on top. The garland shares the arch's centre, and its radius of 540 runs midway
 * between the hole (530) and the hairline (550). Move the arch and these numbers must follow.
 */
export function photoPortrait() {
  const W = 1240,
    H = 1844
  return {
    W,
    H,
    slots: [{ x: 86, y: 84, w: 1068, h: 1368 }],
    art:
      sheet(W, H, [archPath(90, 88, 1060, 1360)]) +
      hair(archPath(70, 68, 1100, 1400)) +
      garland(620, 618, 540, 222, 0.8) +
      put(1092, 1398, 180, 0.82, bouquet(false)) +
      couple(620, 1648, 136) +
      date(620, 1732, 28),
  }
}
/**
 * The bouquet grows right and down from its point, so turning it by 180 fits it to the lower right
 * corner, while the unturned one sits at the upper left.
 */
export function photoLandscape() {
  const W = 1844,
    H = 1240
  return {
    W,
    H,
    slots: [{ x: 86, y: 76, w: 1672, h: 888 }],
    art:
      sheet(W, H, [boxPath(90, 80, 1664, 880, 8)]) +
      hair(boxPath(70, 60, 1704, 920, 18)) +
      put(1716, 922, 180, 0.78, bouquet(false)) +
      put(128, 118, 0, 0.78, bouquet(false)) +
      couple(922, 1100, 116) +
      date(922, 1164, 24),
  }
}
export function strip() {
  // two identical strips side by side, cut in the middle
  const W = 1240,
    H = 1844,
    ys = [44, 414, 784, 1154],
    w = 532,
    h = 350,
    slots = [],
    holes = []
  // Slots go down the left strip and then down the right one, so slots i and i + 4 belong to the
  // same row. Each strip is 620 wide with a margin of 44 on both sides of its holes: 44 + 532 +
  // 44.
  for (const dx of [0, 620])
    for (const y of ys) {
      slots.push({ x: dx + 40, y: y - 4, w: w + 8, h: h + 8 })
      holes.push(boxPath(dx + 44, y, w, h, 8))
    }
  // Centred on 310, the middle of the left strip. The same string is reused 620 further right,
  // which keeps both footers identical.
  const one = divider(310, 1574, 0.84) + couple(310, 1698, 76) + date(310, 1760, 19)
  return {
    W,
    H,
    strip: true,
    photos: 4,
    slots,
    art: `${sheet(W, H, holes) + one}<g transform="translate(620,0)">${one}</g>`,
  }
}
/**
 * The mirrored leaf goes from x 856 to 384, so the pair stands evenly around the initials at 620.
 */
export function plain() {
  // also for AI pictures
  const W = 1240,
    H = 1844,
    leaf = put(856, 1712, 0, 1, olive(0, 0, 0, 190, { bend: 10, k: 0.8 }))
  return {
    W,
    H,
    slots: [{ x: 76, y: 76, w: 1088, h: 1528, type: 'AI' }],
    art:
      sheet(W, H, [boxPath(80, 80, 1080, 1520, 6)]) +
      hair(boxPath(62, 62, 1116, 1556, 14), line, 3) +
      mirror(W, leaf) +
      text('E & N', 620, 1744, { font: 'script', size: 106, fill: ink }),
  }
}
/** Two lines are for guests to write. `words` shows them filled in. */
export function greeting(words = []) {
  // Shared by the editable texts and the filled-in preview, so both keep the same place, size and
  // colour.
  const W = 1240,
    H = 1844,
    lines = [
      { text: '{{your greeting climit24}}', centerX: 620, centerY: 1480, width: 1040, fontSize: 150, color: ink },
      { text: '{{your names climit24}}', centerX: 620, centerY: 1630, width: 1040, fontSize: 92, color: clay },
    ]
  return {
    W,
    H,
    slots: [{ x: 76, y: 76, w: 1088, h: 1268 }],
    customTexts: lines.map((options) => ({ type: 'text', options })),
    art:
      sheet(W, H, [boxPath(80, 80, 1080, 1260, 6)]) +
      hair(boxPath(62, 62, 1116, 1296, 14), line, 3) +
      put(112, 112, 0, 0.7, bouquet(false)) +
      text('EMMA & NOAH  ·  12 SEPTEMBER 2026', 620, 1768, { size: 26, spacing: 0.2, fill: warm }) +
      words
        .map((word, i) => {
          // `text` takes a baseline but the options hold a centre, so a quarter of the size is
          // added: 1480 + 37.5 for the first line. More than two words would find no entry in
          // `lines` and throw.
          const { centerX, centerY, fontSize, color } = lines[i]
          return text(word, centerX, centerY + fontSize * 0.25, { font: 'hand', size: fontSize, fill: color })
        })
        .join(''),
  }
}
export function gif(W = 1072, H = 1920) {
  // `top` is where the curved edge peaks in the middle. Its ends start at top + drop and its
  // control point is at top - drop, which averages out to `top`: 1730 at the sides and 1664 at the
  // centre when tall. These heights are fixed for each shape and do not follow H, so H must leave
  // room below for the names and date.
  const tall = H > W,
    top = tall ? 1664 : 884,
    drop = tall ? 66 : 56,
    edge = (dy) => `M0,${top + drop + dy}Q${W / 2},${top - drop + dy} ${W},${top + drop + dy}`
  return {
    W,
    H,
    video: true,
    art:
      mirror(W, put(64, 64, 0, tall ? 0.8 : 0.72, bouquet(false))) +
      `<path d="${edge(0)}V${H}H0Z" fill="${paper}"/><path d="${edge(18)}" fill="none" stroke="${line}" stroke-width="4"/>` +
      mirror(W, put(58, H - 58, -90, tall ? 0.84 : 0.72, posy())) +
      couple(W / 2, top + (tall ? 130 : 104), tall ? 106 : 88) +
      date(W / 2, top + (tall ? 194 : 150), tall ? 25 : 20),
  }
}
/** Wreath around a disc of radius r at 0,0. */
export function wreath(r, { disc = '#FBF7F0', ring = line } = {}) {
  // Sprigs and flowers are drawn at their natural size for a radius of 300 and scaled by this for
  // others.
  const k = r / 300
  let o = `<circle r="${r}" fill="${disc}"/><circle r="${r - 10 * k}" fill="none" stroke="${ring}" stroke-width="${3.5 * k}"/>`
  // Unlike in `garland`, `out` is a factor of the radius: 1.02 lies just outside the disc. The
  // drawing's x axis points outwards.
  const on = (deg, out, draw) => {
    const a = (deg * Math.PI) / 180
    return `<g transform="translate(${(Math.cos(a) * r * out).toFixed(1)},${(Math.sin(a) * r * out).toFixed(1)}) rotate(${deg}) scale(${k.toFixed(3)})">${draw}</g>`
  }
  // Two arcs of leaves half a turn apart, which leave the top and bottom of the wreath open.
  for (const [from, to, dir] of [
    [150, 250, 1],
    [-30, 70, 1],
  ])
    for (let d = from; d <= to; d += 20) {
      // Runs from 0 to 1 along the arc and shortens the leaves towards its end, the longer one
      // from 176 to 136.
      const t = (d - from) / (to - from)
      o +=
        on(
          d,
          1.02,
          olive(0, 0, 66 * dir, 176 - 40 * t, { bend: 18 }) +
            olive(0, 0, 106 * dir, 130 - 20 * t, { bend: 12, k: 0.8 }),
        ) + (d % 40 ? on(d + 6, 1.03, euca(0, 0, 84 * dir, 130)) : '')
    }
  // The same flower cluster sits at the start of each arc, lower left and upper right, and covers
  // the leaf stems since it is drawn after them.
  for (const base of [140, -40])
    o +=
      on(base + 12, 1.04, berries(0, 0, 20, 110)) +
      on(base - 20, 1.03, olive(0, 0, -70, 150, { bend: -12 }) + euca(0, 0, -48, 110)) +
      on(base - 15, 1.02, rose(0, 0, 40, bloom.cream, 20)) +
      on(base + 19, 1.04, rose(0, 0, 46, bloom.clay)) +
      on(base + 2, 1.03, rose(0, 0, 66)) +
      on(base + 12, 0.93, daisy(0, 0, 24)) +
      on(base + 32, 1.04, rose(0, 0, 30, bloom.cream, 70)) +
      on(base - 23.5, 1.04, daisy(0, 0, 25, '#FFF1E6'))
  return o
}
/**
 * Everything is centred on 0,0. The arch has a radius of 530 around that same point, so it is
 * concentric with the wreath, and its height of 4000 carries its sides far below the box.
 * Lettering hangs on `f`, so it scales with `r`.
 */
export function background() {
  const r = 340,
    f = r * 0.42,
    a = 530
  return {
    fill: '#F6F0E6',
    box: [-600, -a, 1200, a + 470],
    art:
      `<path d="${archPath(-a, -a, a * 2, 4000)}" fill="#EFE5D6"/>` +
      wreath(r) +
      text('Emma', 0, -f * 0.26, { font: 'script', size: f, fill: ink }) +
      text('&', 0, f * 0.24, { font: 'script', size: f * 0.46, fill: clay }) +
      text('Noah', 0, f, { font: 'script', size: f, fill: ink }) +
      text('12 SEPTEMBER 2026', 0, f * 1.48, { size: f * 0.145, spacing: 0.2, fill: warm }),
  }
}
/**
 * The wreath is drawn around 0,0 and has to be moved to the middle of the square.
 */
export function logo() {
  return {
    W: 800,
    H: 800,
    art:
      put(400, 400, 0, 1, wreath(258)) +
      text('E', 292, 440, { font: 'script', size: 158, fill: ink }) +
      text('&', 398, 436, { font: 'script', size: 104, fill: clay }) +
      text('N', 508, 440, { font: 'script', size: 158, fill: ink }),
  }
}
/**
 * The icon is drawn on a 24 by 24 grid, so shifting by -12 puts its centre on x,y. The stroke is
 * scaled along with it.
 */
const camera = (x, y, s, c) =>
  `<g transform="translate(${x},${y}) scale(${s}) translate(-12,-12)" fill="none" stroke="${c}" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"><path d="M13.997 4a2 2 0 0 1 1.76 1.05l.486.9A2 2 0 0 0 18.003 7H20a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V9a2 2 0 0 1 2-2h1.997a2 2 0 0 0 1.759-1.048l.489-.904A2 2 0 0 1 10.004 4z"/><circle cx="12" cy="13" r="3"/></g>`
/**
 * Horizontal places follow W through `cx`, but heights are fixed for each shape. H only selects
 * the shape and carries the outer arch 6 units past the lower edge.
 */
export function attract(W, H) {
  // no words: a camera to touch says it in every language
  const tall = H > W,
    cx = W / 2,
    aw = tall ? 980 : 1240,
    top = tall ? 310 : 96,
    floor = tall ? 1400 : 880,
    s = tall ? 1.2 : 1.16,
    y = tall ? 774 : 500
  // Order is depth: the grandparents come first and stand at the back, and mia comes last, in
  // front. Sideways offsets are multiplied by `s`, so the group grows about its middle.
  const id = 'door',
    people =
      cast.opa({
        x: cx + (tall ? 304 : 330) * s,
        y: y - 10,
        s: (tall ? 0.9 : 0.92) * s,
        tilt: -5,
        eyes: 'happy',
        extra: ['stars'],
        behind: tall ? '' : hand(138, -40, 'light', 8, 1, '#5E86A8'),
      }) +
      cast.oma({
        x: cx - (tall ? 300 : 326) * s,
        y: y + 20,
        s: (tall ? 0.87 : 0.88) * s,
        tilt: 6,
        mouth: 'laugh',
        behind: tall ? '' : hand(-138, -40, 'porcelain', -8, 1, '#8E6FB8'),
      }) +
      cast.noah({ x: cx + 112 * s, y: y - 30, s: s, tilt: -5, mouth: 'laugh', eyes: 'happy' }) +
      cast.emma({ x: cx - 104 * s, y, s: 0.96 * s, tilt: 7, eyes: 'dot', mouth: 'laugh' }) +
      cast.mia({
        x: cx + 4,
        y: y + 236 * s,
        s: 0.8 * s,
        eyes: 'happy',
        body: ['tee', '#E59A86'],
        behind: hand(-150, 20, 'brown', -18, 0.9, '#E59A86') + hand(150, 20, 'brown', 18, 0.9, '#E59A86'),
      })
  // The button's radius, which also sizes the rings and the camera. When tall, the rings are at
  // about 205 and 163, the outer one thinner and fainter.
  const r = tall ? 118 : 92,
    by = tall ? 1666 : 1042
  // The clip runs from the floor up to y 0, so heads may rise above the arch while bodies and
  // their shadows are cut at the sides and floor. The bouquets come later and cover the lower
  // corners of the arch. The clip is found by its id, which must be unique in a page holding
  // several such pictures.
  return {
    W,
    H,
    fill: '#F6F0E6',
    art:
      `<path d="${archPath(cx - aw / 2 - 34, top - 34, aw + 68, H - top + 40)}" fill="#EFE5D6"/><path d="${archPath(cx - aw / 2, top, aw, floor - top)}" fill="#E4C7B7"/>` +
      `<clipPath id="${id}"><path d="M${cx - aw / 2},${floor}V0H${cx + aw / 2}V${floor}Z"/></clipPath><g clip-path="url(#${id})"><g style="filter:drop-shadow(18px 10px 0 rgba(40,20,30,.14))">${people}</g></g>` +
      confetti(
        W,
        floor,
        tall ? 90 : 110,
        5,
        ['#fff', '#E59A86', '#F9B233', '#8FA98A'],
        (x, yy) => Math.abs(x - cx) < aw * 0.5 && yy > top + 120,
      ) +
      mirror(W, put(cx - aw / 2 + 6, floor - 6, -90, tall ? 0.94 : 0.8, bouquet())) +
      [1.74, 1.38]
        .map(
          (q, i) =>
            `<circle cx="${cx}" cy="${by}" r="${r * q}" fill="none" stroke="#4E6551" stroke-width="${5 + i * 2}" opacity="${0.22 + i * 0.2}"/>`,
        )
        .join('') +
      `<circle cx="${cx}" cy="${by}" r="${r}" fill="#4E6551"/>` +
      camera(cx, by, r / 21, '#fff'),
  }
}

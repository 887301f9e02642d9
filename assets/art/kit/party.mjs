// The demo party: video overlays, backgrounds and logo. Everything turns like the platform.
import { cast, confetti, hand } from './people.mjs'
import { arcText, text } from './type.mjs'
export const C = {
  deep: '#0F4453',
  teal: '#17606F',
  sea: '#2A8390',
  mint: '#9AD9BC',
  cream: '#FFF3DC',
  sun: '#F9B233',
  coral: '#F98370',
  red: '#F05941',
}
const bits = [C.cream, C.sun, C.coral, C.mint, '#fff']
const disc = (x, y, r, f) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${f}"/>`
/**
 * The list must go from the largest disc to the smallest, since each one covers the middle of the
 * one before. What stays visible of a colour is the difference to the next radius: 392 and 364
 * leave a band of 28.
 */
const rings = (x, y, list) => list.map(([r, f]) => disc(x, y, r, f)).join('')
/** Arc with an arrow head: something turns here. */
const turn = (x, y, r, a0, a1, c, w) => {
  // A point at angle a, in degrees, and at distance q from the middle. With y pointing down,
  // angles grow clockwise. 57 is about the degrees in a radian, so `e` lies an arc length of 1.3
  // line widths before the end.
  const p = (a, q = r) =>
      `${(x + Math.cos((a * Math.PI) / 180) * q).toFixed(1)},${(y + Math.sin((a * Math.PI) / 180) * q).toFixed(1)}`,
    e = a1 - ((w * 1.3) / r) * 57
  // The arc flag must be 1 above half a turn, or SVG would take the short way round. The two barbs
  // start 1.9 line widths behind the tip, 1.7 inside and outside the circle. For r = 214 and w =
  // 11 that is about 5.6 degrees back and 18.7 units to each side.
  return `<path d="M${p(a0)}A${r},${r} 0 ${a1 - a0 > 180 ? 1 : 0} 1 ${p(a1)}M${p(e - ((w * 0.6) / r) * 57, r - w * 1.7)}L${p(a1)}L${p(e - ((w * 0.6) / r) * 57, r + w * 1.7)}" fill="none" stroke="${c}" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round"/>`
}
/** Paper streamer that hangs from x,y. */
const streamer = (x, y, L, c, w = 16, amp = 34, lean = 0) => {
  // Pieces of 70 units swing left and right in turn, and the swing shrinks towards the lower end
  // by up to 35 percent. A length of 560 gives 8 pieces; others are rounded to whole ones.
  let d = `M${x},${y}`
  const m = Math.round(L / 70)
  for (let i = 0; i < m; i++) {
    const s = i % 2 ? -1 : 1,
      a = amp * (1 - (i / m) * 0.35)
    d += `q${s * a * 1.5 + lean},${35} ${lean},70`
  }
  return `<path d="${d}" fill="none" stroke="${c}" stroke-width="${w}" stroke-linecap="round"/>`
}
/**
 * Streamers start above the canvas, at -30, so their round ends don't show. The second list is
 * measured from the right edge and leans the other way. A wide canvas is less high, so there they
 * have 82 percent of the length.
 */
const hang = (W, tall) =>
  [
    [38, 560, C.coral],
    [104, 330, C.sun],
    [176, 470, C.mint],
    [256, 210, C.cream],
    [334, 130, C.coral],
  ]
    .map(([x, L, c], i) => streamer(x, -30, L * (tall ? 1 : 0.82), c, 15, 30, i % 2 ? 3 : -2))
    .join('') +
  [
    [34, 400, C.mint],
    [112, 560, C.sun],
    [186, 260, C.coral],
    [262, 350, C.cream],
    [340, 140, C.sun],
  ]
    .map(([x, L, c], i) => streamer(W - x, -30, L * (tall ? 1 : 0.82), c, 15, 30, i % 2 ? -3 : 2))
    .join('')
/** Decoration that leaves the guests free, for videos and full photos alike. */
export function frame(W, H) {
  const tall = H > W,
    cx = W / 2
  // On 1072 x 1920 this is the area below 480 and less than 461 from the middle, so confetti keeps
  // to the top and to narrow strips at the sides.
  const free = (x, y) => y > H * 0.25 && Math.abs(x - cx) < W * (tall ? 0.43 : 0.37) // nothing flies in front of the guests
  if (tall) {
    // The middle of the discs lies 670 under the lower edge, so only their tops show, as a hill:
    // the largest rises 1010 - 670 = 340 into the picture. The lettering on radius 790 has its top
    // 120 above the edge.
    const cy = H + 670
    return {
      W,
      H,
      art:
        hang(W, true) +
        confetti(W, 1400, 120, 41, bits, free) +
        rings(cx, cy, [
          [1010, C.sun],
          [972, C.coral],
          [934, C.cream],
          [898, C.deep],
        ]) +
        arcText('SUMMER PARTY', cx, cy, 790, { size: 112, fill: C.cream, spacing: 0.02 }) +
        text('20 JUNE 2026', cx, H - 48, { size: 25, spacing: 0.24, fill: C.mint }),
    }
  }
  // The badge in the lower left corner. Its outer radius is 318 * 0.82 = 261, more than the 218
  // and 200 to the edges, so it runs over both. Confetti keeps 290 away from its middle.
  const x = 218,
    y = H - 200,
    k = 0.82
  return {
    W,
    H,
    art:
      hang(W, false) +
      confetti(W, H, 130, 43, bits, (a, b) => free(a, b) || Math.hypot(a - x, b - y) < 290) +
      rings(x, y, [
        [318 * k, C.sun],
        [296 * k, C.coral],
        [274 * k, C.cream],
        [252 * k, C.deep],
      ]) +
      label(x, y, 252 * k),
  }
}
/** Four photos on two equal strips, cut in the middle. */
export function strip() {
  // The strip is 620 wide, and 44 + 532 + 44 fills it. The windows begin at 44, 414, 784 and 1154,
  // so the last one ends at 1504 and leaves 340 for the foot.
  const W = 1240,
    H = 1844,
    half = W / 2,
    [w, h, gap, top] = [532, 350, 20, 44],
    ys = [0, 1, 2, 3].map((i) => top + i * (h + gap))
  const box = (y) => `M44,${y}h${w}v${h}h${-w}Z`
  const bottom = ys[3] + h
  // The even-odd rule turns the four boxes into holes in the coloured sheet, through which the
  // photos show. Confetti is cut to the foot, so no piece hangs into the last window.
  const one =
    `<path fill-rule="evenodd" d="M0,0H${half}V${H}H0Z${ys.map(box).join('')}" fill="${C.deep}"/>` +
    '<clipPath id="foot">' +
    `<path d="M0,${bottom + gap}H${half}V${H}H0Z"/></clipPath><g clip-path="url(#foot)">` +
    confetti(half, H, 260, 45, bits, (x, y) => y < bottom + 40 || Math.hypot(x - half / 2, y - 1690) < 190) +
    `</g>${rings(half / 2, 1690, [
      [150, C.sun],
      [139, C.coral],
      [128, C.cream],
      [117, C.deep],
    ])}${label(half / 2, 1690, 117)}`
  // The slots list the left strip from top to bottom and then the right one. `photos` is 4 for 8
  // slots, so both strips show the same pictures.
  return {
    W,
    H,
    strip: true,
    photos: 4,
    // Under the frame, so that no white line shows.
    slots: [0, half].flatMap((x) => ys.map((y) => ({ x: x + 40, y: y - 4, w: w + 8, h: h + 8 }))),
    art: `${one}<g transform="translate(${half},0)">${one}</g>`,
  }
}
/** The lettering on a disc of radius r. */
const label = (x, y, r) => {
  // All sizes are made for a radius of 252 and scaled from there; the logo's 308 gives 1.22. The
  // two arrows are half a turn apart.
  const k = r / 252
  return (
    text('Summer', x, y - 2 * k, { font: 'party', size: 112 * k, fill: C.cream }) +
    text('Party', x, y + 94 * k, { font: 'party', size: 112 * k, fill: C.sun }) +
    turn(x, y, 214 * k, -150, -34, C.coral, 11 * k) +
    turn(x, y, 214 * k, 30, 146, C.mint, 11 * k)
  )
}
export const logo = () => ({
  W: 800,
  H: 800,
  art:
    rings(400, 400, [
      [392, C.sun],
      [364, C.coral],
      [336, C.cream],
      [308, C.deep],
    ]) + label(400, 400, 308),
})
export function background() {
  const R = 430
  // Painted in this order, so the children and the grandmother stand in front. Places are relative
  // to the middle of the disc at 0, 0.
  const people =
    cast.ivy({
      x: -262,
      y: -20,
      s: 0.86,
      tilt: 8,
      mouth: 'laugh',
      extra: ['hearts'],
      body: ['dress', C.coral],
      behind: hand(-138, -40, 'olive', -10),
    }) +
    cast.noah({
      x: 262,
      y: -30,
      s: 0.88,
      tilt: -7,
      mouth: 'laugh',
      eyes: 'happy',
      body: ['shirt', C.mint],
      behind: hand(138, -40, 'brown', 10, 1, C.mint),
    }) +
    cast.ada({ x: -96, y: -50, s: 0.92, tilt: 4, body: ['dress', '#8E6FB8'] }) +
    cast.tom({ x: 104, y: -72, s: 0.94, tilt: -4, mouth: 'laugh' }) +
    cast.leo({ x: -186, y: 186, s: 0.78, tilt: -5, body: ['tee', C.sea] }) +
    cast.oma({ x: 12, y: 120, s: 0.84, tilt: 2, mouth: 'laugh' }) +
    cast.mia({ x: 196, y: 196, s: 0.76, tilt: 5, eyes: 'happy', body: ['tee', C.red] })
  // None lies behind the header or the buttons.
  const [W, top, bottom] = [4000, -R * 0.4, R * 1.5]
  // The confetti is drawn in a group that is moved and enlarged by 1.8, so a piece's place is
  // converted in the same way before its distance is measured. A change to that group's transform
  // has to be repeated here.
  const near = (x, y) => Math.hypot(x * 1.8 - W / 2, y * 1.8 + top) < R * 1.6
  // The box is as high as the largest opaque disc, 2 * 1.42 R, so `backdrop` keeps the whole badge
  // visible. The clip path `stage` is open above the middle and follows the disc below it: heads
  // may rise over the rim, while bodies end at the round edge.
  return {
    fill: C.deep,
    box: [-R * 1.65, -R * 1.42, R * 3.3, R * 2.84],
    art:
      rings(0, 0, [
        [R * 2.32, '#124B5B'],
        [R * 1.9, '#155566'],
        [R * 1.5, C.teal],
      ]) +
      `<g transform="translate(${-W / 2},${top}) scale(1.8)">${confetti(W / 1.8, (bottom - top) / 1.8, 110, 7, bits, near)}</g>` +
      rings(0, 0, [
        [R * 1.42, C.deep],
        [R * 1.09, C.coral],
        [R * 1.05, C.cream],
        [R, C.sun],
      ]) +
      arcText('SUMMER PARTY', 0, 0, R * 1.165, { size: R * 0.235, fill: C.cream, spacing: 0.05 }) +
      turn(0, 0, R * 1.255, 22, 74, C.mint, R * 0.035) +
      turn(0, 0, R * 1.255, 106, 158, C.mint, R * 0.035) +
      `<clipPath id="stage"><path d="M${-R},0V${-R * 2}H${R}V0A${R},${R} 0 0 1 ${-R},0Z"/></clipPath><g clip-path="url(#stage)"><g style="filter:drop-shadow(14px 8px 0 rgba(40,20,30,.16))">${people}</g></g>`,
  }
}
/** What the guests' photos show together, from afar: large shapes that survive below hundreds of faces. */
export function mosaic() {
  // Uses the background's drawing, which is centred on 0, 0, and gives it a fixed canvas. What
  // lies beyond that is cut off by the SVG's view box.
  const [W, H, { art, fill }] = [4000, 3000, background()]
  return { W, H, fill, art: `<g transform="translate(${W / 2},${H / 2 + 60}) scale(2.4)">${art}</g>` }
}

// Example guests in front of the booth, 1920 x 1080. Heads in the middle third, so that an upright crop keeps the main faces.
import { balloon, cast, confetti, hand, person, rnd, svg } from './people.mjs'
/**
 * The arch, the wire of the lights and the places of the guests are written out for this size, so
 * changing these two numbers alone doesn't rescale a scene.
 */
export const W = 1920,
  H = 1080
const rect = (x, y, w, h, f, r = 0, o = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${f}" ${o}/>`
/** One guest who sways: `beat` seconds for one sway (a part of four seconds), `amp` degrees, `late` start. */
const sway = (inner, x, y, beat = 2, amp = 1.6, late = 0, hop = 0) =>
  `<g class="sway" style="transform-origin:${x}px ${y + 700}px;--a:${amp}deg;--h:${-hop}px;animation-duration:${beat}s;animation-delay:${-late}s">${inner}</g>`
/**
 * `sway` sets --a and --h on each guest. Halfway through a beat the guest leans furthest to one
 * side and is at the top of the hop. Beats of 1, 2 and 4 seconds and the drift of 4 all come round
 * after four seconds, so a film of that length loops without a jump.
 */
export const motion = `<style>.sway,.drift{animation:sway 2s ease-in-out infinite}.drift{animation-name:drift;animation-duration:4s}@keyframes sway{0%,100%{transform:rotate(calc(var(--a)*-1))}50%{transform:translateY(var(--h)) rotate(var(--a))}}@keyframes drift{0%,100%{transform:translateY(0)}50%{transform:translateY(-16px)}}</style>`
/**
 * The shadow has no blur, which gives a hard edge like cut paper. The filter works on the whole
 * group, so guests in it cast one common shadow on the wall and none on each other.
 */
const group = (inner, dx = 22, dy = 12, o = 0.16) =>
  `<g style="filter:drop-shadow(${dx}px ${dy}px 0 rgba(40,20,30,${o}))">${inner}</g>`
/**
 * `m` holds the beat, the degrees, the start and the hop for `sway`, in this order. The place is
 * needed twice: to draw the guest, and to set the pivot 700 units below it. For y = 470 the pivot
 * is at 1170, under the lower edge of the picture.
 */
const g = (k, x, y, s, m, o = {}) => sway(cast[k]({ x, y, s, ...o }), x, y, ...m)
/**
 * A raised hand for the `behind` option, in the guest's own coordinates. `side` is -1 or 1 and
 * mirrors both the offset and the turn: up(-1, 'olive', 14) puts it at -140, -40, leaning 14
 * degrees outwards.
 */
const up = (side, skin, r, sleeve, dx = 140, dy = -40, s = 1) => hand(side * dx, dy, skin, side * r, s, sleeve)
const weddingWall = () =>
  rect(0, 0, W, H, '#EBD5C8') +
  `<path d="M330,1080V630A630,630 0 0 1 1590,630V1080Z" fill="#F3E3D8"/>` +
  bulbs(-30, 62, '#BFA08E')
/**
 * Every second row is shifted by half a step, 30 units. The seed fixes the opacities, between 0.12
 * and 0.62, so the same seed gives the same wall.
 */
const sequins = (a, b, seed) => {
  const r = rnd(seed)
  let o = rect(0, 0, W, H, a)
  for (let y = 24, i = 0; y < H + 30; y += 60, i++)
    for (let x = 24 + (i % 2) * 30; x < W + 30; x += 60)
      o += `<circle cx="${x}" cy="${y}" r="25" fill="${b}" opacity="${(0.12 + r() * 0.5).toFixed(2)}"/>`
  return o
}
/**
 * The control point lies twice the dip below the ends, because a quadratic curve reaches only half
 * of the way to it: the wire hangs lowest at y + dip.
 */
const bulbs = (y, dip, wire = '#2B2238') => {
  let o = `<path d="M-20,${y}Q960,${y + dip * 2} 1940,${y}" fill="none" stroke="${wire}" stroke-width="7"/>`
  // The same curve worked out at t, so the bulbs follow the wire: 4 * t * (1 - t) is 1 in the
  // middle. Even steps in t are even steps in x, as the control point lies midway between the
  // ends. Each bulb hangs 20 units under the wire.
  for (let t = 0.03; t < 1; t += 0.0725) {
    const x = -20 + 1960 * t,
      yy = y + 4 * dip * t * (1 - t)
    o += `<circle cx="${x.toFixed(0)}" cy="${(yy + 20).toFixed(0)}" r="34" fill="#F9C873" opacity=".2"/><circle cx="${x.toFixed(0)}" cy="${(yy + 20).toFixed(0)}" r="15" fill="#FFE3AE"/>`
  }
  return o
}
/**
 * Negative delays start each balloon at another point of its drift; the six in use are spread from
 * 0 to 3.5 of the 4 seconds.
 */
const floats = (...b) =>
  b
    .map(([x, y, r, c], i) => `<g class="drift" style="animation-delay:-${i * 0.7}s">${balloon(x, y, r, c)}</g>`)
    .join('')

/**
 * Functions, so that a scene is built only when asked for. Within a group the first guest stands
 * at the back, and later ones cover earlier ones. The keys become file names under guests/.
 */
export const scenes = {
  // the couple
  couple: () =>
    weddingWall() +
    group(
      g('noah', 1130, 470, 1.62, [4, 1.2, 0], { tilt: -8, eyes: 'happy' }) +
        g('emma', 800, 520, 1.56, [4, 1.2, 1], { tilt: 9, eyes: 'dot', mouth: 'laugh' }),
    ),
  // the couple and their family
  family: () =>
    weddingWall() +
    group(
      g('opa', 1560, 470, 1.36, [4, 1.4, 0.4], { tilt: -6, eyes: 'happy', extra: ['stars'] }) +
        g('oma', 366, 520, 1.3, [4, 1.4, 2.4], { tilt: 7, mouth: 'laugh' }) +
        g('sara', 1350, 560, 1.18, [2, 1.4, 0.8], { tilt: -5 }) +
        g('tom', 566, 500, 1.26, [2, 1.4, 0], { tilt: 6, body: ['shirt', '#DCE6DA'], eyes: 'wink' }) +
        g('noah', 1106, 430, 1.42, [4, 1.2, 1], { tilt: -5, mouth: 'laugh' }) +
        g('emma', 822, 474, 1.36, [4, 1.2, 2], { tilt: 6, extra: ['flowers', 'hearts'] }) +
        g('mia', 972, 800, 1.14, [1, 1.6, 0, 14], {
          eyes: 'happy',
          body: ['tee', '#E59A86'],
          behind: up(-1, 'brown', 20, '#E59A86', 168, 0, 0.9) + up(1, 'brown', 20, '#E59A86', 168, 0, 0.9),
        }),
    ),
  // friends with props
  friends: () =>
    sequins('#4B2AB8', '#7752FE', 9) +
    bulbs(40, 50) +
    group(
      g('ivy', 420, 540, 1.36, [2, 2, 0.3], {
        tilt: 9,
        mouth: 'laugh',
        body: ['dress', '#F98370'],
        extra: ['hearts'],
        behind: up(-1, 'olive', 14),
      }) +
        g('lin', 1500, 550, 1.36, [2, 2, 1.2], {
          tilt: -8,
          eyes: 'wink',
          extra: ['crown'],
          behind: up(1, 'porcelain', 14, '#F05941'),
        }) +
        g('tom', 1130, 460, 1.5, [2, 1.4, 0], { tilt: -6, mouth: 'laugh', extra: ['stars'] }) +
        g('ada', 790, 520, 1.46, [2, 1.4, 1], { tilt: 6 }),
    ) +
    confetti(
      W,
      H,
      90,
      17,
      ['#F98370', '#F9B233', '#D8D4FF', '#54B385', '#fff'],
      (x, y) => y > 250 && x > 180 && x < 1740,
    ),
  // grandparents and grandchildren
  kids: () =>
    rect(0, 0, W, H, '#F7B7A3') +
    `<circle cx="960" cy="620" r="640" fill="#FAC8B8"/>` +
    floats(
      [170, 300, 104, '#F05941'],
      [372, 150, 78, '#F9B233'],
      [1750, 290, 110, '#7752FE'],
      [1540, 140, 76, '#fff'],
      [96, 660, 72, '#54B385'],
      [1836, 700, 70, '#F9B233'],
    ) +
    group(
      g('opa', 1230, 400, 1.38, [4, 1.3, 0], { tilt: -6, extra: ['crown'], eyes: 'happy' }) +
        g('oma', 700, 440, 1.36, [4, 1.3, 1.6], { tilt: 6, mouth: 'laugh', extra: ['hearts'] }) +
        g('leo', 490, 760, 1.26, [1, 1.8, 0.2, 12], {
          tilt: -5,
          extra: [['partyhat', '#7752FE']],
          behind: up(-1, 'light', 18, '#54B385', 126, 10, 0.9),
        }) +
        g('mia', 968, 740, 1.32, [1, 1.8, 0.6, 16], { eyes: 'happy', extra: [['partyhat', '#54B385']] }) +
        sway(
          person({
            x: 1430,
            y: 790,
            s: 1.2,
            skin: 'porcelain',
            bw: 0.66,
            hair: ['bob', '#1D1A22', '#57506A'],
            body: ['tee', '#8E8FFA'],
            mouth: 'laugh',
            extra: ['bowhair'],
            tilt: 5,
            behind: up(1, 'porcelain', 18, '#8E8FFA', 126, 10, 0.9),
          }),
          1430,
          790,
          1,
          1.8,
          0.4,
          12,
        ),
    ),
}
/**
 * The style comes with the drawing, so the guests move wherever the SVG is shown by itself.
 */
export const scene = (k) => svg(W, H, motion + scenes[k]())

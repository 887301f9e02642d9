// Leaves and flowers of the wedding.
const n = (v) => +v.toFixed(1)
export const green = { deep: '#5F7D62', leaf: '#7F9B7C', soft: '#A3B79A', pale: '#C3CFB8', stem: '#6D8668' }
/**
 * Four shades each, from dark to light. `rose` draws its curls with the first and its petals with
 * the other three, lighter towards the middle.
 */
export const bloom = {
  rose: ['#D9836E', '#E59A86', '#EEB2A0', '#F5C9BB'],
  clay: ['#B55F4A', '#C9705B', '#DB8A76', '#E6A292'],
  cream: ['#E7CDBC', '#F3DFD2', '#FAEDE4', '#FFF8F2'],
}
/**
 * SVG applies the list from the right: the drawing is scaled, then turned, then moved to x, y. The
 * scale keeps three decimals, because one would be too coarse: a rose of radius 52 has 52 / 98 =
 * 0.531, not 0.5.
 */
const at = (x, y, r, s, inner) =>
  `<g transform="translate(${n(x)},${n(y)}) rotate(${n(r)}) scale(${+s.toFixed(3)})">${inner}</g>`
/**
 * The leaf starts at its own origin and points along x for length l. The whole shape is painted in
 * c, then its lower half again in d as the shaded side. w is the distance of the control points,
 * and the edge reaches three quarters of it: 13 gives 9.75 on each side.
 */
const leaf = (x, y, r, l, w, c, d) =>
  at(
    x,
    y,
    r,
    1,
    `<path d="M0,0C${n(l * 0.2)},${n(-w)} ${n(l * 0.7)},${n(-w)} ${n(l)},0C${n(l * 0.7)},${n(w)} ${n(l * 0.2)},${n(w)} 0,0Z" fill="${c}"/><path d="M0,0C${n(l * 0.2)},${n(w)} ${n(l * 0.7)},${n(w)} ${n(l)},0Z" fill="${d}"/>`,
  )
/** Point and direction on a gently bent stem of length L. */
const stem = (L, bend) => (t) => [
  L * t,
  -Math.sin(t * Math.PI * 0.9) * bend,
  (Math.atan2(-Math.cos(t * Math.PI * 0.9) * Math.PI * 0.9 * bend, L) * 180) / Math.PI,
]
/** Olive sprig: narrow leaves in pairs. */
export function olive(x, y, r, L = 260, { bend = 26, s = 1, c = green.leaf, d = green.deep, k = 1 } = {}) {
  // One pair of leaves for about every 30 units: the usual length of 260 gives 9 pairs.
  const p = stem(L, bend),
    m = Math.round(L / 30)
  let o = `<path d="M0,0${[0.25, 0.5, 0.75, 1]
    .map((t) => {
      const q = p(t)
      return `L${n(q[0])},${n(q[1])}`
    })
    .join('')}" fill="none" stroke="${green.stem}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>`
  for (let i = 1; i <= m; i++) {
    // Dividing by a little more than m keeps the last pair off the tip, where the single end leaf
    // goes: with 9 pairs it sits at 9 / 9.3 = 0.97 of the length.
    const t = i / (m + 0.3),
      [a, b, g] = p(t),
      l = (58 - 26 * t) * k,
      w = (13 - 4 * t) * k
    // Leaves open 44 degrees from the stem at its base and close to about 34 at the tip, while
    // they get shorter and narrower. Odd and even pairs swap their colours, so neighbours stay
    // distinct.
    o +=
      leaf(a, b, g - 44 + 10 * t, l, w, i % 2 ? c : green.soft, i % 2 ? d : c) +
      leaf(a + 8, b, g + 44 - 10 * t, l, w, i % 2 ? green.soft : c, i % 2 ? c : d)
  }
  // The end leaf follows the stem's own direction and starts 3 units before its end, so no gap
  // shows.
  const e = p(1)
  return at(x, y, r, s, o + leaf(e[0] - 3, e[1], e[2], 36 * k, 9 * k, green.soft, c))
}
/** Eucalyptus: round, pale leaves. */
export function euca(x, y, r, L = 220, { bend = 20, s = 1 } = {}) {
  const p = stem(L, bend),
    m = Math.round(L / 34)
  let o = `<path d="M0,0${[0.25, 0.5, 0.75, 1]
    .map((t) => {
      const q = p(t)
      return `L${n(q[0])},${n(q[1])}`
    })
    .join('')}" fill="none" stroke="#93A88C" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>`
  for (let i = 1; i <= m; i++) {
    // Here the last pair sits right at the tip, since no end leaf follows.
    const t = i / m,
      [a, b, g] = p(t),
      q = 20 - 8 * t
    // One leaf on each side, 62 degrees off the stem. The ellipse is centred at its own radius, so
    // its edge touches the stem. The comparison counts as 0 or 1, which gives the two leaves of a
    // pair different colours and swaps them from pair to pair.
    for (const e of [-1, 1])
      o += at(
        a,
        b,
        g + e * 62,
        1,
        `<ellipse cx="${n(q)}" cy="0" rx="${n(q)}" ry="${n(q * 0.86)}" fill="${(i + (e > 0)) % 2 ? green.pale : '#B3C3AB'}"/><path d="M2,0H${n(q * 1.5)}" stroke="#93A88C" stroke-width="2" stroke-linecap="round" opacity=".7"/>`,
      )
  }
  return at(x, y, r, s, o)
}
/** Rose seen from above: three rings of petals and a curl. */
export function rose(x, y, r, c = bloom.rose, turn = 0) {
  // Puts m circles at equal angles around the middle and goes through the colours in turn. The
  // rings are joined from the outside in, as later circles cover earlier ones.
  const ring = (m, rad, size, off, cols) =>
    Array.from({ length: m }, (_, i) => {
      const a = (i / m) * Math.PI * 2 + off
      return `<circle cx="${n(Math.cos(a) * rad)}" cy="${n(Math.sin(a) * rad)}" r="${size}" fill="${cols[i % cols.length]}"/>`
    }).join('')
  const o =
    ring(6, 52, 46, 0, [c[1], c[2]]) +
    `<circle r="66" fill="${c[1]}"/>` +
    ring(5, 34, 34, 0.5, [c[2], c[3]]) +
    `<circle cx="2" cy="2" r="40" fill="${c[2]}"/><circle cx="-3" cy="-4" r="32" fill="${c[3]}"/><path d="M-19,2C-19,-22 16,-24 18,-3C19,14 -6,17 -7,2C-7,-7 5,-8 6,0" fill="none" stroke="${c[0]}" stroke-width="6.5" stroke-linecap="round"/><path d="M-34,14C-26,36 14,40 30,18" fill="none" stroke="${c[0]}" stroke-width="5" stroke-linecap="round" opacity=".55"/>`
  // The outer petals reach 52 + 46 = 98 units, so dividing by 98 makes r the real radius of the
  // flower.
  return at(x, y, turn, r / 98, o)
}
/** Small open blossom. */
export function daisy(x, y, r, c = '#FFF6EF', turn = 0, d = '#F3DFD2') {
  let o = ''
  // Five petals, 72 degrees apart. Each reaches from the middle to 54 units, which is why the
  // scale below is r / 54.
  for (let i = 0; i < 5; i++)
    o += `<ellipse cx="0" cy="-27" rx="22" ry="27" fill="${i % 2 ? c : d}" transform="rotate(${i * 72})"/>`
  return at(x, y, turn, r / 54, `${o}<circle r="12" fill="#E3A23C"/><circle r="5" fill="#C98522"/>`)
}
/** Twig with berries. */
export function berries(x, y, r, L = 130, { s = 1, c = '#C9705B' } = {}) {
  let o = `<path d="M0,0Q${L * 0.5},-14 ${L},0" fill="none" stroke="${green.stem}" stroke-width="4" stroke-linecap="round"/>`
  // Each berry has a place along the twig, as a part of L, and a fixed height beside it. A longer
  // twig spreads the berries but makes neither them nor their stalks larger.
  for (const [t, dy] of [
    [0.45, -30],
    [0.62, 24],
    [0.8, -24],
    [1, 4],
  ])
    o += `<path d="M${n(L * t - 20)},-8L${n(L * t)},${dy}" stroke="${green.stem}" stroke-width="3" stroke-linecap="round"/><circle cx="${n(L * t)}" cy="${dy}" r="10" fill="${c}"/><circle cx="${n(L * t - 3)}" cy="${dy - 3}" r="3" fill="#fff" opacity=".5"/>`
  return at(x, y, r, s, o)
}
/** Bouquet for a corner: it opens towards `dir` (degrees) and reaches about 330 units along both edges. */
export function corner(x, y, dir, s = 1, flip = false) {
  // The order is the depth: sprigs lie at the back, berries over them and flowers on top. All of
  // it opens towards positive x, and the group below turns that to `dir`.
  const o =
    olive(20, -30, -62, 300, { bend: -20 }) +
    olive(10, 34, 58, 330, { bend: 24 }) +
    euca(30, -20, -34, 230) +
    euca(30, 20, 32, 250, { bend: -16 }) +
    olive(40, 0, 6, 190, { bend: 12 }) +
    olive(0, -60, -92, 250, { bend: -22, k: 0.9 }) +
    olive(0, 60, 90, 260, { bend: 22, k: 0.9 }) +
    berries(70, -60, -48, 120) +
    berries(60, 70, 62, 120) +
    rose(26, -112, 52, bloom.cream, 20) +
    rose(24, 104, 60, bloom.clay, 200) +
    rose(62, 0, 84, bloom.rose) +
    daisy(120, -78, 30) +
    daisy(124, 74, 26, '#FFF1E6', 30) +
    rose(96, 112, 32, bloom.cream, 80) +
    daisy(78, -142, 20, '#FFF1E6', 50)
  // `flip` mirrors the bouquet across its own axis before it is turned, so it still opens towards
  // `dir` with its upper and lower halves exchanged.
  return `<g transform="translate(${x},${y}) rotate(${dir}) scale(${s},${flip ? -s : s})">${o}</g>`
}

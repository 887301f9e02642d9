// Flat people: skins, hair, faces, clothes and props. `cast` holds the guests who come back in every picture.
let uid = 0
const S = {
  // skin, shade, blush
  porcelain: ['#F8D9C4', '#E9B99C', '#F08C84'],
  light: ['#F3C6A2', '#DDA078', '#E8776A'],
  olive: ['#DDA577', '#C2845A', '#D5604F'],
  brown: ['#A9683F', '#8A4F2D', '#B5452F'],
  deep: ['#744427', '#573019', '#9C3A2A'],
}
const INK = '#2B2233'
const circ = (x, y, r, f, o = '') => `<circle cx="${x}" cy="${y}" r="${r}" fill="${f}" ${o}/>`
const path = (d, f, o = '') => `<path d="${d}" fill="${f}" ${o}/>`
const line = (d, c, w, o = '') =>
  `<path d="${d}" fill="none" stroke="${c}" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round" ${o}/>`

/**
 * The head sits around 0, 0: about 70 to each side, its top near -75 and its chin at 90. Hair,
 * faces and extras are written for these numbers, so a new outline means adjusting them too.
 */
const HEAD = 'M-70,-20 C-72,-94 72,-94 70,-20 C69,40 42,90 0,90 C-42,90 -69,40 -70,-20Z'

/**
 * Each style takes a colour and, where it has strands or highlights, a second one. `back` is
 * painted before the body and `front` after the face, which lets long hair fall behind the
 * shoulders and still frame the forehead.
 */
const hair = {
  short: (c, d) => ({
    back: `<ellipse cx="0" cy="-28" rx="76" ry="80" fill="${c}"/>`,
    front:
      path(
        'M-78,-2 C-92,-112 -40,-128 6,-122 C62,-120 92,-76 78,-2 C74,-26 68,-42 56,-54 C20,-44 -22,-48 -46,-66 C-56,-48 -70,-30 -78,-2Z',
        c,
      ) + line('M-34,-92 C-4,-104 34,-100 56,-78', d, 5, 'opacity=".5"'),
  }),
  quiff: (c, d) => ({
    back: `<ellipse cx="0" cy="-28" rx="76" ry="84" fill="${c}"/>`,
    front:
      path(
        'M-77,0 C-84,-60 -80,-86 -62,-100 C-64,-140 10,-158 52,-130 C86,-112 88,-60 77,0 C73,-28 66,-48 50,-60 C14,-56 -30,-62 -50,-72 C-62,-50 -72,-28 -77,0Z',
        c,
      ) + line('M-46,-104 C-20,-132 26,-134 48,-112', d, 5, 'opacity=".5"'),
  }),
  long: (c, d) => ({
    back: path(
      'M-90,-20 C-100,-140 100,-140 90,-20 C92,50 116,110 100,196 C60,216 -60,216 -100,196 C-116,110 -92,50 -90,-20Z',
      c,
    ),
    front:
      path('M-14,-104 C-70,-112 -98,-60 -84,52 C-80,6 -62,-42 -14,-104Z', c) +
      path('M-18,-104 C60,-124 100,-60 84,52 C80,2 52,-48 -18,-104Z', c) +
      line('M92,30 C94,90 104,120 96,170', d, 5, 'opacity=".45"') +
      line('M-92,40 C-94,90 -102,120 -96,160', d, 5, 'opacity=".45"'),
  }),
  wavy: (c, _d) => ({
    back: path(
      'M-88,-24 C-98,-136 98,-136 88,-24 C118,10 92,44 112,78 C118,116 84,128 62,122 L-62,122 C-84,128 -118,116 -112,78 C-92,44 -118,10 -88,-24Z',
      c,
    ),
    front:
      path('M20,-106 C-60,-122 -104,-64 -86,40 C-78,-10 -40,-40 20,-106Z', c) +
      path('M16,-106 C76,-112 100,-54 86,40 C80,-4 64,-50 16,-106Z', c),
  }),
  bun: (c, d) => ({
    back: circ(0, -122, 38, c),
    front:
      path('M-76,0 C-88,-120 88,-120 76,0 C68,-44 44,-66 0,-68 C-44,-66 -68,-44 -76,0Z', c) +
      line('M-22,-128 C-6,-146 18,-144 26,-126', d, 5, 'opacity=".5"'),
  }),
  updo: (c, d) => ({
    back:
      path('M-84,-30 C-92,-140 92,-140 84,-30 C92,20 70,60 56,66 L-56,66 C-70,60 -92,20 -84,-30Z', c) +
      circ(34, -118, 36, c) +
      circ(-6, -126, 32, c),
    front:
      path('M-30,-98 C-80,-100 -94,-44 -78,18 C-72,-26 -50,-54 -30,-98Z', c) +
      path('M-34,-98 C40,-122 96,-70 78,18 C72,-20 30,-52 -34,-98Z', c) +
      line('M14,-138 C34,-146 54,-132 54,-112', d, 5, 'opacity=".5"'),
  }),
  afro: (c, _d) => {
    let b = circ(0, -44, 112, c)
    for (let i = 0; i < 15; i++) {
      // With y pointing down, the angles from one to two times pi are the upper half. These 15
      // circles go a little beyond it on both sides, to give the ball of hair a bumpy edge.
      const a = Math.PI * (0.94 + (i / 14) * 1.12)
      b += circ(Math.cos(a) * 106, -44 + Math.sin(a) * 104, 26, c)
    }
    b += circ(-96, 0, 28, c) + circ(96, 0, 28, c)
    let f = ''
    for (let i = 0; i < 9; i++) {
      // A smaller row along the forehead, painted over the face to soften the hairline.
      const a = Math.PI * (1.06 + (i / 8) * 0.88)
      f += circ(Math.cos(a) * 72, -14 + Math.sin(a) * 68, 19, c)
    }
    return { back: b, front: f }
  },
  curls: (c, d) => {
    // Three rows over the top of the head: 11 large curls outside, 7 smaller ones inside, and 6
    // short strokes on top. They are added after the plain cap in `front`, which closes the gaps
    // between them.
    let f = ''
    for (let i = 0; i < 11; i++) {
      const a = Math.PI * (0.98 + (i / 10) * 1.04)
      f += circ(Math.cos(a) * 78, -16 + Math.sin(a) * 80, 25, c)
    }
    for (let i = 0; i < 7; i++) {
      const a = Math.PI * (1.14 + (i / 6) * 0.72)
      f += circ(Math.cos(a) * 50, -22 + Math.sin(a) * 64, 22, c)
    }
    for (let i = 0; i < 6; i++) {
      const a = Math.PI * (1.12 + (i / 5) * 0.76)
      f += line(`M${Math.cos(a) * 74 - 9},${-20 + Math.sin(a) * 76} q9,-12 18,0`, d, 4, 'opacity=".55"')
    }
    return {
      back: `<ellipse cx="0" cy="-34" rx="84" ry="74" fill="${c}"/>`,
      front: path('M-66,-36 C-60,-104 60,-104 66,-36 C40,-62 -30,-66 -66,-36Z', c) + f,
    }
  },
  pigtails: (c, _d) => ({
    back:
      circ(-112, -20, 36, c) +
      circ(112, -20, 36, c) +
      path('M-112,8 q-26,50 4,78 q26,-30 18,-78Z', c) +
      path('M112,8 q26,50 -4,78 q-26,-30 -18,-78Z', c),
    front:
      path('M-77,0 C-90,-118 90,-118 77,0 C72,-36 60,-50 50,-54 C20,-40 -20,-40 -50,-54 C-60,-50 -72,-36 -77,0Z', c) +
      circ(-86, -24, 9, '#F05941') +
      circ(86, -24, 9, '#F05941'),
  }),
  kid: (c, _d) => ({
    back: `<ellipse cx="0" cy="-24" rx="75" ry="66" fill="${c}"/>`,
    front:
      path(
        'M-78,4 C-94,-118 94,-122 78,4 C74,-24 70,-34 62,-40 C50,-30 34,-46 20,-36 C4,-28 -12,-46 -26,-36 C-40,-28 -52,-42 -62,-38 C-70,-30 -74,-20 -78,4Z',
        c,
      ) + line('M2,-84 q2,-24 20,-28', c, 10),
  }),
  bald: (c) => ({
    back: '',
    front:
      path('M-78,14 C-92,-10 -90,-44 -72,-54 C-72,-30 -70,-10 -70,6Z', c) +
      path('M78,14 C92,-10 90,-44 72,-54 C72,-30 70,-10 70,6Z', c),
  }),
  bob: (c, d) => ({
    back: path(
      'M-90,-24 C-100,-138 100,-138 90,-24 C100,20 104,54 92,78 C60,92 -60,92 -92,78 C-104,54 -100,20 -90,-24Z',
      c,
    ),
    front:
      path('M-84,46 C-98,-120 98,-120 84,46 C80,-4 76,-30 64,-44 C26,-34 -26,-34 -64,-44 C-76,-30 -80,-4 -84,46Z', c) +
      line('M-40,-86 C-10,-100 30,-98 52,-82', d, 5, 'opacity=".45"'),
  }),
  // The even-odd rule cuts the opening for the face out of the front piece, so the cloth can be
  // painted over the head and still show the features. `person` leaves out the ears for this
  // style.
  hijab: (c, d) => ({
    back: path('M-96,-20 C-104,-140 104,-140 96,-20 C100,60 130,120 140,190 L-140,190 C-130,120 -100,60 -96,-20Z', c),
    front:
      `<path fill-rule="evenodd" d="M-96,-10 C-108,-144 108,-144 96,-10 C98,60 76,112 0,128 C-76,112 -98,60 -96,-10Z M-62,-14 C-62,60 -36,86 0,86 C36,86 62,60 62,-14 C60,-78 -60,-78 -62,-14Z" fill="${c}"/>` +
      line('M-84,40 C-60,110 10,140 86,128', d, 6, 'opacity=".5"') +
      line('M-72,-74 C-40,-112 30,-112 62,-84', d, 5, 'opacity=".4"'),
  }),
}

// The boy's hair without the strand that stands up at the crown, as that would stick out around a
// hat. The pattern looks for the start of that path, M2,-84; if it changes in `kid`, nothing is
// removed here and the strand stays.
hair.kidhat = (c, d) => {
  const h = hair.kid(c, d)
  return { ...h, front: h.front.replace(/<path d="M2,-84[^>]*>/, '') }
}

function mouth(m, _shade) {
  // Clip paths are found by id across a whole page, so each mouth takes a new number from the
  // counter that `person` uses too. It isn't reset between pictures: another guest drawn earlier
  // in a run changes the ids in every file written after it that has people in it.
  const id = `m${++uid}`
  const big = 'M-34,36 Q0,50 34,36 Q34,80 0,80 Q-34,80 -34,36Z'
  const mid = 'M-27,42 Q0,54 27,42 Q25,70 0,70 Q-25,70 -27,42Z'
  if (m === 'laugh' || m === 'smile') {
    const d = m === 'laugh' ? big : mid
    // The dark shape comes first, then the tongue at the bottom and the teeth at the top. Both are
    // larger than the mouth and are cut to it by the clip path, so they fit its curve without
    // outlines of their own.
    return (
      `<clipPath id="${id}"><path d="${d}"/></clipPath>` +
      path(d, '#7C2230') +
      `<g clip-path="url(#${id})">` +
      `<ellipse cx="0" cy="${m === 'laugh' ? 86 : 76}" rx="22" ry="17" fill="#EE7C86"/>` +
      path(
        `M-36,30 H36 V${m === 'laugh' ? 50 : 53} Q0,${m === 'laugh' ? 63 : 64} -36,${m === 'laugh' ? 50 : 53}Z`,
        '#fff',
      ) +
      '</g>'
    )
  }
  if (m === 'oh')
    return `<ellipse cx="0" cy="56" rx="15" ry="19" fill="#7C2230"/><ellipse cx="0" cy="66" rx="10" ry="8" fill="#EE7C86"/>`
  if (m === 'kiss') return path('M-10,50 q5,-7 10,-1 q5,-6 10,1 q-4,12 -10,12 q-6,0 -10,-12Z', '#C7404F')
  // Any other name ends here, as a closed smile.
  return line('M-24,48 Q0,68 24,48', INK, 6)
}
function eyes(e) {
  // `arc` is a closed, smiling eye and `dot` an open one with a glint. Both take the horizontal
  // place, so -30 and 30 make a pair.
  const arc = (x) => line(`M${x - 14},0 Q${x},-16 ${x + 14},0`, INK, 6.5)
  const dot = (x) => `<ellipse cx="${x}" cy="-4" rx="8" ry="10" fill="${INK}"/>${circ(x + 3, -8, 3, '#fff')}`
  if (e === 'happy') return arc(-30) + arc(30)
  if (e === 'wink') return dot(-30) + line('M17,-4 Q30,4 44,-6', INK, 6.5)
  if (e === 'wide')
    return (
      `<ellipse cx="-30" cy="-5" rx="9" ry="12" fill="${INK}"/>` +
      circ(-27, -10, 3.4, '#fff') +
      `<ellipse cx="30" cy="-5" rx="9" ry="12" fill="${INK}"/>` +
      circ(33, -10, 3.4, '#fff')
    )
  // Also the answer for a name that isn't known.
  return dot(-30) + dot(30)
}
/**
 * Things worn on the head, in its coordinates. `person` adds them after the front hair and inside
 * the group that tilts, so they cover the hair and move with the head.
 */
export const extras = {
  glasses: () =>
    `<g fill="#fff" fill-opacity=".18" stroke="${INK}" stroke-width="5"><circle cx="-31" cy="-3" r="25"/><circle cx="31" cy="-3" r="25"/></g>` +
    line('M-7,-6 Q0,-12 7,-6 M-56,-8 L-72,-14 M56,-8 L72,-14', INK, 5),
  goldglasses: () =>
    `<g fill="#fff" fill-opacity=".2" stroke="#B9863B" stroke-width="4.5"><rect x="-58" y="-24" width="50" height="42" rx="18"/><rect x="8" y="-24" width="50" height="42" rx="18"/></g>` +
    line('M-8,-8 Q0,-13 8,-8', '#B9863B', 4.5),
  hearts: () => {
    const h = (x) =>
      path(
        `M${x},26 C${x - 48},-2 ${x - 34},-36 ${x - 15},-34 C${x - 5},-34 ${x},-26 ${x},-20 C${x},-26 ${x + 5},-34 ${x + 15},-34 C${x + 34},-36 ${x + 48},-2 ${x},26Z`,
        '#F05941',
      )
    return (
      h(-35) +
      h(35) +
      line('M-8,-12 Q0,-17 8,-12', '#F05941', 7) +
      line('M-50,-18 l10,-5 M20,-18 l10,-5', '#fff', 5, 'opacity=".7"')
    )
  },
  stars: () => {
    const s = (x) => {
      let d = ''
      // Ten corners, 36 degrees apart, that alternate between radius 37 and 17. Starting at minus
      // 90 degrees puts the first point at the top.
      for (let i = 0; i < 10; i++) {
        const r = i % 2 ? 17 : 37,
          a = -Math.PI / 2 + (i * Math.PI) / 5
        d += `${(i ? 'L' : 'M') + (x + Math.cos(a) * r).toFixed(1)},${(-4 + Math.sin(a) * r).toFixed(1)}`
      }
      return (
        path(`${d}Z`, '#F9B233', 'stroke="#F9B233" stroke-width="7" stroke-linejoin="round"') +
        circ(x, -3, 13, '#3A2A12', 'opacity=".55"')
      )
    }
    return s(-35) + s(35)
  },
  // The colour is optional: a plain 'partyhat' gives violet, and a pair of name and colour sets
  // it.
  partyhat: (c = '#7752FE') =>
    `<g transform="rotate(-12) translate(0,-78)">` +
    path('M-46,6 L0,-124 L46,6 Q0,24 -46,6Z', c) +
    path('M-34,-30 L34,-26 L28,-44 L-26,-50Z', '#fff', 'opacity=".85"') +
    path('M-18,-76 L19,-72 L13,-88 L-12,-92Z', '#fff', 'opacity=".85"') +
    circ(0, -126, 16, '#F9B233') +
    '</g>',
  crown: () =>
    `<g transform="rotate(6) translate(0,-84)">` +
    path('M-54,10 L-62,-52 L-30,-24 L0,-66 L30,-24 L62,-52 L54,10 Q0,24 -54,10Z', '#F9B233') +
    circ(-62, -56, 8, '#F05941') +
    circ(0, -70, 9, '#F05941') +
    circ(62, -56, 8, '#F05941') +
    '</g>',
  flowers: () => {
    let o = ''
    const P = [
      [-66, -62, 15, '#F6E7DF'],
      [-42, -86, 18, '#F2B8A6'],
      [-10, -98, 19, '#FFF6EF'],
      [24, -97, 17, '#E88F7C'],
      [52, -82, 17, '#FFF1E6'],
      [72, -58, 13, '#F2B8A6'],
    ]
    // All leaves come before the first blossom, so that no leaf covers a neighbouring flower.
    for (const [x, y, r] of P)
      o += `<ellipse cx="${x - r}" cy="${y - 3}" rx="13" ry="6" fill="#7F9B7C" transform="rotate(-30 ${x - r} ${y})"/><ellipse cx="${x + r}" cy="${y - 3}" rx="13" ry="6" fill="#93AD8C" transform="rotate(30 ${x + r} ${y})"/>`
    for (const [x, y, r, c] of P) {
      // Five overlapping circles around the middle make one blossom; its centre is painted last,
      // over the place where they meet.
      for (let i = 0; i < 5; i++) {
        const a = (i * Math.PI * 2) / 5
        o += circ((x + Math.cos(a) * r * 0.55).toFixed(1), (y + Math.sin(a) * r * 0.55).toFixed(1), r * 0.6, c)
      }
      o += circ(x, y, r * 0.34, '#E3A23C')
    }
    return o
  },
  // Adds nothing, because a veil has to lie behind the body: `person` draws it from its own option
  // `veil`.
  veil: () => '',
  bowhair: () =>
    path(
      'M0,-96 C-40,-132 -52,-92 -46,-76 C-36,-70 -14,-80 0,-90 C14,-80 36,-70 46,-76 C52,-92 40,-132 0,-96Z',
      '#F05941',
    ) + circ(0, -92, 10, '#C7402B'),
  earrings: () => circ(-74, 34, 7, '#F3C65C') + circ(74, 34, 7, '#F3C65C'),
  moustache: () => path('M0,34 C-16,20 -44,26 -58,42 C-36,56 -12,52 0,42 C12,52 36,56 58,42 C44,26 16,20 0,34Z', INK),
}
/**
 * Clothes get the skin, up to two colours and a tie; a colour that isn't given falls back to the
 * default where there is one. They reach down to 600, so a guest has to be placed where the lower
 * edge or something else hides the end. Neck and shoulders are already painted in the skin's
 * colour, which shows wherever a neckline is open.
 */
export const body = {
  suit: (_sk, c, c2 = '#fff', tie = INK) =>
    path('M-50,122 C-100,138 -158,146 -176,220 L-196,600 L196,600 L176,220 C158,146 100,138 50,122Z', c) +
    path('M-46,112 L0,286 L46,112 Q0,140 -46,112Z', c2) +
    path('M-50,116 L-84,178 L-54,190 L0,300 L-30,170Z', c, 'style="filter:brightness(1.22)"') +
    path('M50,116 L84,178 L54,190 L0,300 L30,170Z', c, 'style="filter:brightness(1.22)"') +
    path(
      'M0,152 C-14,136 -42,132 -44,142 L-44,172 C-42,182 -14,172 0,160 C14,172 42,182 44,172 L44,142 C42,132 14,136 0,152Z',
      tie,
    ) +
    circ(0, 156, 9, tie) +
    path('M96,232 l40,-6 l-6,26 l-32,2Z', '#fff', 'opacity=".9"'),
  tee: (_sk, c) =>
    path(
      'M-54,124 C-100,136 -156,146 -174,216 L-196,600 L196,600 L174,216 C156,146 100,136 54,124 Q0,176 -54,124Z',
      c,
    ) +
    line('M-54,124 Q0,176 54,124', 'rgba(0,0,0,.14)', 6) +
    line('M-128,260 L-134,420 M128,260 L134,420', 'rgba(0,0,0,.1)', 6),
  shirt: (_sk, c) =>
    path('M-50,120 C-100,136 -156,146 -174,216 L-196,600 L196,600 L174,216 C156,146 100,136 50,120 L0,186Z', c) +
    path('M-52,112 L-66,152 L-18,196 L0,176Z M52,112 L66,152 L18,196 L0,176Z', c, 'style="filter:brightness(.9)"') +
    line('M0,190 V600', 'rgba(0,0,0,.16)', 5) +
    circ(0, 240, 6, 'rgba(255,255,255,.8)') +
    circ(0, 310, 6, 'rgba(255,255,255,.8)') +
    circ(0, 380, 6, 'rgba(255,255,255,.8)'),
  dress: (_sk, c) =>
    path(
      'M-128,300 C-120,240 -104,190 -92,150 L-70,146 C-62,200 -34,232 0,232 C34,232 62,200 70,146 L92,150 C104,190 120,240 128,300 L158,600 L-158,600Z',
      c,
    ) + line('M-128,290 C-132,380 -146,480 -152,600 M128,290 C132,380 146,480 152,600', 'rgba(0,0,0,.08)', 7),
  // The necklace is seven pearls, 16 apart, from -48 to 48. The sine is 0 at both ends and 1 in
  // the middle, so the row sinks from 148 to 170.
  bride: (_sk, c = '#FFFBF5') =>
    path(
      'M-134,286 C-112,236 -66,214 -40,222 C-20,230 -10,244 0,250 C10,244 20,230 40,222 C66,214 112,236 134,286 L160,600 L-160,600Z',
      c,
    ) +
    line('M-100,262 Q-50,300 0,286 Q50,300 100,262', '#E9DCCB', 5) +
    line('M-110,310 Q-50,350 0,334 Q50,350 110,310', '#E9DCCB', 4, 'opacity=".7"') +
    [...Array(7)]
      .map((_, i) =>
        circ(-48 + i * 16, 148 + Math.sin((i / 6) * Math.PI) * 22, 5, '#fff', 'stroke="#E2D3BF" stroke-width="1.5"'),
      )
      .join(''),
  turtle: (_sk, c) =>
    path(
      'M-40,84 Q0,104 40,84 L42,108 C76,132 158,136 176,214 L196,600 L-196,600 L-176,214 C-158,136 -76,132 -42,108Z',
      c,
    ) + line('M-42,104 Q0,124 42,104', 'rgba(0,0,0,.12)', 5),
  // The top below is painted whole in the second colour, and the two halves of the cardigan over
  // it leave a gap in the middle. The pearls go last, on top of both.
  cardigan: (_sk, c, c2 = '#fff') =>
    path(
      'M-54,124 C-100,136 -156,146 -174,216 L-196,600 L196,600 L174,216 C156,146 100,136 54,124 Q0,176 -54,124Z',
      c2,
    ) +
    path(
      'M-54,122 C-100,136 -158,146 -176,220 L-198,600 L-26,600 L-14,300 C-20,230 -34,170 -54,122Z M54,122 C100,136 158,146 176,220 L198,600 L26,600 L14,300 C20,230 34,170 54,122Z',
      c,
    ) +
    [...Array(7)]
      .map((_, i) =>
        circ(-42 + i * 14, 150 + Math.sin((i / 6) * Math.PI) * 20, 6, '#FBF3E6', 'stroke="#D8C7AD" stroke-width="1.5"'),
      )
      .join(''),
}
/**
 * Builds one guest from options that all have a default. It looks up the parts first and then
 * joins them from back to front in a single group, which carries place, turn, size and mirroring.
 * Since the defaults are chosen with ||, a size of 0 counts as not given.
 */
export function person(o) {
  // An unknown name of a skin has no entry to take apart and throws here.
  const [skin, shade, blush] = S[o.skin || 'light']
  // `hair` is a list of style, colour and highlight, each of which may be left out from the end.
  // The main colour is also that of the eyebrows, unless `brow` is set.
  const hc = o.hair?.[1] || '#4A2E22',
    hd = o.hair?.[2] || 'rgba(255,255,255,.55)'
  const h = hair[o.hair?.[0] || 'short'](hc, hd)
  // Its own clip path for the shading on the right side of the face; see `mouth` for why the
  // number has to be new each time.
  const id = `f${++uid}`
  // An entry is either a name or a list of name and colour. They are painted in the order given,
  // so a later one covers an earlier one.
  const ex = (o.extra || []).map((e) => (Array.isArray(e) ? extras[e[0]](e[1]) : extras[e]())).join('')
  const veil = o.veil
    ? path(
        'M-40,-112 C-150,-90 -170,120 -210,420 L-230,600 L230,600 L210,420 C170,120 150,-90 40,-112Z',
        '#fff',
        'opacity=".5"',
      )
    : ''
  // Painted before the mouth and nose, which stay visible on it. It reaches to 114, below the chin
  // at 90.
  const beard = o.beard
    ? path(
        'M-71,-12 C-74,72 -44,114 0,114 C44,114 74,72 71,-12 C64,18 52,26 34,28 C16,20 -16,20 -34,28 C-52,26 -64,18 -71,-12Z',
        o.beard,
      )
    : ''
  const b = o.body || ['tee', '#7752FE']
  // From back to front: veil, `behind`, back hair, body, head, `front`. Only the body is narrowed
  // by `bw`, so a child has small shoulders under a head of full size. The head turns around 0,
  // 80, just above the chin, and so stays on the neck when tilted. `front` lies outside the tilted
  // group: it follows the guest but not the head.
  return (
    `<g transform="translate(${o.x || 0},${o.y || 0}) rotate(${o.rot || 0}) scale(${(o.flip ? -1 : 1) * (o.s || 1)},${o.s || 1})">${veil}${o.behind || ''}${h.back}<g transform="scale(${o.bw || 0.86},1)">` +
    path(
      'M-32,60 L-34,112 C-70,136 -150,142 -168,214 L-190,600 L190,600 L168,214 C150,142 70,136 34,112 L32,60Z',
      skin,
    ) +
    path('M-32,74 Q0,104 32,74 L33,104 Q0,136 -33,104Z', shade, 'opacity=".75"') +
    body[b[0]](skin, b[1], b[2], b[3]) +
    '</g>' +
    `<g transform="rotate(${o.tilt || 0} 0 80)">` +
    (o.hair?.[0] === 'hijab'
      ? ''
      : circ(-71, 4, 16, skin) +
        circ(71, 4, 16, skin) +
        circ(-71, 5, 8, shade, 'opacity=".6"') +
        circ(71, 5, 8, shade, 'opacity=".6"')) +
    `<clipPath id="${id}"><path d="${HEAD}"/></clipPath>` +
    path(HEAD, skin) +
    `<g clip-path="url(#${id})">${path('M28,-100 C66,-40 66,50 10,100 L100,100 L100,-100Z', shade, 'opacity=".22"')}</g>` +
    beard +
    `<ellipse cx="-46" cy="26" rx="15" ry="10" fill="${blush}" opacity=".38"/><ellipse cx="46" cy="26" rx="15" ry="10" fill="${blush}" opacity=".38"/>` +
    line('M-7,22 Q0,30 8,22', shade, 6) +
    mouth(o.mouth || 'smile', shade) +
    eyes(o.eyes || 'dot') +
    line(
      `M-46,-32 Q-30,-${o.eyes === 'wide' ? 48 : 42} -16,-34 M16,-34 Q30,-${o.eyes === 'wide' ? 48 : 42} 46,-32`,
      o.brow || hc,
      6,
    ) +
    (o.wrinkles
      ? line('M-60,-8 l-8,-5 M-59,2 l-9,1 M60,-8 l8,-5 M59,2 l9,1 M-38,40 q-7,10 -4,20 M38,40 q7,10 4,20', shade, 3.5)
      : '') +
    (o.hair?.[0] === 'hijab' ? h.front + ex : h.front + ex) +
    `</g>${o.front || ''}</g>`
  )
}
export const fist = (x, y, skin, r = 0, s = 1) => {
  // Unlike `person`, this has no default, so `skin` must be one of the names in `S`; the same goes
  // for `hand`.
  const [k, d] = S[skin]
  return (
    `<g transform="translate(${x},${y}) rotate(${r}) scale(${s})">` +
    path('M-30,-26 C-34,-46 30,-48 32,-24 L34,20 C30,44 -26,44 -30,22Z', k) +
    line('M-28,-10 H4 M-28,6 H4 M-26,22 H2', d, 4) +
    path('M-8,-38 C10,-54 26,-40 20,-24 L-4,-20Z', k) +
    '</g>'
  )
}
/**
 * An open hand with its arm, with the palm at the origin: fingers point up to about -70, and the
 * arm runs down to 260. Used as `behind`, the body covers whatever part of the arm it overlaps.
 */
export const hand = (x, y, skin, r = 0, s = 1, sleeve) => {
  const [k, d] = S[skin]
  // The arm takes the sleeve's colour, and a thinner piece of skin over its upper end shows the
  // wrist. Without a sleeve the arm is skin too. Fingers and thumb come before the palm, which
  // hides where they begin.
  return (
    `<g transform="translate(${x},${y}) rotate(${r}) scale(${s})">` +
    line('M0,40 L0,260', sleeve || k, 62) +
    line('M0,30 L0,90', k, 44) +
    ['M-22,0 L-34,-52', 'M-8,-8 L-11,-70', 'M8,-8 L13,-68', 'M21,0 L34,-50'].map((q) => line(q, k, 17)).join('') +
    line('M26,26 L54,2', k, 17) +
    path('M-32,0 Q0,-20 32,0 L30,44 Q0,62 -30,44Z', k) +
    line('M-16,18 Q0,30 18,16', d, 4, 'opacity=".7"') +
    '</g>'
  )
}
export function branch(x, y, rot, n = 7, c = '#7F9B7C', c2 = '#98B08F', s = 1) {
  let o = line(`M0,0 Q${n * 14},-14 ${n * 28},6`, '#6D8668', 4)
  // Leaves stand in pairs, 27 apart along a stem of 28 for each, and get smaller towards the tip:
  // with 7 pairs the size falls from 32.6 to 24.2. Keep n below 25, as 34 - 1.4 * i is negative
  // from there on.
  for (let i = 1; i <= n; i++) {
    const px = i * 27,
      py = -Math.sin((i / n) * 3) * 9
    const l = 34 - i * 1.4
    o += `<ellipse cx="${px}" cy="${py - 17}" rx="${l / 2 + 3}" ry="${l / 3.1}" fill="${i % 2 ? c : c2}" transform="rotate(${-52 + i * 2} ${px} ${py})"/><ellipse cx="${px}" cy="${py + 17}" rx="${l / 2 + 3}" ry="${l / 3.1}" fill="${i % 2 ? c2 : c}" transform="rotate(${52 - i * 2} ${px} ${py})"/>`
  }
  return `<g transform="translate(${x},${y}) rotate(${rot}) scale(${s})">${o}</g>`
}
/**
 * A simple bud made of two circles and a curl. All its parts are fractions of r, so it looks the
 * same at every size.
 */
export const rose = (x, y, r, c, c2) =>
  circ(x, y, r, c) +
  circ(x - r * 0.15, y - r * 0.1, r * 0.7, c2) +
  line(
    `M${x - r * 0.35},${y - r * 0.05} q${r * 0.35},${-r * 0.5} ${r * 0.6},0 q-${r * 0.1},${r * 0.45} -${r * 0.42},${r * 0.2}`,
    c,
    r * 0.14,
  )
/**
 * The place is the middle of the balloon, not its knot. The string hangs from 1.2 to 3.6 times r
 * below it and is painted first, so the balloon covers its upper end.
 */
export const balloon = (x, y, r, c) =>
  `<g transform="translate(${x},${y})">` +
  line(`M0,${r * 1.2} q${r * 0.3},${r} 0,${r * 2.4}`, 'rgba(255,255,255,.5)', 3) +
  `<ellipse rx="${r}" ry="${r * 1.18}" fill="${c}"/><ellipse cx="${-r * 0.38}" cy="${-r * 0.46}" rx="${r * 0.16}" ry="${r * 0.28}" fill="#fff" opacity=".55" transform="rotate(28 ${-r * 0.38} ${-r * 0.46})"/>` +
  path(`M-7,${r * 1.26} L0,${r * 1.13} L7,${r * 1.26}Z`, c) +
  '</g>'
/**
 * Random numbers from 0 up to but not including 1, always in the same order for a seed. With
 * Math.random each run would draw other pictures. Each call of `rnd` has a state of its own, so
 * one drawing doesn't disturb another.
 */
export function rnd(seed) {
  let a = seed
  return () => {
    // The steps work on 32-bit integers: `| 0` and Math.imul cut off what overflows. At the end
    // `>>> 0` makes the value unsigned, and dividing by two to the power of 32 keeps it below 1.
    a |= 0
    a = (a + 0x6d2b79f5) | 0
    let t = Math.imul(a ^ (a >>> 15), 1 | a)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }
}
/**
 * `n` is the number of pieces tried, not the number drawn: those for which `avoid` answers true
 * are left out. `avoid` gets the place before any transform around the confetti.
 */
export function confetti(w, h, n, seed, colors, avoid) {
  const r = rnd(seed)
  let o = ''
  for (let i = 0; i < n; i++) {
    // All six numbers are drawn before the test below, so a piece that is left out uses up as many
    // as one that is kept. A change to `avoid` therefore adds or removes pieces without moving the
    // others; a change to the order here rearranges every picture.
    const x = r() * w,
      y = r() * h,
      c = colors[Math.floor(r() * colors.length)],
      a = r() * 180,
      k = r(),
      z = 0.7 + r() * 0.9
    if (avoid?.(x, y)) continue
    // Of all pieces about 40 percent are strips, 30 percent dots and 30 percent curls, as `k` is
    // spread evenly from 0 to 1.
    o +=
      `<g transform="translate(${x.toFixed(0)},${y.toFixed(0)}) rotate(${a.toFixed(0)}) scale(${z.toFixed(2)})">` +
      (k < 0.4
        ? `<rect x="-9" y="-4" width="18" height="8" rx="2" fill="${c}"/>`
        : k < 0.7
          ? circ(0, 0, 6, c)
          : line('M-12,0 q6,-10 12,0 q6,10 12,0', c, 5)) +
      '</g>'
  }
  return o
}
/**
 * Size and view box are the same, so one unit is one pixel unless the picture is scaled. Title and
 * drawing are put in without escaping. Without `bg` no ground is painted, which overlays need to
 * let the picture below show.
 */
export const svg = (w, h, inner, bg, title) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}" width="${w}" height="${h}">${title ? `<title>${title}</title>` : ''}${bg ? `<rect width="${w}" height="${h}" fill="${bg}"/>` : ''}${inner}</svg>\n`
/**
 * A picture for every screen, since an event has only one: it has no size of its own and fills any place. What lies in
 * its `box` stays whole between the main screen's header and its buttons; around it shows as much as there is room for.
 */
export const backdrop = ({ box, art, fill }, title) =>
  `<svg xmlns="http://www.w3.org/2000/svg"><title>${title}</title><rect width="100%" height="100%" fill="${fill}"/><svg y="4%" height="61%" viewBox="${box.join(' ')}" preserveAspectRatio="xMidYMax" overflow="visible">${art}</svg></svg>\n`
/**
 * The given options are spread last and replace whole entries; lists aren't merged. In the family
 * scene, Emma's `extra` of flowers and hearts therefore takes away her earrings. Each call draws
 * the guest anew, with ids of its own.
 */
export const cast = {
  // recurring guests
  emma: (o = {}) =>
    person({
      skin: 'porcelain',
      hair: ['updo', '#8A4B2A', '#C98A5C'],
      body: ['bride'],
      veil: true,
      extra: ['flowers', 'earrings'],
      eyes: 'happy',
      ...o,
    }),
  noah: (o = {}) =>
    person({
      skin: 'brown',
      hair: ['short', '#221815', '#5A4038'],
      body: ['suit', '#2F3E54', '#fff', '#B9644D'],
      mouth: 'smile',
      ...o,
    }),
  // Sets `brow`, as otherwise the eyebrows would take the nearly white colour of the hair.
  oma: (o = {}) =>
    person({
      skin: 'porcelain',
      hair: ['curls', '#E4E2E6', '#B9B6C2'],
      brow: '#B9B4BE',
      body: ['cardigan', '#8E6FB8', '#F5E9EF'],
      extra: ['goldglasses'],
      wrinkles: true,
      eyes: 'happy',
      ...o,
    }),
  opa: (o = {}) =>
    person({
      skin: 'light',
      hair: ['bald', '#EDEBEF'],
      brow: '#D9D6DD',
      beard: '#F1EFF3',
      body: ['shirt', '#5E86A8'],
      wrinkles: true,
      ...o,
    }),
  // `bw` of 0.66 instead of 0.86 makes the shoulders narrow, which together with a smaller `s` in
  // the scenes gives a child.
  mia: (o = {}) =>
    person({
      skin: 'brown',
      bw: 0.66,
      hair: ['pigtails', '#2A1C18', '#5A4038'],
      body: ['tee', '#F9B233'],
      mouth: 'laugh',
      ...o,
    }),
  // Any `extra` switches to the hair without the upright strand, whether or not it is a hat; an
  // empty list does so too, since it counts as true.
  leo: (o = {}) =>
    person({
      skin: 'light',
      bw: 0.66,
      hair: [o.extra ? 'kidhat' : 'kid', '#C98A3C'],
      body: ['tee', '#54B385'],
      mouth: 'laugh',
      ...o,
    }),
  ada: (o = {}) =>
    person({
      skin: 'deep',
      hair: ['afro', '#1F1513'],
      body: ['dress', '#F9B233'],
      extra: ['earrings'],
      mouth: 'laugh',
      eyes: 'happy',
      ...o,
    }),
  tom: (o = {}) =>
    person({
      skin: 'light',
      hair: ['quiff', '#7A4326', '#B5764C'],
      beard: '#7A4326',
      body: ['shirt', '#F4F2FF'],
      extra: ['glasses'],
      ...o,
    }),
  lin: (o = {}) =>
    person({ skin: 'porcelain', hair: ['bob', '#1D1A22', '#57506A'], body: ['turtle', '#F05941'], ...o }),
  // For this style the hair colour is that of the cloth, so the eyebrows need a colour of their
  // own or they would be green.
  sara: (o = {}) =>
    person({
      skin: 'olive',
      hair: ['hijab', '#54B385', '#2F7F5B'],
      brow: '#3A2A22',
      body: ['turtle', '#2F7F5B'],
      eyes: 'happy',
      ...o,
    }),
  ivy: (o = {}) => person({ skin: 'olive', hair: ['long', '#3A2320', '#7B5347'], body: ['dress', '#D96CFF'], ...o }),
}

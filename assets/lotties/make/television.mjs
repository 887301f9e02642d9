// The television's animations as key frames: who stands where, when. Move it into assets/lotties/make.
// `frames(1920, 1080)` and `frames(1080, 1920)` give every slot for a lying and a turned television. A layer's `art` is SVG
// that `drawing` understands; its `at` has a place for each of the slot's `times`, `[x, y, scale, turn, opacity]`, or null
// while it is away. What matters lies above the lowest quarter, where the codes may stand.
import { cast, confetti, extras, hand } from '../../art/kit/people.mjs'
import { countdown } from './countdown.mjs'
import { fill, GENERATOR, keyed, path, rectangle, shapes, stack } from './kit.mjs'
import { DUSK, NIGHT, PAPER } from './scene.mjs'
import { drawing } from './svg.mjs'

const [LILAC, CORAL, SUN, GREEN, BLUE] = ['#D3CCFF', '#F98370', '#F9B233', '#54B385', '#5E86A8']
const RAY = '#31266A'

// ---- props, their middle at (0, 0) ----------------------------------------------------------------------------------

const box = (x, y, width, height, colour, radius = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${colour}" ${more}/>`
const disc = (x, y, radius, colour, more = '') => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}" ${more}/>`
const line = (path, colour, width, more = '') =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
const put = (x, y, turn, art) => `<g transform="translate(${x},${y}) rotate(${turn})">${art}</g>`
const mirrored = (art) => `<g transform="scale(-1,1)">${art}</g>`
const dark = 'opacity=".6"'

/** Stripes from the middle: stretched or turned by a quarter, they look the same. */
export function rays(width, height, count = 16) {
  const reach = Math.hypot(width, height)
  const end = (step) => {
    const angle = ((step - 0.5) * Math.PI) / count
    return `${(width / 2 + Math.cos(angle) * reach).toFixed(0)},${(height / 2 + Math.sin(angle) * reach).toFixed(0)}`
  }
  const stripes = Array.from(
    { length: count },
    (_, i) => `M${width / 2},${height / 2}L${end(2 * i)}L${end(2 * i + 1)}Z`,
  )
  return `${box(0, 0, width, height, NIGHT)}<path d="${stripes.join('')}" fill="${RAY}"/>`
}

/** A finder's four corners. */
function corners(width, height, { reach = 120, bend = 48, thick = 20 } = {}) {
  const [x, y] = [width / 2, height / 2]
  const signs = [-1, 1].flatMap((a) => [-1, 1].map((b) => [a, b]))
  const corner = ([a, b]) =>
    `M${a * (x - reach)},${b * y}L${a * (x - bend)},${b * y}Q${a * x},${b * y} ${a * x},${b * (y - bend)}L${a * x},${b * (y - reach)}`
  return line(signs.map(corner).join(''), '#FFFFFF', thick)
}

/** Short lines around a point, from one angle to another: something claps, or shines. */
function sparks(from, to, count, first, last) {
  const lines = Array.from({ length: count }, (_, i) => {
    const angle = ((first + ((last - first) * i) / (count - 1)) * Math.PI) / 180
    const end = (radius) => `${(Math.sin(angle) * radius).toFixed(0)},${(-Math.cos(angle) * radius).toFixed(0)}`
    return `M${end(from)}L${end(to)}`
  })
  return line(lines.join(''), '#FFFFFF', 13)
}

function burst(radius) {
  const points = Array.from({ length: 24 }, (_, i) => {
    const [angle, far] = [(Math.PI * i) / 12, i % 2 ? radius * 0.62 : radius]
    return `${(Math.sin(angle) * far).toFixed(1)},${(-Math.cos(angle) * far).toFixed(1)}`
  })
  return `<path d="M${points.join('L')}Z" fill="${SUN}" stroke="${SUN}" stroke-width="${radius * 0.12}" stroke-linejoin="round"/>`
}

const heart = (size) =>
  `<g transform="scale(${size / 100})"><path d="M0,88C-92,22 -96,-20 -84,-48C-66,-88 -16,-84 0,-42C16,-84 66,-88 84,-48C96,-20 92,22 0,88Z" fill="${CORAL}"/>${line('M-60,-34Q-56,-52 -40,-56', '#FFFFFF', 11, 'opacity=".7"')}</g>`

let clips = 0
/** A photo on paper. The people stand on its picture's lower edge. */
function print(width, height, ground, people = '', { edge = 18, foot = 70 } = {}) {
  const [x, y, w, h] = [edge - width / 2, edge - height / 2, width - 2 * edge, height - edge - foot]
  const clip = `print${++clips}`
  return (
    box(8 - width / 2, 12 - height / 2, width, height, '#1A1340', 6, 'opacity=".35"') +
    box(-width / 2, -height / 2, width, height, '#FFFCF7', 6) +
    `<clipPath id="${clip}"><rect x="${x}" y="${y}" width="${w}" height="${h}"/></clipPath>` +
    `<g clip-path="url(#${clip})">${box(x, y, w, h, ground)}${put(0, y + h, 0, people)}</g>`
  )
}

const peg = box(-9, -34, 18, 56, CORAL, 5) + box(-9, -10, 18, 6, '#C7563F')
const tick = disc(0, 0, 92, GREEN) + line('M-39,4L-9,33L40,-28', '#FFFFFF', 18)
const printer =
  box(-330, -40, 660, 330, '#5B46B8', 54) +
  box(-330, 170, 660, 120, '#4B389F', 54) +
  box(-330, 170, 660, 60, '#4B389F') +
  box(-270, -110, 540, 110, '#8E7FE6', 30) +
  box(-250, 60, 500, 34, '#1A1340', 17) +
  disc(258, 4, 13, GREEN) +
  disc(214, 4, 13, SUN)

/** An arm whose palm is at (0, 0), its sleeve longer than the kit's: it must reach a body, or the picture's edge. */
const arm = (skin, sleeve, length = 260) => line(`M0,200V${length}`, sleeve, 62) + hand(0, 0, skin, 0, 1, sleeve)
const raised = (side, skin, sleeve, x, lean) => hand(side * x, -10, skin, side * lean, 1, sleeve)

/** The dial of the count, as in countdown.mjs, with a smile for its eleventh second. */
const dial = (radius, inside) =>
  disc(0, 0, radius, '#1A1B23', dark) +
  `<circle cx="0" cy="0" r="${radius * 0.92}" fill="none" stroke="#FFFFFF" stroke-width="${radius * 0.08}"/>${inside}`
const smile = (r) =>
  line(`M${-r * 0.3},${-r * 0.3}V${-r * 0.2}M${r * 0.3},${-r * 0.3}V${-r * 0.2}`, '#FFFFFF', r * 0.15) +
  line(`M${-r * 0.46},${r * 0.14}Q0,${r * 0.66} ${r * 0.46},${r * 0.14}`, '#FFFFFF', r * 0.13)

// ---- the guests -----------------------------------------------------------------------------------------------------

/** Three guests whom all slots follow, as they are when they laugh. */
const ada = (change) => cast.ada(change)
const oma = (change) => cast.oma({ mouth: 'laugh', ...change })
const tom = (change) => cast.tom({ mouth: 'laugh', eyes: 'happy', ...change })
const together = (size) =>
  `<g transform="scale(${size})">${ada({ x: -200, y: -330, tilt: 5 })}${cast.tom({ x: 200, y: -350, tilt: -5, mouth: 'laugh' })}${oma({ x: 4, y: -230, s: 0.9 })}</g>`

const OTHERS = [
  [
    '#F7B7A3',
    cast.mia({ x: 62, y: -96, s: 0.62, eyes: 'happy', extra: [['partyhat', GREEN]] }) +
      cast.leo({ x: -62, y: -100, s: 0.62, extra: [['partyhat', '#7752FE']] }),
  ],
  [
    '#F0C25E',
    oma({ x: -58, y: -118, s: 0.66 }) + cast.opa({ x: 64, y: -124, s: 0.68, extra: ['crown'], eyes: 'happy' }),
  ],
  ['#BFDCCD', cast.sara({ x: -56, y: -112, s: 0.66 }) + cast.lin({ x: 66, y: -108, s: 0.64, eyes: 'wink' })],
  [
    '#EBD5C8',
    cast.emma({ x: -54, y: -116, s: 0.64, mouth: 'laugh' }) + cast.noah({ x: 62, y: -128, s: 0.68, eyes: 'happy' }),
  ],
  ['#F05941', cast.ivy({ x: 0, y: -120, s: 0.78, mouth: 'laugh', extra: ['hearts'] })],
]

// ---- the slots ------------------------------------------------------------------------------------------------------

export function frames(W, H) {
  const tall = H > W
  const [X, Y] = [W / 2, H / 2]
  /** What differs between a lying and a turned television. */
  const fit = (lying, turned) => (tall ? turned : lying)
  const layer = (name, art, ...at) => ({ name, art, at })
  const resting = (name, art, x = 0, y = 0, scale = 1) => layer(name, art, ...Array(3).fill([x, y, scale]))
  const night = resting('Night', box(0, 0, W, H, NIGHT))
  const paper = (count, seed, free) => {
    const size = 1.35
    const pieces = confetti(W / size, H / size, count, seed, PAPER, (x, y) => free(x * size, y * size))
    return `<g transform="scale(${size})">${pieces}</g>`
  }
  const falling = (count, seed, free) =>
    layer('Confetti', paper(count, seed, free), [0, -90, 1, 0, 0], [0, -30], [0, 0])
  /** Confetti that flies out from a point while something happens there. */
  const flying = (x, y, count, seed, free) =>
    layer('Confetti', paper(count, seed, free), null, [x * 0.5, y * 0.5, 0.5, 0, 0.8], [0, 0])

  return {
    presession1: comeCloser(),
    presession2: dressUp(),
    countdown: count(),
    recording: filming(),
    processing: developing(),
    processingfinished: ready(),
    printing: printing(),
    thanks: thanks(),
    postsession1: applause(),
    postsession2: crowned(),
    postsession3: highFive(),
  }

  function comeCloser() {
    const [w, h, y, size] = [fit(1460, 1020), fit(900, 1340), fit(540, 980), fit(1.6, 1.75)]
    const from = (name, art, dx, dy, side) =>
      layer(
        name,
        art,
        [X + dx + side * fit(620, 520), y + dy, size],
        [X + dx + side * 60, y + dy, size, side * 4],
        [X + dx, y + dy, size],
      )
    const arms = [-1, 1].map((side) => raised(side, 'light', GREEN, 126, 16)).join('')
    const [omaX, omaY] = fit([-130, 60], [-190, 290])
    const [leoX, leoY] = fit([170, 150], [190, 370])
    return {
      times: [0, 1.1, 2.2],
      seconds: 3,
      layers: [
        night,
        resting('Picture', box(42 - w / 2, 42 - h / 2, w - 84, h - 84, DUSK, 64), X, y),
        from('Ada', ada({ tilt: 6 }), fit(-400, -225), fit(-40, -90), -1),
        from('Tom', tom({ tilt: -6 }), fit(400, 225), fit(-70, -110), 1),
        layer('Oma', oma(), ...[0, 0.5, 1].map((way) => [X + omaX * way, y + omaY, size * 0.94])),
        layer(
          'Leo',
          cast.leo({ eyes: 'happy', extra: [['partyhat', '#7752FE']], behind: arms }),
          null,
          [X + leoX, H + 240, size * 0.84],
          [X + leoX, y + leoY, size * 0.84],
        ),
        layer('Finder', corners(w, h), [X, y, 0.8], [X, y, 0.94], [X, y]),
      ],
    }
  }

  function dressUp() {
    const [size, y, dx, high] = [fit(1.62, 1.5), fit(640, 1120), fit(460, 325), fit(200, 480)]
    const guest = (name, calm, glad, x, dy = 0) => [
      layer(`${name}, curious`, calm, [X + x, y + dy + 20, size], [X + x, y + dy + 20, size], null),
      layer(`${name}, delighted`, glad, null, null, [X + x, y + dy, size]),
    ]
    const prop = (name, art, x, dy, drop, turn) =>
      layer(
        name,
        art,
        [X + x * 0.88, high + drop, size, turn],
        [X + x * 0.95, (high + drop + y + dy) / 2, size, turn / -2],
        [X + x, y + dy, size],
      )
    return {
      times: [0, 0.9, 1.6],
      seconds: 3,
      layers: [
        night,
        falling(fit(80, 90), 11, (_, py) => py > y - 330),
        ...guest('Ada', ada({ eyes: 'wide', mouth: 'line' }), ada(), -dx),
        ...guest('Tom', cast.tom({ eyes: 'wide', mouth: 'oh', extra: [] }), tom({ extra: [] }), dx, -10),
        ...guest('Oma', cast.oma({ eyes: 'wide', extra: [], mouth: 'line' }), oma({ extra: [] }), 0, 70),
        prop('Party hat', extras.partyhat(), -dx, 0, 170, 24),
        prop('Star glasses', extras.stars(), 0, 70, 0, -14),
        prop('Crown', extras.crown(), dx, -10, 130, -22),
      ],
    }
  }

  /** Over the live picture. `countdown({ x, y, size, … })` in countdown.mjs makes the numbers; this is where they stand. */
  function count() {
    const [radius, y] = [fit(190, 230), fit(330, 470)]
    return {
      times: [9, 9.9, 10],
      seconds: 11,
      dial: { x: X, y, size: 2 * radius },
      layers: [layer('Smile', dial(radius, smile(radius)), null, null, [X, y])],
    }
  }

  /** Over the live picture too. The remaining seconds stand below. */
  function filming() {
    const [radius, y] = [fit(84, 96), fit(150, 190)]
    return {
      times: [0, 0.8, 1.6],
      seconds: 1.6,
      loop: true,
      layers: [
        resting('Finder', corners(W - 96, H - 96, { reach: fit(150, 170), bend: 56, thick: 18 }), X, Y),
        resting('Lamp', disc(0, 0, radius, '#1A1B23', dark), X, y),
        layer('Red light', disc(0, 0, radius * 0.58, '#E5432F'), [X, y], [X, y, 0.72], [X, y]),
      ],
    }
  }

  /** Over the rays. The middle stays free for the words. */
  function developing() {
    const [sag, top, size] = [fit(54, 60), fit(36, 210), fit(0.88, 1.06)]
    const hung = fit([-700, -350, 350, 700], [-340, 0, 340])
    const late = fit([1, 2], [1, 2])
    const photos = hung.map((dx, i) => {
      const [x, y, turn] = [X + dx, top + sag * (1 - (dx / (W * 0.55)) ** 2), (dx / W) * -9]
      const swing = [1.5, -1.5, 1.5].map((more) => [x, y + 170 * size, size, turn + more])
      const shown = [0, late.includes(i) ? 0 : 1, 1]
      return [
        layer(`Sheet ${i + 1}`, print(300, 340, LILAC), ...swing),
        layer(`Photo ${i + 1}`, print(300, 340, ...OTHERS[i]), ...swing.map((place, key) => [...place, shown[key]])),
        layer(`Peg ${i + 1}`, peg, ...Array(3).fill([x, y + 4, size, turn])),
      ]
    })
    const [y, scale, dx] = [fit(880, 1490), fit(1.36, 1.6), fit(560, 330)]
    const nodding = (name, art, x, dy, ...turns) =>
      layer(name, art, ...turns.map((turn) => [X + x, y + dy, scale, turn]))
    return {
      times: [0, 2, 4],
      seconds: 6,
      loop: true,
      layers: [
        resting('Line', line(`M-40,${top - 15}Q${X},${top + sag * 2.1} ${W + 40},${top - 15}`, '#8E8FFA', 8)),
        ...photos.flat(),
        nodding('Ada', ada({ eyes: 'wide', mouth: 'smile' }), -dx, 0, 5, 2, 5),
        nodding('Tom', cast.tom({ eyes: 'wide' }), dx, -20, -5, -2, -5),
        nodding('Oma', cast.oma({ eyes: 'wide', s: 0.92 }), 0, fit(50, 90), -3, 3, -3),
      ],
    }
  }

  /** Over the rays. */
  function ready() {
    const [size, y] = [fit(0.92, 0.88), fit(470, 900)]
    const free = (px, py) => Math.abs(px - X) < 520 && Math.abs(py - y) < 400
    return {
      times: [0, 0.7, 1.6],
      seconds: 2.4,
      layers: [
        flying(X, y, fit(150, 170), 23, free),
        layer(
          'Photo',
          print(1000, 740, '#EBD5C8', together(1.24), { edge: 34, foot: 110 }),
          [X, H - 90, size * 0.55, 10],
          [X, y, size * 1.04, -5],
          [X, y, size, -3],
        ),
        layer('Tick', tick, null, null, [X + 470 * size, y - 330 * size]),
      ],
    }
  }

  function printing() {
    const [size, y, scale, floor, dx] = [fit(1, 1.25), fit(270, 560), fit(1.45, 1.4), fit(770, 1500), fit(640, 330)]
    const mouth = y + 76 * size
    const guest = (name, calm, glad, side) => [
      layer(
        `${name}, curious`,
        calm,
        [X + side * dx, floor + 60, scale, side * -4],
        [X + side * dx, floor, scale, side * -6],
        null,
      ),
      layer(`${name}, delighted`, glad, null, null, [X + side * dx, floor, scale, side * -2]),
    ]
    return {
      times: [0, 1.5, 3],
      seconds: 4,
      loop: true,
      layers: [
        night,
        resting('Printer', printer, X, y, size),
        {
          ...layer(
            'Photo',
            print(440, 580, '#EBD5C8', together(0.78), { edge: 24, foot: 80 }),
            ...[-190, 20, 300].map((out) => [X, mouth + out * size, size]),
          ),
          /** Only what is lower than this shows. */
          below: mouth,
        },
        ...guest('Ada', ada({ eyes: 'wide', mouth: 'smile', tilt: 5 }), ada({ tilt: 5 }), -1),
        ...guest('Tom', cast.tom({ eyes: 'wide', tilt: -5 }), tom({ tilt: -5 }), 1),
      ],
    }
  }

  /** The upper left corner stays quiet: the event's logo may stand there. */
  function thanks() {
    const [size, y, heartY] = [fit(1.58, 1.55), fit(620, 1120), fit(240, 560)]
    const noah = cast.noah({ mouth: 'laugh', eyes: 'happy', body: ['shirt', BLUE] })
    const ivy = cast.ivy({ eyes: 'happy', mouth: 'laugh', body: ['dress', CORAL] })
    const rising = (name, art, x, dy) =>
      layer(name, art, [X + x, H - 60 + Math.abs(x) * 0.3, size], [X + x, y + dy, size, -2], [X + x, y + dy, size, 2])
    const waving = (name, side, skin, sleeve, x, dy) => {
      const place = [X + x + side * 150 * size, y + dy - 60 * size, size]
      return layer(name, arm(skin, sleeve, 420), [place[0], H + 300, size], [...place, side * 18], [...place, side * 2])
    }
    const [sides, back] = [fit(700, 300), fit(50, -40)]
    const free = (px, py) => (px < 420 && py < 420) || Math.hypot(px - X, py - heartY) < fit(190, 260)
    return {
      times: [0, 0.6, 1.4],
      seconds: 2.4,
      layers: [
        night,
        falling(fit(120, 130), 6, free),
        waving("Noah's arm", -1, 'brown', BLUE, -sides, back),
        waving("Ivy's arm", 1, 'olive', '#DDA577', sides, back),
        rising('Noah', noah, -sides, back),
        rising('Ivy', ivy, sides, back),
        rising('Sara', cast.sara(), fit(-360, 0), fit(20, -90)),
        rising('Opa', cast.opa({ eyes: 'happy' }), fit(0, -170), fit(70, 330)),
        rising('Lin', cast.lin({ mouth: 'laugh', eyes: 'happy' }), fit(360, 190), fit(10, 340)),
        layer('Heart', heart(fit(150, 210)), [X, heartY + 200, 0.2, 0, 0], [X, heartY, 1.1], [X, heartY]),
      ],
    }
  }

  function applause() {
    const people = [
      ['deep', SUN],
      ['porcelain', '#8E6FB8'],
      ['brown', BLUE],
      ['light', GREEN],
      ['olive', CORAL],
    ].slice(0, fit(5, 3))
    const size = fit(1.5, 1.6)
    const clap = ([skin, sleeve], i) => {
      const x = X + (i - (people.length - 1) / 2) * fit(360, 340)
      const y = fit(560, 1000) + (i % 2) * fit(100, 170)
      const [open, shut] = [96, 40]
      const one = arm(skin, sleeve, 900)
      return [
        layer(`Left hand ${i + 1}`, one, [x - open, y, size, -4], [x - shut, y, size, 16], [x - open, y, size, -4]),
        layer(
          `Right hand ${i + 1}`,
          mirrored(one),
          [x + open, y, size, 4],
          [x + shut, y, size, -16],
          [x + open, y, size, 4],
        ),
        layer(`Clap ${i + 1}`, sparks(70, 120, 5, -60, 60), null, [x, y - 90 * size], null),
      ]
    }
    const order = [1, 3, 0, 2, 4].filter((i) => i < people.length)
    return {
      times: [0, 0.3, 0.6],
      seconds: 3.6,
      layers: [night, falling(150, 31, (_, py) => py > fit(400, 820)), ...order.flatMap((i) => clap(people[i], i))],
    }
  }

  function crowned() {
    const [size, y, dx] = [fit(1.75, 2), fit(610, 1040), fit(560, 360)]
    const friend = (name, art, side) => {
      const place = [X + side * dx, y + fit(190, 330), size * 0.72, side * -4]
      return layer(name, art, place, place, [X + side * (dx - 20), y + fit(130, 280), size * 0.72])
    }
    return {
      times: [0, 0.8, 1.6],
      seconds: 3.6,
      layers: [
        resting('Rays', rays(W, H)),
        flying(X, y, fit(150, 170), 41, (px, py) => Math.abs(px - X) < 330 && py > y - 480),
        friend('Ada', ada({ behind: raised(-1, 'deep', undefined, 150, 14) }), -1),
        friend('Tom', tom({ behind: raised(1, 'light', '#F4F2FF', 150, 14) }), 1),
        layer('Oma, surprised', cast.oma({ eyes: 'wide', mouth: 'oh' }), [X, y, size], [X, y + 16, size], null),
        layer('Oma, delighted', oma(), null, null, [X, y, size]),
        layer('Crown', extras.crown(), [X, y - fit(210, 420), size, -10], [X, y + 16, size, 4], [X, y, size]),
      ],
    }
  }

  function highFive() {
    const [size, y, dx, high] = [fit(1.65, 1.6), fit(640, 1180), fit(420, 290), fit(340, 700)]
    const guest = (name, art, side, dy) =>
      layer(
        name,
        art,
        [X + side * (dx + 40), y + dy + 30, size, side * 3],
        [X + side * (dx - 40), y + dy, size, side * -5],
        [X + side * (dx - 30), y + dy, size, side * -3],
      )
    const slap = (name, art, side) =>
      layer(
        name,
        art,
        [X + side * fit(200, 110), high + 330, size, side * -14],
        [X + side * 66, high, size, side * -26],
        [X + side * 66, high, size, side * -24],
      )
    return {
      times: [0, 0.5, 1.2],
      seconds: 3.6,
      layers: [
        night,
        flying(X, high, fit(150, 170), 52, (px, py) => Math.hypot(px - X, py - high) < 300 || py > fit(760, 1200)),
        layer('Burst', burst(fit(230, 250)), null, [X, high - 40, 1.1, -8], [X, high - 40, 1, 4]),
        slap("Mia's arm", arm('brown', SUN, 400), -1),
        slap("Opa's arm", mirrored(arm('light', BLUE, 400)), 1),
        guest('Mia', cast.mia({ eyes: 'happy' }), -1, 30),
        guest('Opa', cast.opa({ eyes: 'happy' }), 1, -20),
      ],
    }
  }
}

// ---- a first cut ----------------------------------------------------------------------------------------------------

/** A slot as a document that moves from key frame to key frame. Easing, echoes and loops are still yours to add. */
export function firstCut(name, { layers, times, seconds }, W, H) {
  const rate = 30
  const end = seconds * rate
  const at = times.map((time) => Math.round(time * rate))
  const moving = ({ name, art, at: places, below }) => {
    const here = places.flatMap((place, key) => (place ? [[at[key], place]] : []))
    const over = (pick) => (here[1] ? keyed(here.map(([frame, place]) => [frame, pick(place)])) : pick(here[0][1]))
    const gone = at.find((frame, key) => !places[key] && frame > here[0][0])
    return shapes(drawing(art), {
      name,
      ip: here[0][0],
      op: gone ?? end,
      position: over(([x, y]) => [x, y]),
      scale: over(([, , scale = 1]) => [scale * 100, scale * 100]),
      rotation: over(([, , , turn = 0]) => turn),
      opacity: over(([, , , , opacity = 1]) => opacity * 100),
      ...(below && { matte: 'shows' }),
    })
  }
  const slit = ({ below }) =>
    shapes([path(rectangle(W, H)), fill('#FFFFFF')], { name: 'Slit', position: [0, below], matte: 'is' })
  return {
    v: '5.9.0',
    fr: rate,
    ip: 0,
    op: end,
    w: W,
    h: H,
    nm: name,
    ddd: 0,
    meta: { g: GENERATOR },
    assets: [],
    layers: stack(
      layers.toReversed().flatMap((layer) => (layer.below ? [slit(layer), moving(layer)] : [moving(layer)])),
      { ip: 0, op: end },
    ),
  }
}

const files = {
  countdown: 'countdown/countdown',
  presession1: 'presession/ready_1',
  presession2: 'presession/ready_2',
  recording: 'recording/recording',
  processing: 'processing/processing',
  processingfinished: 'processing/finished',
  printing: 'printing/printing',
  thanks: 'thanks/thanks',
  postsession1: 'postsession/goodjob_1',
  postsession2: 'postsession/goodjob_2',
  postsession3: 'postsession/goodjob_3',
}

/** Every document of the television, by its path below `assets/`. */
export const television = Object.fromEntries(
  Object.entries({ horizontal: [1920, 1080], vertical: [1080, 1920] }).flatMap(([way, [width, height]]) =>
    Object.entries(files).map(([slot, file]) => [
      `externalScreen/animations/${file}_${way}`,
      () => {
        const frame = frames(width, height)[slot]
        if (frame.dial) return countdown({ name: slot, width, height, ...frame.dial })
        return firstCut(slot, frame, width, height)
      },
    ]),
  ),
)

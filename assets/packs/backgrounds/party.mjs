// Backgrounds that make any room a party.
import { bloom, daisy, euca, olive, rose } from '../../art/kit/flora.mjs'
import { confetti, rnd } from '../../art/kit/people.mjs'
import { box, disc, H, lights, line, pick, place, polygon, rings, shape, star, strewn, times, W } from './shapes.mjs'

const paper = ['#FFFFFF', '#D3CCFF', '#F98370', '#F9B233', '#54B385']

function Arch() {
  const arch = (radius, fill) =>
    shape(`M${620 - radius},1560V760A${radius},${radius} 0 0 1 ${620 + radius},760V1560Z`, fill)
  const bunch = [
    [0, -150, 74, '#F98370'],
    [-92, -40, 84, '#F9B233'],
    [70, -20, 92, '#7752FE'],
    [-30, 70, 80, '#FFFFFF'],
    [-120, 110, 70, '#54B385'],
    [60, 130, 84, '#F98370'],
  ]
  const balloons = bunch
    .map(
      ([x, y, radius, fill]) =>
        disc(x, y, radius, fill) + disc(x - radius * 0.35, y - radius * 0.4, radius * 0.16, '#FFFFFF'),
    )
    .join('')
  return (
    box(0, 0, W, H, '#2A2058') +
    confetti(W, 1500, 190, 12, paper) +
    arch(530, '#40308A') +
    arch(470, '#D3CCFF') +
    arch(400, '#E4DFFF') +
    box(0, 1560, W, H, '#1E1744') +
    box(0, 1560, W, 14, '#40308A') +
    place(110, 1450, balloons, 0, 1.05) +
    place(1130, 1450, balloons, 0, 1.05, true)
  )
}

function Balloons() {
  const random = rnd(5)
  const colours = [
    ['#F05941', '#D2452F'],
    ['#F98370', '#E46B57'],
    ['#FFF3DC', '#EBD9BA'],
    ['#F9B233', '#DE9716'],
    ['#7752FE', '#5F3BE0'],
    ['#FFFFFF', '#E4DFFF'],
  ]
  const bunch = (x, y, size) => {
    const [light, dark] = pick(colours, random)
    return (
      disc(x, y, size, dark) +
      disc(x - size * 0.07, y - size * 0.07, size * 0.91, light) +
      disc(x - size * 0.4, y - size * 0.44, size * 0.13, '#FFFFFF')
    )
  }
  // Up the left side, over the top and down the right side: large ones first, small ones over their gaps.
  const garland = (count, radius) =>
    times(count, (index) => {
      const angle = Math.PI * (0.72 + (index / (count - 1)) * 1.56)
      const reach = 1.03 + (random() - 0.5) * 0.2
      return bunch(
        620 + Math.cos(angle) * 620 * reach,
        960 + Math.sin(angle) * 880 * reach,
        radius * (0.85 + random() * 0.3),
      )
    })
  return (
    box(0, 0, W, H, '#F7B7A3') +
    rings(620, 900, [
      [640, '#F9C4B3'],
      [440, '#FBD3C6'],
    ]) +
    garland(26, 140) +
    garland(34, 92) +
    garland(40, 52)
  )
}

function Confetti() {
  const colours = ['#FFFFFF', '#D3CCFF', '#F98370', '#F9B233', '#54B385', '#7752FE']
  const streamer = (x, length, colour) =>
    line(`M${x},-20${times(length, (index) => `q${index % 2 ? -70 : 70},45 0,90`)}`, colour, 20)
  return (
    box(0, 0, W, H, '#591FE2') +
    rings(620, 880, [
      [760, '#6430EA'],
      [520, '#7145F2'],
    ]) +
    `<g transform="scale(2.4)">${confetti(W / 2.4, H / 2.4, 210, 31, colours, (x, y) => Math.hypot(x * 2.4 - 620, (y * 2.4 - 1050) * 0.7) < 330)}</g>` +
    streamer(70, 9, '#F9B233') +
    streamer(190, 5, '#F98370') +
    streamer(320, 3, '#FFFFFF') +
    streamer(930, 3, '#54B385') +
    streamer(1060, 6, '#FFFFFF') +
    streamer(1170, 10, '#F98370')
  )
}

function Curtain() {
  const folds = ['#C7402B', '#DB4F39', '#F05941', '#DB4F39']
  const drape = times(32, (index) => box(index * 40 - 10, 0, 41, 1560, folds[index % 4]))
  const swag = (x) =>
    shape(`M${x},0H${x + 310}Q${x + 300},250 ${x + 155},262Q${x + 10},250 ${x},0Z`, '#B2331F') +
    shape(`M${x + 30},0H${x + 280}Q${x + 270},190 ${x + 155},200Q${x + 40},190 ${x + 30},0Z`, '#C7402B') +
    shape(`M${x + 70},0H${x + 240}Q${x + 230},120 ${x + 155},128Q${x + 80},120 ${x + 70},0Z`, '#DB4F39') +
    line(`M${x + 2},60Q${x + 30},246 ${x + 155},258Q${x + 280},246 ${x + 308},60`, '#F9B233', 16)
  const tassel = (x) => box(x - 12, 50, 24, 130, '#F9B233', 10) + disc(x, 50, 24, '#FFD37A')
  const planks = times(9, (index) => {
    const [from, to] = [index - 4.5, index - 3.5]
    return polygon(
      [
        [620 + from * 170, 1560],
        [620 + to * 170, 1560],
        [620 + to * 290, H],
        [620 + from * 290, H],
      ],
      index % 2 ? '#3A2D7C' : '#33276E',
    )
  })
  return (
    drape +
    `<ellipse cx="620" cy="900" rx="430" ry="560" fill="#FFB199" opacity=".3"/><ellipse cx="620" cy="900" rx="320" ry="440" fill="#FFC9B3" opacity=".3"/>` +
    times(4, (index) => swag(index * 310)) +
    times(5, (index) => tassel(index * 310)) +
    box(0, 1530, W, 30, '#F9B233') +
    planks
  )
}

function Disco() {
  const random = rnd(8)
  const tiles = []
  const [radius, step] = [230, Math.PI / 13]
  const point = (up, round) => [Math.cos(up) * Math.sin(round) * radius, Math.sin(up) * radius]
  for (let up = -Math.PI / 2; up < Math.PI / 2 - 0.01; up += step)
    for (let round = -Math.PI / 2; round < Math.PI / 2 - 0.01; round += step)
      tiles.push(
        polygon(
          [point(up, round), point(up, round + step), point(up + step, round + step), point(up + step, round)],
          pick(['#D3CCFF', '#FFFFFF', '#A394F5', '#7752FE', '#F98370', '#BDB2FB'], random),
        ),
      )
  const beam = (turn, colour) =>
    `<path d="M0,0L-150,1900H150Z" fill="${colour}" opacity=".26" transform="translate(620,330) rotate(${turn})"/>`
  const floor = []
  const rows = [1430, 1475, 1535, 1615, 1720, 1860]
  for (let row = 0; row < 5; row++)
    for (let column = -7; column < 7; column++) {
      const x = (side, y) => 620 + side * (y - 1010) * 0.36
      const [top, bottom] = [rows[row], rows[row + 1]]
      const fill =
        (row + column) % 2 ? '#2A2058' : pick(['#7752FE', '#F98370', '#591FE2', '#F9B233', '#A394F5'], random)
      floor.push(
        polygon(
          [
            [x(column, top), top],
            [x(column + 1, top), top],
            [x(column + 1, bottom), bottom],
            [x(column, bottom), bottom],
          ],
          fill,
        ),
      )
    }
  const spots = strewn({
    seed: 4,
    step: 130,
    isFree: (x, y) => y < 1400 && Math.hypot(x - 620, y - 330) > 290,
    draw: (x, y, next) =>
      `<ellipse cx="${x.toFixed(0)}" cy="${y.toFixed(0)}" rx="${(16 + next() * 12).toFixed(0)}" ry="13" fill="#A394F5" opacity="${next() < 0.5 ? 0.35 : 0.7}"/>`,
  })
  return (
    box(0, 0, W, H, '#2A2058') +
    beam(62, '#7752FE') +
    beam(34, '#F98370') +
    beam(8, '#7752FE') +
    beam(-18, '#F9B233') +
    beam(-44, '#7752FE') +
    beam(-70, '#F98370') +
    spots +
    floor.join('') +
    line('M620,-10V110', '#D3CCFF', 10) +
    place(620, 330, disc(0, 0, radius + 4, '#40308A') + tiles.join(''), -12) +
    star(470, 190, 46, '#FFFFFF', 4, 0.2) +
    star(760, 430, 34, '#FFFFFF', 4, 0.2)
  )
}

function Flowers() {
  const sorts = [bloom.rose, bloom.clay, bloom.cream, bloom.cream, bloom.rose]
  return (
    box(0, 0, W, H, '#5F7D62') +
    strewn({
      seed: 3,
      step: 170,
      draw: (x, y, random) => (random() < 0.5 ? olive : euca)(x, y, random() * 360, 190, { s: 1.5 }),
    }) +
    strewn({
      seed: 17,
      step: 232,
      draw: (x, y, random) => rose(x, y, 100 + random() * 50, pick(sorts, random), random() * 360),
    }) +
    strewn({ seed: 23, step: 290, draw: (x, y, random) => daisy(x, y, 40 + random() * 26, '#FFF6EF', random() * 70) })
  )
}

function Lights() {
  const strings = [
    [[-20, 60], [1260, 20], 110],
    [[-20, 240], [1260, 200], 150],
    [[-20, 420], [1260, 380], 190],
  ]
  const bricks = strewn({
    seed: 9,
    step: 150,
    draw: (x, y, random) => {
      const [row, fill] = [Math.round(y / 52), pick(['#4A3A9C', '#46368F', '#382A7C'], random)]
      return box(Math.round(x / 100) * 100 - 50 * (row % 2), row * 52, 92, 44, fill, 4)
    },
  })
  const pot = (leaf) =>
    times(
      7,
      (index) =>
        `<path d="M0,0C-46,-120 -40,-250 0,-330C40,-250 46,-120 0,0Z" fill="${index % 2 ? leaf : '#54B385'}" transform="rotate(${(index - 3) * 19})"/>`,
    ) +
    polygon(
      [
        [-100, -20],
        [100, -20],
        [74, 170],
        [-74, 170],
      ],
      '#F98370',
    ) +
    box(-112, -40, 224, 46, '#F05941', 8)
  return (
    box(0, 0, W, H, '#40308A') +
    bricks +
    strings.map(([from, to, sag]) => lights(from, to, sag, { halo: '#6A54BE' })).join('') +
    box(0, 1600, W, H, '#2A2058') +
    place(100, 1500, pot('#3E9A70')) +
    place(1140, 1500, pot('#3E9A70'))
  )
}

function Pop() {
  const rays = times(18, (index) => {
    const [from, to] = [(index * Math.PI) / 9, ((index + 0.5) * Math.PI) / 9]
    return polygon(
      [
        [620, 880],
        [620 + Math.cos(from) * 1600, 880 + Math.sin(from) * 1600],
        [620 + Math.cos(to) * 1600, 880 + Math.sin(to) * 1600],
      ],
      '#FFD37A',
    )
  })
  // Dots grow towards the corners.
  const dots = []
  for (let row = 0; row < 42; row++)
    for (let column = 0; column < 28; column++) {
      const [x, y] = [column * 46 + (row % 2) * 23, row * 46]
      const size = (Math.hypot((x - 620) * 1.25, y - 900) - 720) / 16
      if (size > 3) dots.push(disc(x, y, Math.min(size, 21), '#F05941'))
    }
  return (
    box(0, 0, W, H, '#F9B233') +
    rays +
    dots.join('') +
    star(620, 880, 640, '#2A2058', 16, 0.78) +
    star(620, 880, 600, '#FFFFFF', 16, 0.78) +
    star(620, 880, 540, '#D3CCFF', 16, 0.78)
  )
}

function Tinsel() {
  const random = rnd(14)
  const golds = ['#F9B233', '#FFD37A', '#E79A1B', '#FFE7B0', '#F2A42A', '#C97F12']
  const strip = (x, width, colour) => {
    const [sway, end] = [(random() - 0.5) * 46, 1700 + random() * 130]
    return line(`M${x},40C${x + sway},500 ${x - sway},1000 ${x + sway * 0.6},${end.toFixed(0)}`, colour, width)
  }
  const glints = strewn({
    seed: 6,
    step: 190,
    draw: (x, y, next) => star(x, y, 16 + next() * 20, '#FFFFFF', 4, 0.2),
  })
  return (
    box(0, 0, W, H, '#A8670B') +
    times(74, (index) => strip(index * 17, 22, pick(golds, random))) +
    times(46, (index) => strip(index * 28, 12, pick(golds, random))) +
    glints +
    box(0, 0, W, 62, '#2A2058') +
    box(0, 62, W, 12, '#FFE7B0')
  )
}

export const party = { Arch, Balloons, Confetti, Curtain, Disco, Flowers, Lights, Pop, Tinsel }

// Backgrounds that take guests somewhere else.
import { rnd } from '../../art/kit/people.mjs'
import {
  box,
  disc,
  fir,
  H,
  hills,
  lights,
  line,
  palm,
  pick,
  place,
  polygon,
  rings,
  shape,
  star,
  strewn,
  times,
  W,
} from './shapes.mjs'

const stars = (seed, until, colours = ['#FFFFFF', '#D3CCFF', '#A394F5']) =>
  strewn({
    seed,
    step: 110,
    isFree: (_, y) => y < until,
    draw: (x, y, random) =>
      random() < 0.16
        ? star(x, y, 12 + random() * 12, pick(colours, random), 4, 0.25)
        : disc(x, y, 2.5 + random() * 4, pick(colours, random)),
  })

function Beach() {
  const glitter = times(11, (index) => {
    const width = 330 - Math.abs(index - 2) * 22
    return box(620 - width / 2 + (index % 2 ? 34 : -34), 1092 + index * 24, width, 9, '#FFD9A8', 4)
  })
  return (
    box(0, 0, W, H, '#F98370') +
    rings(620, 860, [
      [860, '#FA9179'],
      [690, '#FBA283'],
      [520, '#FCB78F'],
      [360, '#FFE3B3'],
    ]) +
    hills([1060, 1000, 1050, 1076, 1076, 1076, 1040, 980, 1040], '#8E5FA8') +
    box(0, 1070, W, 400, '#59429E') +
    glitter +
    hills([1380, 1340, 1380, 1350, 1390], '#8C7BD0') +
    hills([1400, 1362, 1400, 1372, 1412], '#FFF3DC') +
    hills([1424, 1386, 1426, 1396, 1436], '#FFD9A8') +
    hills([1600, 1660, 1720, 1690, 1620], '#F8C78E') +
    place(120, 520, palm(1060, '#2A2058', '#2A2058', '#40308A'), 6) +
    place(1150, 690, palm(900, '#2A2058', '#2A2058', '#40308A'), -5, 0.92, true) +
    line('M330,330q28,-34 56,0q28,-34 56,0M860,250q22,-28 44,0q22,-28 44,0', '#2A2058', 8)
  )
}

function City() {
  const random = rnd(21)
  const house = (x, top, width, fill, light) => {
    const [columns, rows] = [Math.floor((width - 24) / 36), Math.floor((1640 - top) / 52)]
    let windows = ''
    for (let row = 0; row < rows; row++)
      for (let column = 0; column < columns; column++)
        if (random() < 0.42)
          windows += box(x + 20 + column * 36, top + 34 + row * 52, 20, 28, random() < 0.8 ? light : '#F98370', 2)
    return box(x, top, width, H, fill) + windows
  }
  const row = (list, fill, light) => list.map(([x, top, width]) => house(x, top, width, fill, light)).join('')
  return (
    box(0, 0, W, H, '#2A2058') +
    stars(2, 900) +
    rings(620, 700, [
      [470, '#32276A'],
      [370, '#3D3080'],
      [270, '#FFE7B0'],
    ]) +
    disc(540, 640, 44, '#F8D58C') +
    disc(700, 760, 62, '#F8D58C') +
    disc(690, 560, 26, '#F8D58C') +
    row(
      [
        [-20, 820, 190],
        [200, 930, 150],
        [370, 1010, 170],
        [560, 1060, 140],
        [720, 990, 160],
        [900, 900, 150],
        [1070, 800, 190],
      ],
      '#4E3DA0',
      '#8C7BD0',
    ) +
    polygon(
      [
        [1110, 800],
        [1165, 640],
        [1220, 800],
      ],
      '#4E3DA0',
    ) +
    line('M1165,660V560M75,820V700', '#4E3DA0', 10) +
    row(
      [
        [-30, 1010, 150],
        [130, 1130, 190],
        [330, 1210, 130],
        [470, 1170, 150],
        [640, 1230, 170],
        [820, 1140, 130],
        [960, 1070, 160],
        [1130, 990, 160],
      ],
      '#32276A',
      '#F9B233',
    ) +
    box(0, 1560, W, H, '#1E1744') +
    box(0, 1420, W, 22, '#8C7BD0', 4) +
    times(16, (index) => box(index * 82, 1430, 12, 140, '#8C7BD0')) +
    lights([-20, 120], [1260, 150], 110, { wire: '#8C7BD0', halo: '#40308A' })
  )
}

function Desert() {
  const cactus = (fill, dark) =>
    line('M0,0V-520M0,-190H-110Q-140,-190 -140,-220V-350M0,-270H100Q130,-270 130,-300V-420', fill, 84) +
    line('M-14,-20V-500M-154,-230V-340M116,-310V-410M20,-20V-500', dark, 7) +
    star(0, -570, 34, '#F98370', 7, 0.5)
  const mesa = (x, top, width, fill) =>
    polygon(
      [
        [x + 40, top],
        [x + width - 40, top],
        [x + width - 20, top + 150],
        [x + width + 60, 1300],
        [x - 60, 1300],
        [x + 20, top + 150],
      ],
      fill,
    )
  return (
    box(0, 0, W, H, '#FFD37A') +
    rings(620, 800, [
      [760, '#FFDB8F'],
      [560, '#FFE4A8'],
      [380, '#FFF3DC'],
    ]) +
    mesa(-60, 800, 380, '#F5A07A') +
    mesa(900, 880, 420, '#F5A07A') +
    mesa(240, 1010, 210, '#F98370') +
    mesa(800, 1050, 170, '#F98370') +
    hills([1180, 1230, 1250, 1200, 1170], '#E8604C') +
    hills([1330, 1290, 1360, 1390, 1330], '#C94A3D') +
    place(185, 1580, cactus('#2F7F5B', '#54B385'), 0, 1.05) +
    place(1085, 1560, cactus('#2F7F5B', '#54B385'), 0, 0.86, true) +
    hills([1480, 1540, 1500, 1450, 1500], '#8C3A56') +
    hills([1690, 1640, 1700, 1760, 1700], '#5A2C5E')
  )
}

function Fireworks() {
  const burst = (x, y, radius, colour, core) => {
    const rays = times(20, (index) => {
      const [angle, reach] = [(index * Math.PI) / 10, index % 2 ? radius : radius * 0.76]
      const at = (part) =>
        `${(x + Math.cos(angle) * reach * part).toFixed(0)},${(y + Math.sin(angle) * reach * part).toFixed(0)}`
      const [endX, endY] = at(1.14).split(',').map(Number)
      return (
        line(`M${at(0.42)}L${at(0.94)}`, index % 2 ? colour : core, 11) +
        disc(endX, endY, 10, index % 2 ? core : colour)
      )
    })
    return rays + star(x, y, radius * 0.24, '#FFFFFF', 8, 0.4)
  }
  const trail = (x, from, to) => line(`M${x},${from}Q${x + 24},${(from + to) / 2} ${x},${to}`, '#59429E', 8)
  return (
    box(0, 0, W, H, '#2A2058') +
    stars(7, 1250, ['#A394F5', '#59429E']) +
    trail(250, 640, 1300) +
    trail(980, 760, 1300) +
    trail(640, 640, 1300) +
    burst(620, 380, 300, '#F9B233', '#FFE7B0') +
    burst(220, 620, 210, '#F98370', '#FFC2B3') +
    burst(1020, 700, 230, '#7FD6A8', '#FFFFFF') +
    burst(1060, 180, 150, '#A394F5', '#FFFFFF') +
    burst(150, 170, 140, '#7FD6A8', '#FFE7B0') +
    burst(170, 1060, 120, '#A394F5', '#FFFFFF') +
    hills([1240, 1200, 1270, 1300, 1260, 1220, 1270], '#40308A') +
    hills([1330, 1300, 1340, 1320, 1340], '#1E1744') +
    box(0, 1440, W, H, '#32276A') +
    strewn({
      seed: 5,
      step: 74,
      isFree: (_, y) => y > 1460,
      draw: (x, y, random) =>
        box(x - 50, y, 50 + random() * 90, 9, pick(['#F9B233', '#F98370', '#59429E', '#59429E', '#7FD6A8'], random), 4),
    })
  )
}

function Jungle() {
  const monstera = (fill, dark) =>
    shape(
      'M0,0C-60,-40 -190,-40 -210,-190C-226,-330 -110,-450 0,-520C110,-450 226,-330 210,-190C190,-40 60,-40 0,0Z',
      fill,
    ) +
    line(
      'M0,30V-470M0,-90L-96,-130M0,-90L96,-130M0,-200L-120,-256M0,-200L120,-256M0,-310L-92,-366M0,-310L92,-366',
      dark,
      10,
    ) +
    [-1, 1]
      .map(
        (side) =>
          polygon(
            [
              [side * 230, -150],
              [side * 120, -176],
              [side * 232, -206],
            ],
            dark,
          ) +
          polygon(
            [
              [side * 222, -290],
              [side * 112, -296],
              [side * 196, -340],
            ],
            dark,
          ),
      )
      .join('')
  const fan = (fill, dark) =>
    times(
      9,
      (index) =>
        `<path d="M0,0C-34,-150 -28,-330 0,-440C28,-330 34,-150 0,0Z" fill="${index % 2 ? fill : dark}" transform="rotate(${(index - 4) * 17})"/>`,
    )
  const far = ['#2F7F5B', '#276B4D']
  const near = ['#1F5A41', '#174634']
  const ring = (count, reach, size, [fill, dark], first) =>
    times(count, (index) => {
      const angle = (index / count) * Math.PI * 2 + first
      const leaf = index % 2 ? monstera(fill, dark) : fan(fill, dark)
      return place(
        620 + Math.cos(angle) * 620 * reach,
        922 + Math.sin(angle) * 922 * reach,
        leaf,
        (angle * 180) / Math.PI - 90,
        size,
      )
    })
  const blossom =
    times(
      5,
      (index) =>
        `<ellipse cy="-48" rx="34" ry="52" fill="${index % 2 ? '#F98370' : '#F05941'}" transform="rotate(${index * 72})"/>`,
    ) + disc(0, 0, 20, '#F9B233')
  return (
    box(0, 0, W, H, '#174634') +
    rings(620, 860, [
      [620, '#7CC9A2'],
      [450, '#A9DDC0'],
      [300, '#FFF3DC'],
    ]) +
    ring(14, 1.1, 0.95, far, 0.2) +
    ring(12, 1.2, 0.9, near, 0) +
    place(150, 330, blossom, 10, 1.3) +
    place(1100, 480, blossom, 40, 1.1) +
    place(1090, 1500, blossom, 20, 1.4) +
    place(130, 1380, blossom, 60, 1.1)
  )
}

function Mountains() {
  const peak = (x, top, half, fill, snow) => {
    const at = (part, side) => [x + side * half * part, top + (1500 - top) * part]
    return (
      polygon([[x, top], at(1, 1), at(1, -1)], fill) +
      polygon([[x, top], at(0.26, 1), at(0.19, 0.45), at(0.27, 0.1), at(0.2, -0.4), at(0.26, -1)], snow)
    )
  }
  const cloud = (fill) =>
    disc(-80, 0, 46, fill) + disc(-10, -26, 66, fill) + disc(76, -4, 50, fill) + box(-126, -6, 252, 52, fill, 26)
  return (
    box(0, 0, W, H, '#D3CCFF') +
    rings(620, 560, [
      [420, '#DDD7FF'],
      [300, '#E9E5FF'],
      [180, '#FFF3DC'],
    ]) +
    place(230, 300, cloud('#FFFFFF')) +
    place(1020, 420, cloud('#FFFFFF'), 0, 1.2) +
    peak(150, 680, 560, '#A394F5', '#FFFFFF') +
    peak(1110, 720, 540, '#A394F5', '#FFFFFF') +
    peak(620, 860, 520, '#8C7BD0', '#F3F0FF') +
    hills([1190, 1250, 1290, 1240, 1180], '#6A54BE') +
    box(0, 1330, W, 300, '#BDE3EC') +
    times(9, (index) => box(120 + ((index * 277) % 900), 1368 + index * 18, 150, 8, '#FFFFFF', 4)) +
    hills([1480, 1540, 1570, 1540, 1470], '#54B385') +
    hills([1640, 1690, 1720, 1680, 1640], '#3E9A70') +
    [
      [60, 1600, 520],
      [190, 1640, 380],
      [1190, 1590, 540],
      [1050, 1640, 360],
    ]
      .map(([x, y, size]) => place(x, y, fir(size, '#2F7F5B', '#3E9A70')))
      .join('')
  )
}

function Sea() {
  const fish = (fill, stripe) =>
    polygon(
      [
        [70, 0],
        [150, -56],
        [150, 56],
      ],
      fill,
    ) +
    `<ellipse rx="100" ry="62" fill="${fill}"/>` +
    shape('M-20,-61Q10,0 -20,61H12Q42,0 12,-61Z', stripe) +
    disc(-58, -14, 13, '#FFFFFF') +
    disc(-61, -14, 7, '#1E1744')
  const coral = (fill) =>
    line(
      'M0,0V-230M0,-70Q-90,-90 -96,-190M0,-110Q84,-130 92,-240M-78,-130Q-130,-150 -136,-210M0,-170Q-40,-220 -42,-290M72,-170Q120,-180 134,-220',
      fill,
      34,
    )
  const weed = (fill) => line(`M0,20${times(5, (index) => `q${index % 2 ? -60 : 60},-50 0,-100`)}`, fill, 30)
  const bubbles = strewn({
    seed: 12,
    step: 170,
    isFree: (x, y) => y < 1400 && Math.abs(x - 620) > 240,
    draw: (x, y, random) => {
      const size = 9 + random() * 22
      return disc(x, y, size, '#7FD0D6') + disc(x - size * 0.3, y - size * 0.3, size * 0.28, '#FFFFFF')
    },
  })
  const ray = (x, width) =>
    `<path d="M${x},0H${x + width}L${x + width * 2.1 - 130},1500H${x - width * 0.6 - 130}Z" fill="#FFFFFF" opacity=".1"/>`
  return (
    box(0, 0, W, H, '#2A8390') +
    hills([200, 250, 210, 260, 220], '#237785') +
    hills([620, 560, 630, 570, 620], '#1D6A78') +
    hills([1040, 1100, 1040, 1090, 1050], '#175B6A') +
    [ray(150, 120), ray(460, 180), ray(830, 110), ray(1080, 150)].join('') +
    bubbles +
    place(250, 430, fish('#F98370', '#FFFFFF')) +
    place(980, 330, fish('#F9B233', '#FFF3DC'), 0, 1.2, true) +
    place(1060, 700, fish('#A394F5', '#FFFFFF'), 0, 0.8) +
    place(150, 830, fish('#F9B233', '#FFF3DC'), 0, 0.75, true) +
    place(610, 200, fish('#FFFFFF', '#F98370'), 0, 0.7) +
    hills([1480, 1520, 1560, 1530, 1470], '#E9C48B') +
    hills([1640, 1690, 1700, 1660, 1620], '#FFDDA6') +
    place(60, 1560, weed('#54B385')) +
    place(330, 1600, weed('#3E9A70'), 0, 0.7) +
    place(1190, 1560, weed('#54B385')) +
    place(170, 1620, coral('#F05941'), 0, 1.3) +
    place(1060, 1620, coral('#F98370'), 0, 1.3, true) +
    place(880, 1680, coral('#A394F5'), 0, 0.6) +
    star(420, 1720, 54, '#F98370', 5, 0.5)
  )
}

function Snow() {
  const flake = line('M0,-26V26M-22,-13L22,13M-22,13L22,-13', '#FFFFFF', 6)
  const cabin =
    box(-130, -150, 260, 150, '#8C4A3A') +
    polygon(
      [
        [-180, -140],
        [0, -290],
        [180, -140],
      ],
      '#FFFFFF',
    ) +
    box(-30, -96, 60, 96, '#4A2A3A') +
    box(-104, -104, 50, 46, '#FFD37A') +
    box(54, -104, 50, 46, '#FFD37A')
  const wood = [
    [90, 1290, 560],
    [230, 1330, 430],
    [1160, 1290, 600],
    [1010, 1330, 420],
    [350, 1290, 290],
    [890, 1280, 260],
  ]
  return (
    box(0, 0, W, H, '#2C4C8A') +
    rings(620, 640, [
      [520, '#35589A'],
      [390, '#4267AA'],
      [250, '#F3F0FF'],
    ]) +
    hills([1080, 980, 1090, 1130, 1060, 960, 1060], '#5F82BF') +
    hills([1180, 1130, 1190, 1210, 1180, 1120, 1190], '#A9C4E8') +
    place(700, 1230, cabin, 0, 0.7) +
    wood.map(([x, y, size]) => place(x, y, fir(size, '#1F5A5A', '#FFFFFF'))).join('') +
    hills([1270, 1300, 1240, 1230, 1250, 1300, 1260], '#DCEBF7') +
    hills([1480, 1420, 1470, 1500, 1440], '#FFFFFF') +
    hills([1680, 1720, 1690, 1640, 1700], '#E6F0FA') +
    strewn({
      seed: 19,
      step: 120,
      isFree: (_, y) => y < 1400,
      draw: (x, y, random) =>
        random() < 0.3
          ? place(x, y, flake, random() * 60, 0.6 + random() * 0.5)
          : disc(x, y, 4 + random() * 7, '#FFFFFF'),
    })
  )
}

function Space() {
  const rocket =
    shape('M-62,110L-120,200L-50,176ZM62,110L120,200L50,176Z', '#F05941') +
    shape('M-30,180Q0,320 30,180Z', '#F9B233') +
    shape('M0,-220C80,-130 90,60 56,184H-56C-90,60 -80,-130 0,-220Z', '#FFFFFF') +
    shape('M0,-220C34,-182 56,-134 66,-80H-66C-56,-134 -34,-182 0,-220Z', '#F05941') +
    disc(0, 0, 40, '#40308A') +
    disc(0, 0, 28, '#A9DDF0')
  const crater = (x, y, size) =>
    `<ellipse cx="${x}" cy="${y}" rx="${size}" ry="${size * 0.32}" fill="#A394F5"/><ellipse cx="${x}" cy="${y + size * 0.07}" rx="${size * 0.84}" ry="${size * 0.22}" fill="#8C7BD0"/>`
  return (
    box(0, 0, W, H, '#1E1744') +
    rings(620, 800, [
      [760, '#251C52'],
      [560, '#2D2360'],
    ]) +
    stars(27, 1500) +
    disc(620, 760, 330, '#F98370') +
    `<clipPath id="planet"><circle cx="620" cy="760" r="330"/></clipPath><g clip-path="url(#planet)">${line('M240,600Q620,700 1000,560', '#FBA283', 60)}${line('M240,790Q620,880 1000,740', '#F05941', 44)}${line('M240,930Q620,1010 1000,880', '#FBA283', 70)}</g>` +
    line('M310,900C40,1060 200,1090 620,900C1040,710 1200,560 930,640', '#FFE7B0', 26) +
    place(1010, 280, rocket, 38, 0.95) +
    disc(190, 330, 110, '#54B385') +
    disc(150, 300, 30, '#7CC9A2') +
    disc(220, 370, 42, '#7CC9A2') +
    disc(1120, 1010, 56, '#F9B233') +
    hills([1440, 1390, 1370, 1390, 1440], '#BDB2FB') +
    crater(220, 1500, 120) +
    crater(1010, 1490, 96) +
    crater(640, 1620, 190) +
    crater(150, 1740, 150) +
    crater(1130, 1720, 140)
  )
}

export const places = { Beach, City, Desert, Fireworks, Jungle, Mountains, Sea, Snow, Space }

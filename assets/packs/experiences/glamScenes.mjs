// Where guests shine: they stand in the middle, in the light of the place.
import { bloom, rose } from '../../art/kit/flora.mjs'
import { places } from '../backgrounds/places.mjs'
import { box, disc, line, place, polygon, rings, shape, star, strewn, times, W } from '../backgrounds/shapes.mjs'

/** Three by four, as the photos that come from there. */
const H = (W * 4) / 3
const MIDDLE = W / 2
const GOLD = '#F9B233'
const PALE = '#FFE7B0'
/**
 * Art is drawn for the left side alone and set once more from the right edge, turned over.
 * Something at x 150 thus also appears 150 from the right.
 */
const both = (art) => art + place(W, 0, art, 0, 1, true)

function RedCarpet() {
  const flashes = strewn({
    seed: 6,
    step: 150,
    // Leaves 250 free on either side of the middle, where the guests will stand, so that no flash
    // sits behind their faces.
    isFree: (x, y) => y > 330 && y < 1050 && Math.abs(x - MIDDLE) > 250,
    draw: (x, y, random) =>
      random() < 0.45
        ? disc(x, y, 46, '#40308A') + star(x, y, 26 + random() * 30, '#FFFFFF', 4, 0.22)
        : disc(x, y, 16, '#59429E'),
  })
  // Heads and bodies have one dark colour and merge into a silhouette, with every second person 30
  // higher. The bodies reach far below the floor's edge at 1190, which is painted after them and
  // cuts them off.
  const crowd = times(9, (index) => {
    const [x, y] = [20 + index * 150, 1080 - (index % 2) * 30]
    return disc(x, y, 62, '#1E1744') + box(x - 92, y + 48, 184, 400, '#1E1744', 70)
  })
  // The post stands on its own zero point, so x and y say where its foot is. The one further back
  // gets 0.8 to look distant.
  const post = (x, y, size) =>
    place(
      x,
      y,
      box(-44, 0, 88, 20, '#C97F12', 10) + box(-11, -250, 22, 256, GOLD, 8) + disc(0, -262, 30, PALE),
      0,
      size,
    )
  const drape =
    shape('M0,0H350C330,300 220,420 40,470L0,480Z', '#B2331F') + shape('M0,0H240C230,230 140,340 0,380Z', '#DB4F39')
  // Whatever is added later lies on top, so this runs from the far wall to the curtains in front.
  // Both layers of the carpet widen towards the viewer, the outer one from 380 to 1120 and the
  // inner one from 260 to 820, which leaves a darker border on each side.
  return (
    box(0, 0, W, H, '#2A2058') +
    rings(MIDDLE, 700, [
      [620, '#32276A'],
      [430, '#40308A'],
    ]) +
    flashes +
    crowd +
    box(0, 1190, W, H, '#32276A') +
    polygon(
      [
        [MIDDLE - 190, 1190],
        [MIDDLE + 190, 1190],
        [MIDDLE + 560, H],
        [MIDDLE - 560, H],
      ],
      '#DB4F39',
    ) +
    polygon(
      [
        [MIDDLE - 130, 1190],
        [MIDDLE + 130, 1190],
        [MIDDLE + 410, H],
        [MIDDLE - 410, H],
      ],
      '#F05941',
    ) +
    both(
      line('M150,1180Q270,1330 350,1020', '#F98370', 26) +
        post(350, 1230, 0.8) +
        line('M-60,1260Q60,1420 150,1180', '#F98370', 30) +
        post(150, 1420, 1),
    ) +
    both(drape + line('M350,0C330,300 220,420 0,480', GOLD, 14)) +
    box(0, 0, W, 40, GOLD)
  )
}

function Ballroom() {
  // Seven rays of length 300 spread evenly around the upright one at index 3. The last, at 3 *
  // 0.36 = 1.08 radians, ends at 265,-141. The fan is later turned by 90 so that it opens from the
  // pillar into the room.
  const fan = times(7, (index) =>
    line(
      `M0,0L${Math.round(Math.sin((index - 3) * 0.36) * 300)},${Math.round(-Math.cos((index - 3) * 0.36) * 300)}`,
      GOLD,
      8,
    ),
  )
  const pillar =
    box(0, 0, 150, 1300, '#1F5A5A') +
    times(4, (index) => box(18 + index * 32, 0, 12, 1300, '#2E7F7C', 6)) +
    box(-12, 1240, 174, 70, GOLD, 8) +
    box(-12, 250, 174, 34, GOLD, 8)
  const lamp =
    line('M0,-260V0', GOLD, 10) +
    line('M-250,40Q-250,130 0,130Q250,130 250,40M-140,30Q-140,100 0,110Q140,100 140,30', GOLD, 12) +
    [-250, -140, 0, 140, 250]
      .map(
        (x) => `${box(x - 9, -44, 18, 84, '#FFFFFF', 6)}<ellipse cx="${x}" cy="-64" rx="15" ry="26" fill="${PALE}"/>`,
      )
      .join('') +
    times(9, (index) => {
      const x = (index - 4) * 56
      // The drops hang along a shallow bow, like the arm above them: 136 in the middle and about
      // 86 at the ends, where x is 224 to either side.
      const y = 136 - (x * x) / 1000
      return (
        line(`M${x},${y}V${y + 34}`, PALE, 4) +
        polygon(
          [
            [x, y + 30],
            [x + 12, y + 52],
            [x, y + 84],
            [x - 12, y + 52],
          ],
          '#D5F0F0',
        )
      )
    })
  const tiles = times(5, (row) => {
    // Neighbouring rows share an edge, since the bottom of one is the top of the next. Their
    // heights grow from 40 to 120 towards the viewer, which makes the floor seem to lie flat.
    const [top, bottom] = [1300, 1340, 1400, 1480, 1580, 1700].slice(row, row + 2)
    return times(12, (column) => {
      // All edges between columns run towards one point at y 1060 in the middle. A column is 120
      // wide at y 1300 and 320 at y 1700. Side 6 is the middle line, so six columns lie on each
      // half.
      const at = (side, y) => MIDDLE + (side - 6) * (y - 1060) * 0.5
      // Only every second tile is drawn. The dark floor painted before them shows through as the
      // others, so it has to come first.
      return (row + column) % 2
        ? polygon(
            [
              [at(column, top), top],
              [at(column + 1, top), top],
              [at(column + 1, bottom), bottom],
              [at(column, bottom), bottom],
            ],
            '#FFF3DC',
          )
        : ''
    })
  })
  // In each arch the radius is half the distance between its sides, as 400 is for 220 to 1020. The
  // three numbers must change together, or the top is no longer a half circle.
  return (
    box(0, 0, W, H, '#174646') +
    shape(`M220,1300V640A400,400 0 0 1 1020,640V1300Z`, GOLD) +
    shape(`M240,1300V640A380,380 0 0 1 1000,640V1300Z`, '#2A6E6C') +
    shape(`M290,1300V640A330,330 0 0 1 950,640V1300Z`, '#3C8A86') +
    shape(`M360,1300V660A260,260 0 0 1 880,660V1300Z`, '#5AA8A0') +
    both(place(0, 0, pillar)) +
    both(place(150, 250, fan, 90)) +
    box(0, 1300, W, H, '#1D3B3B') +
    tiles +
    place(MIDDLE, 210, lamp, 0, 0.92)
  )
}

function DressingRoom() {
  const bulb = (x, y) => disc(x, y, 46, '#FBD3C6') + disc(x, y, 30, '#FFF8E8')
  // These edges mark the line of the bulbs. The frame reaches 66 beyond it and the glass begins 62
  // inside it, so moving an edge moves the whole mirror with its lights.
  const [left, right, top, bottom] = [200, 1040, 130, 1290]
  const bulbs =
    times(7, (index) => bulb(left, top + 80 + index * 165) + bulb(right, top + 80 + index * 165)) +
    times(5, (index) => bulb(left + 100 + index * 160, top))
  const bottle = (colour) =>
    box(-34, -100, 68, 100, colour, 14) + box(-14, -130, 28, 34, GOLD, 5) + disc(0, -142, 20, PALE)
  const vase =
    box(-44, -130, 88, 130, '#FFFFFF', 20) +
    rose(-46, -170, 54, bloom.clay, 20) +
    rose(44, -180, 58, bloom.rose, 70) +
    rose(0, -246, 56, bloom.cream, 0)
  return (
    box(0, 0, W, H, '#B83A5B') +
    times(16, (index) => box(index * 80, 0, 40, H, '#AC3253')) +
    box(left - 66, top - 66, right - left + 132, bottom - top + 132, '#8C2743', 60) +
    box(left - 66, top - 78, right - left + 132, bottom - top + 132, '#FFF3DC', 60) +
    box(left + 62, top + 62, right - left - 124, bottom - top - 100, '#D98BA0', 24) +
    shape(
      `M${left + 62},${top + 700}L${left + 520},${top + 62}H${right - 210}L${left + 62},${bottom - 60}Z`,
      '#E3A2B3',
    ) +
    bulbs +
    box(0, 1330, W, H, '#7A2039') +
    box(0, 1330, W, 26, GOLD) +
    place(110, 1440, vase, 0, 1.1) +
    place(1010, 1420, bottle('#A394F5')) +
    place(1120, 1450, bottle('#F9B233'), 0, 1.2)
  )
}

/**
 * The city is drawn only when this is called, like the other scenes, and sits 60 higher than on
 * its own.
 */
const Rooftop = () => place(0, -60, places.City())

/** By the values of the guests' choice. */
export const scenes = { 'Red Carpet': RedCarpet, Ballroom, 'Dressing Room': DressingRoom, Rooftop }
/**
 * Whoever draws a scene divides the wanted width by the first number to get its scale, as in 768 /
 * W. The height then fits by itself if the target is three by four too.
 */
export const sceneSize = [W, H]

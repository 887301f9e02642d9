// Draws what the AI settings show until operators have made something of their own: node assets/img/ai_preview/make.mjs [names]
import { cowboy, parrot, Ship, tricorn } from '../../ai/scenes.mjs'
import { cast, hand, person } from '../../art/kit/people.mjs'
import { savePngs } from '../../art/kit/png.mjs'
import { text } from '../../art/kit/type.mjs'
import { archPath } from '../../art/kit/wedding.mjs'
import { party } from '../../packs/backgrounds/party.mjs'
import { places } from '../../packs/backgrounds/places.mjs'
import { box, disc, H, line, place, shape, star, times, W } from '../../packs/backgrounds/shapes.mjs'
import { dog, headscarf, mask, shirt } from './things.mjs'

/**
 * The matrix in inked spells this colour again as fractions: 43/255 is .17, 34/255 is .13 and
 * 51/255 is .2. A new ink has to be entered in both places.
 */
const INK = '#2B2233'
/** The edge of a laughing mouth, which is too like some skins to get a line by itself. */
const LAUGH = 'M-34,36Q0,50 34,36Q34,80 0,80Q-34,80 -34,36Z'
/** Around several pictures in one. */
const TABLE = '#D8D4FF'

/**
 * The filter sits on the group, so one hard-edged shadow follows the outline of the whole drawing
 * and its parts cast none on each other. Its pixels are units of the drawing, so the shadow
 * shrinks with the view around it.
 */
const lift = (art) => `<g style="filter:drop-shadow(30px 16px 0 rgba(30,20,50,.18))">${art}</g>`

/** A part of a drawing, as large as its place. */
const view = (x, y, width, height, [left, top, wide], art) =>
  `<svg x="${x}" y="${y}" width="${width}" height="${height}" viewBox="${left} ${top} ${wide} ${(wide * height) / width}">${art}</svg>`

/** What turns with a head. */
const worn = (tilt, art) => `<g transform="rotate(${tilt} 0 80)">${art}</g>`
/**
 * The offset is applied inside the turn, so the hat swings around a point 146 below its own
 * origin. Callers pass the same tilt here as to the guest; another value would leave the hat askew
 * on the head.
 */
const hat = (tilt, art) => worn(tilt, place(0, -66, art))

const square = (art) => ({ width: 800, height: 800, art })
/**
 * Cuts 6 units off the left and right of a scene. The view then takes (W - 12) * 800 / 533 units
 * of height, about one and a half times the width, so nothing is stretched.
 */
const upright = (art) => ({ width: 533, height: 800, art: view(0, 0, 533, 800, [6, 0, W - 12], art) })
/**
 * The table goes down first, under the prints. Two prints of 510 around 310 and 890 leave 55 free
 * at either end and 70 between them.
 */
const wide = (art) => ({ width: 1200, height: 600, art: box(0, 0, 1200, 600, TABLE) + art })

/**
 * The disc reaches from 50 to 750 across and from 80 to 780 down. The guest comes last, to stand
 * in front of it.
 */
const portrait = (wall, light, guest) => square(box(0, 0, 800, 800, wall) + disc(400, 430, 350, light) + guest)

/** In a place of the gallery of backgrounds. */
const inPlace = { x: W / 2, y: 880, s: 2.75, mouth: 'laugh' }

/** Without strands, which would lie on the clothes. */
const longHair = ['long', '#3A2320', 'none']

/**
 * Wedges that meet in x,y. A step of 0.449 radians is a fourteenth of a turn and a wedge takes
 * 0.224 of it, so rays and the gaps between them are equally wide.
 */
const rays = (x, y) =>
  box(0, 0, W, H, '#F9B233') +
  times(14, (index) => {
    // Far enough out that the straight ends of the rays stay out of sight: the picture that uses
    // them views 1000 by 1000 units, and the farthest corner from 540,500 is about 736 away.
    const at = (turn) => `${x + Math.cos(turn) * 2000},${y + Math.sin(turn) * 2000}`
    const ray = `M${x},${y}L${at(index * 0.449)}L${at(index * 0.449 + 0.224)}Z`
    return `<path d="${ray}" fill="#FFD37A" stroke="${INK}" stroke-width="4"/>`
  })

/** A guest with lines where colours meet. They would cover the light in the eyes, so that comes last. */
const inked = (draw, { x, y, s, front = '', ...look }, ink) =>
  `<filter id="ink" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">
    <feMorphology in="SourceGraphic" operator="dilate" radius="${ink}" result="light"/>
    <feMorphology in="SourceGraphic" operator="erode" radius="${ink}"/>
    <feBlend in2="light" mode="difference"/>
    <feColorMatrix values="0 0 0 0 .17 0 0 0 0 .13 0 0 0 0 .2 8 8 8 0 -3.8" result="lines"/>
    <feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="lines"/></feMerge>
  </filter><g filter="url(#ink)">${draw({ x, y, s, mouth: 'laugh', front: front + line(LAUGH, INK, 1), ...look })}</g>` +
  place(x, y, disc(-26, -9, 4, '#fff') + disc(34, -9, 4, '#fff'), 0, s)

/**
 * A dot's radius follows the step: 7.2 for 30 and 3.6 for 15. The turn applies to the grid of
 * tiles, while the rectangle stays straight. The id is fixed, so one picture can hold one such
 * pattern. Guests are drawn after it and stay free of dots.
 */
const dotted = (step) =>
  `<pattern id="dots" width="${step}" height="${step}" patternUnits="userSpaceOnUse" patternTransform="rotate(30)">
    <circle cx="${step / 2}" cy="${step / 2}" r="${step * 0.24}" fill="${INK}" opacity=".12"/></pattern>
  <rect width="${W}" height="${H}" fill="url(#dots)"/>`

/**
 * The ink star is the larger one and comes first, so what is left of it around the white star is a
 * rim.
 */
const wow =
  star(0, 0, 180, INK, 11, 0.72) +
  star(0, 0, 160, '#fff', 11, 0.72) +
  text('WOW!', 0, 28, { font: 'party', size: 80, fill: '#F05941' })

/** A photo on paper, whose middle is at x,y. */
const print = (x, y, size, turn, part, art) =>
  place(
    x,
    y,
    `<g style="filter:drop-shadow(9px 6px 0 rgba(30,20,50,.16))">${box(-size / 2, -size / 2, size, size, '#fff', 12)}</g>` +
      view(12 - size / 2, 12 - size / 2, size - 24, size - 24, part, art),
    turn,
  )

/**
 * Left, top and width of a square part for print. The mask sample uses this part for both the
 * place and its mask; with different parts the white arch would no longer lie where the arch is in
 * the photo.
 */
const arch = [0, 225, W]
const desert = [0, 420, W]

/**
 * The keys are the ids that the command line chooses from. All drawings are composed when this
 * object is built, even if one name was asked for; the choice saves their rendering.
 */
const pictures = {
  filter_preview_female: portrait(
    '#A5D6C3',
    '#C4E6D9',
    cast.ivy({ x: 400, y: 385, s: 2.05, hair: longHair, body: ['tee', '#FFF9EC'] }),
  ),
  filter_preview_male: portrait(
    '#B9B2F0',
    '#D8D4FF',
    cast.tom({ x: 400, y: 405, s: 2.05, body: ['tee', '#2E9E9A'], extra: [] }),
  ),
  scene_faceswap: upright(
    Ship() +
      lift(
        person({
          ...inPlace,
          skin: 'brown',
          hair: ['wavy', '#221815'],
          beard: '#221815',
          body: ['suit', '#B83A5B', '#FFF3DC', '#F9B233'],
          extra: ['earrings'],
          tilt: -5,
          front: hat(-5, tricorn) + place(134, 86, parrot, 0, 0.62),
        }),
      ),
  ),
  // Another pirate, since such scenes vary one theme.
  scene_generative: upright(
    places.Beach() +
      lift(
        person({
          ...inPlace,
          skin: 'olive',
          hair: longHair,
          body: ['cardigan', '#2E9E9A', '#FFF3DC'],
          extra: ['earrings'],
          eyes: 'wink',
          tilt: 5,
          front: worn(5, headscarf),
        }),
      ),
  ),
  scene_worldswap: upright(
    places.Jungle() + lift(cast.ada({ ...inPlace, x: 560, s: 2.55, behind: hand(196, 24, 'deep', 16) })),
  ),
  scene_cartoon: upright(
    places.City() +
      dotted(30) +
      inked(
        person,
        {
          ...inPlace,
          skin: 'light',
          brow: 'none',
          hair: ['quiff', '#7A4326', '#B5764C'],
          body: ['turtle', '#7752FE'],
          behind: shape('M-70,118C-150,130 -230,320 -280,620H280C230,320 150,130 70,118Z', '#F05941'),
          eyes: 'wide',
          front: mask + star(0, 262, 78, '#F9B233'),
        },
        5,
      ),
  ),
  background: square(view(0, 0, 800, 800, [0, 190, W], places.Mountains())),
  filter: square(
    view(
      0,
      0,
      800,
      800,
      [0, 0, 1000],
      rays(540, 500) +
        dotted(15) +
        inked(cast.ivy, { x: 560, y: 500, s: 2.35, hair: longHair }, 3.6) +
        place(190, 190, wow, -10),
    ),
  ),
  clothes: square(box(0, 0, 800, 800, '#F3F0FF') + lift(place(400, 405, shirt, 0, 1.08))),
  background_mask: wide(
    print(310, 300, 510, 0, arch, party.Arch()) +
      print(
        890,
        300,
        510,
        0,
        arch,
        `${box(0, 0, W, H, '#000')}<path d="${archPath(170, 310, 900, 1500)}" fill="#fff" style="filter:blur(22px)"/>`,
      ),
  ),
  composition: wide(
    print(385, 175, 250, 5, desert, places.Desert()) +
      print(160, 190, 250, -6, [-190, -225, 380], box(-300, -300, 600, 600, '#FFF3DC') + cowboy) +
      print(265, 425, 250, -2, [-210, -190, 420], box(-300, -300, 600, 600, '#8FD3E8') + dog) +
      line('M545,300H625M593,262L631,300L593,338', '#40308A', 16) +
      print(
        920,
        300,
        510,
        0,
        desert,
        places.Desert() +
          lift(cast.oma({ x: 480, y: 950, s: 2.3, mouth: 'laugh', tilt: 5, front: hat(5, cowboy) })) +
          lift(place(920, 1290, dog, 0, 2)),
      ),
  ),
}

const wanted = process.argv.slice(2)
/**
 * Names have to match a whole id, and one that matches none is passed over without a message. No
 * names at all means every picture.
 */
const drawings = Object.entries(pictures)
  .filter(([id]) => !wanted.length || wanted.includes(id))
  .map(([id, picture]) => ({ id, ...picture }))
await savePngs(drawings, new URL('.', import.meta.url), 256)

// The mirror booth's themes, in the looks that the application's themes have. Black is mirror behind the glass, so nothing
// that guests see has a ground. One file serves all languages, so nothing has words.

import { circle, fill, keyed, path, SWING, shapes } from '../lotties/make/kit.mjs'
import { drawing, words } from '../lotties/make/svg.mjs'
import { inFolder } from '../packs/inFolder.mjs'
import { animation, button, count, mainGround, processing } from '../packs/themes/documents.mjs'
import { icons } from '../packs/themes/icons.mjs'
import { looks } from '../packs/themes/looks.mjs'
import { eyes, flash, heart, star, visit } from '../packs/themes/visit.mjs'

const width = 1080

/** Every file of the pack, with its path in the archive. */
export default function files() {
  return Object.entries(looks).flatMap(([theme, look]) => inFolder(theme, animations(look)))
}

function animations(look) {
  // It plays only once, and films take their time.
  const ring = processing(look, false, 30)
  const found = {
    // Operators choose by it, as they do among the application's.
    'Picture/picture': mainGround(look, false),
    'Session/photo': button(look, 'photo'),
    'Session/aiphoto': button(look, 'ai'),
    'Session/animatedgif': button(look, 'gif'),
    'Session/video': button(look, 'video'),
    'Session/boomerang': button(look, 'boomerang'),
    'Session/slomo': button(look, 'slomo'),
    'Touch to start/touchtostart': visit(look, touch, { width, seconds: 6 }),
    'Countdown/countdown_portrait': count(look, false),
    'Processing media/processingmedia': { ...ring, layers: ring.layers.slice(0, -1) },
    'Recording/recording': recording(),
    'Are you ready/areyouready': visit(look, eyes, { width }),
    'Strike a pose/strikeapose': visit(look, flash, { width }),
    'Great job/greatjob': visit(look, star, { width }),
    'Thanks/thankyou': visit(look, heart, { width, seconds: 3 }),
  }
  for (let left = 1; left <= 10; left++) {
    const print = [...words(String(left), { y: 69, size: 300, colour: look.ink }), ...drawing(paper(look.arch))]
    found[`Inbetween/${left}`] = visit(look, print, { width, seconds: 2, guests: [] })
  }
  return found
}

/** Loops, above the faces. */
const recording = () =>
  animation('Recording', [width, 1920], 2, [
    shapes([path(circle(90)), fill('#E8323A')], {
      name: 'Dot',
      anchor: [45, 45],
      position: [width / 2, 180],
      opacity: keyed(
        [0, 30, 60].map((frame, index) => [frame, [100, 45, 100][index]]),
        SWING,
      ),
    }),
  ])

const touch = `<g transform="translate(-250,-230) scale(21)"><circle cx="10" cy="2.5" r="5" fill="none" stroke="#FFFFFF" stroke-width=".8" opacity=".5"/>${icons.touch('#FFFFFF')}</g>`

const paper = (colour) =>
  `<rect x="-210" y="-250" width="420" height="500" rx="24" fill="#FFFFFF"/><rect x="-180" y="-220" width="360" height="360" rx="10" fill="${colour}"/>`

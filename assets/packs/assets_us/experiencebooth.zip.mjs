// The pack of the experience booth: what is written or animated is made when it is asked for. Pictures, films and sounds
// lie in experiencebooth/: see README.md in assets/packs.

import { games } from '../experiences/games.mjs'
import { experiences } from '../experiences/table.mjs'
import { inFolder } from '../inFolder.mjs'
import { count, ground, processing } from '../themes/documents.mjs'
import { eyes, heart, visit } from '../themes/visit.mjs'

/** Every file of the pack that is not kept, with its path in the archive. */
export default async function files() {
  const found = await Promise.all([
    ...experiences.map(async (one) => inFolder(`experiences/${one.title}`, await describe(one))),
    ...games.map(async (one) => inFolder(`games/${one.title}`, await describeGame(one))),
  ])
  return found.flat()
}

const describeGame = async ({ title, info, animation }) => ({ info: { title, ...info }, lottie: await animation() })

const describe = async ({ title, info, animation, sessionOverlay, look }) => ({
  info: { title, ...info },
  lottie: await animation(),
  ...(sessionOverlay && { session_overlay: await sessionOverlay() }),
  'theme/Are You Ready/areyouready': visit(look, eyes, { behind: [ground(look.ground, 1200, 1920)] }),
  'theme/Countdown/countdown': count(look, false),
  'theme/Processing Media/processingmedia': processing(look, false),
  // It plays again and again: guests have time to read it.
  'theme/Thanks/thanks': visit(look, heart, {
    seconds: 6,
    guests: look.leaving,
    behind: [ground(look.ground, 1200, 1920)],
  }),
})

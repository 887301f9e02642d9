// The television's animations, each for a lying and for a turned television. What matters lies above the lowest quarter,
// where the codes may stand.
import { NIGHT } from '../scene.mjs'
import { applause, crowned, highFive, thanks } from './after.mjs'
import { comeCloser, count, dressUp, filming } from './before.mjs'
import { developing, printing, ready } from './making.mjs'
import { moving } from './motion.mjs'
import { box } from './props.mjs'

const slots = {
  'countdown/countdown': count,
  'presession/ready_1': comeCloser,
  'presession/ready_2': dressUp,
  'recording/recording': filming,
  'processing/processing': developing,
  'processing/finished': ready,
  'printing/printing': printing,
  'thanks/thanks': thanks,
  'postsession/goodjob_1': applause,
  'postsession/goodjob_2': crowned,
  'postsession/goodjob_3': highFive,
}
const ways = { horizontal: [1920, 1080], vertical: [1080, 1920] }

/** Every document, by its path below `assets/`. */
export const television = Object.fromEntries(
  Object.entries(slots).flatMap(([slot, draw]) =>
    Object.entries(ways).map(([way, [width, height]]) => {
      const name = `${slot}_${way}`
      const stage = {
        name,
        width,
        height,
        X: width / 2,
        Y: height / 2,
        /** What differs between a lying and a turned television. */
        fit: (lying, turned) => (way === 'vertical' ? turned : lying),
        night: moving('Night', box(0, 0, width, height, NIGHT)),
      }
      return [`externalScreen/animations/${name}`, () => draw(stage)]
    }),
  ),
)

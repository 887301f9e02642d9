import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { PARAM_INPUT, PARAM_OVERWRITE, PARAM_VF } from '../../core/media/ffmpegArguments.ts'

/** Quarter turns change the picture's shape, too. */
const quarterTurns = new Map([
  [90, 'transpose=1'],
  [-90, 'transpose=2'],
])

export const rotate = (degrees: number) => `rotate=${degrees}*PI/180`

/** Turns a photo clockwise. Answers the path of the turned copy beside it; an empty text when that fails. */
export async function rotateFile(path: string, degrees: number) {
  const copy = path.replace(/[^/]*$/, 'cache1-$&')
  const filter = quarterTurns.get(degrees) ?? (degrees ? rotate(degrees) : '')
  const done = await executeWithArguments([PARAM_INPUT, path, PARAM_VF, filter, '-q:v', '1', PARAM_OVERWRITE, copy])
  return done ? copy : ''
}

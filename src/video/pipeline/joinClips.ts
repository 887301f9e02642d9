// A video of several recordings: each runs backwards or at its own speed, and all become one clip.
import { debugLog } from '../../core/log/debugLog.ts'
import { executeWithArguments, hasSound } from '../../core/media/ffmpeg.ts'
import * as param from '../../core/media/ffmpegArguments.ts'
import { remove } from '../../platform/files.ts'
import type { Adjustment } from '../clipPlan.ts'
import { addSilence, changeTempo } from './stages.ts'

type Clip = { path: string; adjustments: readonly Adjustment[] }

/** Answers whether the output is there. */
export async function mergeVideoClips(clips: readonly Clip[], output: string, signal?: AbortSignal): Promise<boolean> {
  const inputs = await Promise.all(
    clips.map(async ({ path }, index) => {
      if (await hasSound(path)) return path
      const heard = output.replace(/(?=\.\w+$)/, `-${index}`)
      await executeWithArguments(addSilence(path, heard), signal)
      return heard
    }),
  )
  const streams = [param.PARAM_MAP, '[v]', param.PARAM_MAP, '[a]']
  const picture = [param.PARAM_CODEC, param.CODEC, param.PARAM_PRESET, 'fast', param.PARAM_QUALITY, '18']
  // A camera's clips differ a little in their rates. To give them one, FFmpeg would write a million pictures a second.
  const rate = [param.PARAM_FPS_MODE, param.PREVENT_FPS_VFR]
  const form = [...picture, ...rate, '-c:a', 'aac', '-b:a', '192k', param.PARAM_OVERWRITE, output]
  const graph = [param.PARAM_FILTER, drawGraph(clips)]
  const isMade = await executeWithArguments(
    [...inputs.flatMap((path) => [param.PARAM_INPUT, path]), ...graph, ...streams, ...form],
    signal,
  )
  for (const [index, path] of inputs.entries()) if (path !== clips[index]?.path) remove(path)
  return isMade
}

export function drawGraph(clips: readonly Pick<Clip, 'adjustments'>[]) {
  const parts = clips.flatMap(({ adjustments }, clip) => {
    const steps = adjustments.filter((step) => step.type === 'reverse' || isSpeed(step.value, clip))
    return [...chain('v', clip, steps.map(adjustPicture)), ...chain('a', clip, steps.map(adjustSound))]
  })
  const join = `${clips.map((_, clip) => `[v${clip}][a${clip}]`).join('')}concat=n=${clips.length}:v=1:a=1[v][a]`
  return [...parts, join].join(';')
}

function isSpeed(value: number, clip: number) {
  if (value > 0 && Number.isFinite(value)) return true
  debugLog(`Invalid speed value for clip ${clip}: ${value}. Skipping speed adjustment.`)
  return false
}

const adjustPicture = (step: Adjustment) => (step.type === 'reverse' ? 'reverse' : `setpts=${1 / step.value}*PTS`)
const adjustSound = (step: Adjustment) => (step.type === 'reverse' ? 'areverse' : changeTempo(step.value))

/** One filter after the other, from a clip's stream to its label in the join. */
function chain(stream: 'v' | 'a', clip: number, filters: readonly string[]) {
  const steps = filters.length ? filters : [stream === 'v' ? 'copy' : 'acopy']
  const label = (step: number) => (step < steps.length - 1 ? `[${stream}_temp_${clip}_${step}]` : `[${stream}${clip}]`)
  return steps.map((filter, step) => `${step ? label(step - 1) : `[${clip}:${stream}]`}${filter}${label(step)}`)
}

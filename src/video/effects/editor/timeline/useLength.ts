import { useAnswer } from '../../../../core/hooks/useAnswer.ts'
import { getVideoDuration } from '../../../../core/media/ffmpeg.ts'
import { formatToMinutesSeconds } from '../../../../core/values/numbers.ts'
import type { Filters } from '../filters.ts'

/** How long a film is with the clips around it, as "1:35"; empty until it is known. */
export function useLength({ videoMaximumDuration, preRollUrl, postRollUrl }: Filters) {
  const around = useAnswer(getSeconds, preRollUrl, postRollUrl)
  return around === undefined ? '' : formatToMinutesSeconds(videoMaximumDuration + around)
}

/** A clip that can't be read takes no time: films are made without it. */
async function getSeconds(...paths: string[]) {
  const durations = await Promise.all(paths.filter(Boolean).map(getVideoDuration))
  return durations.reduce<number>((sum, duration) => sum + (Number(duration) || 0), 0)
}

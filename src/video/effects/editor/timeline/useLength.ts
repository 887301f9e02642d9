import { useEffect, useState } from 'react'
import { getVideoDuration } from '../../../../core/media/ffmpeg.ts'
import { formatToMinutesSeconds } from '../../../../core/values/numbers.ts'
import type { Filters } from '../filters.ts'

/** How long a film is with the clips around it, as "1:35"; empty until it is known. */
export function useLength({ videoMaximumDuration, preRollUrl, postRollUrl }: Filters) {
  const before = useSeconds(preRollUrl)
  const after = useSeconds(postRollUrl)
  return before === undefined || after === undefined
    ? ''
    : formatToMinutesSeconds(before + videoMaximumDuration + after)
}

/** A clip that can't be read takes no time: films are made without it. */
function useSeconds(path: string) {
  const [read, setRead] = useState({ path: '', seconds: 0 })
  useEffect(() => {
    let wanted = true
    if (path) getVideoDuration(path).then((duration) => wanted && setRead({ path, seconds: Number(duration) || 0 }))
    return () => {
      wanted = false
    }
  }, [path])
  return path ? (read.path === path ? read.seconds : undefined) : 0
}

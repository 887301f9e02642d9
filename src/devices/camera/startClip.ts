import { date } from '../../core/clock.ts'
import { debugLog } from '../../core/debugLog.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { executeWithArguments, getVideoDuration, getVideoResolution } from '../../core/media/ffmpeg.ts'
import { type Film, getCamera, recordFilm, type Sound } from '../../platform/camera.ts'
import { put, remove } from '../../platform/files.ts'
import { checkRate } from './corrections.ts'

/** `duration` in seconds. */
export type VideoFile = { path: string; duration: number; width: number; height: number }

/** Begins a recording. Answers the function that ends it and gives its file; undefined when something failed. */
export async function startClip(sound: Sound = 'voices'): Promise<(() => Promise<VideoFile | undefined>) | undefined> {
  if (!checkRate(getCamera())) return undefined
  const path = `${getGuestFolder()}/${date().getTime()}.mp4`
  const stop = await recordFilm(sound)
  return stop && (async () => keepClip(path, await stop()))
}

async function keepClip(path: string, { film, silent }: Film): Promise<VideoFile | undefined> {
  const raw = path.replace('.mp4', '-raw.mp4')
  const kept = await put(raw, film)
  // Later steps need a sound track, whatever was there to hear.
  const silence = silent ? ['-f', 'lavfi', '-i', 'anullsrc=cl=mono', '-shortest'] : []
  const form = ['-c:v', 'copy', '-c:a', 'aac', '-movflags', '+faststart']
  const made = kept.ok && (await executeWithArguments(['-i', raw, ...silence, ...form, path, '-y']))
  remove(raw)
  const size = made && (await getVideoResolution(path))
  if (size) return { path, duration: Number(await getVideoDuration(path)), ...size }
  remove(path)
  debugLog(`Error recording: ${kept.ok ? 'the film can not be read' : kept.reason}`)
  return undefined
}

import { date } from '../../core/clock.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { executeWithArguments, getVideoDuration } from '../../core/media/ffmpeg.ts'
import { getCamera, recordFilm, type Sound } from '../../platform/devices/camera.ts'
import { put, remove } from '../../platform/files.ts'
import { checkRate } from './corrections.ts'

/** `duration` in seconds. */
export type VideoFile = { path: string; duration: number; width: number; height: number }

/** Begins a recording. Answers the function that ends it and gives its file; undefined when something failed. */
export async function startClip(sound: Sound = 'voices'): Promise<(() => Promise<VideoFile | undefined>) | undefined> {
  if (!checkRate(getCamera())) return undefined
  const path = `${getGuestFolder()}/${date().getTime()}.mp4`
  const parts: { path: string; kept: ReturnType<typeof put> }[] = []
  const stop = await recordFilm(sound, (part) => {
    const partPath = `${path}.${parts.length}`
    parts.push({ path: partPath, kept: put(partPath, part) })
  })
  if (!stop) return undefined
  return async () => {
    const { silent, width, height } = await stop()
    const kept = await Promise.all(parts.map(({ kept }) => kept))
    const lost = kept.find((done) => !done.ok)
    const paths = parts.map(({ path }) => path)
    const duration = !lost && (await joinParts(paths, path, silent))
    for (const part of paths) remove(part)
    if (duration) return { path, duration, width, height }
    remove(path)
    debugLog(`Error recording: ${lost?.reason ?? 'the film can not be read'}`)
    return undefined
  }
}

/** Answers the length of the clip; nothing when the parts are no film. */
async function joinParts(parts: readonly string[], path: string, silent: boolean) {
  const film = `concat:${parts.join('|')}`
  // Later steps need a sound track, whatever was there to hear.
  const silence = silent ? ['-f', 'lavfi', '-i', 'anullsrc=cl=mono', '-shortest'] : []
  // Without a picture it is no film, whatever was heard.
  const streams = ['-map', '0:v', '-map', silent ? '1:a' : '0:a?']
  const form = ['-c:v', 'copy', '-c:a', 'aac', '-movflags', '+faststart']
  const [made, duration] = await Promise.all([
    executeWithArguments(['-i', film, ...silence, ...streams, ...form, path, '-y']),
    // Guests wait for both: it is as long in either form.
    getVideoDuration(film),
  ])
  return made && Number(duration)
}

import { date } from '../../core/clock.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { executeWithArguments, getPictureLength } from '../../core/media/ffmpeg.ts'
import { type Film, getCamera, recordFilm, type Sound } from '../../platform/devices/camera.ts'
import { put, remove } from '../../platform/files.ts'
import { checkRate } from './corrections.ts'

/** `duration` in seconds. */
export type VideoFile = { path: string; duration: number; width: number; height: number }

/** Seconds. A shorter clip may have none. */
const A_PICTURE = 0.1

/**
 * Begins a recording. Answers the function that ends it and gives its file; undefined when something failed. That function
 * throws when there is no place for the file.
 */
export async function startClip(sound: Sound = 'voices'): Promise<(() => Promise<VideoFile | undefined>) | undefined> {
  if (!checkRate(getCamera())) return undefined
  const path = `${getGuestFolder()}/${date().getTime()}.mp4`
  const parts: { path: string; kept: ReturnType<typeof put> }[] = []
  const stop = await recordFilm(sound, (part) => {
    const partPath = `${path}.${parts.length}`
    parts.push({ path: partPath, kept: put(partPath, part) })
  })
  if (!stop) {
    for (const { path, kept } of parts) kept.then(() => remove(path))
    return undefined
  }
  return async () => {
    const film = await stop()
    const kept = await Promise.all(parts.map(({ kept }) => kept))
    const lost = kept.find((done) => !done.ok)
    const paths = parts.map(({ path }) => path)
    const { duration, isFilm } = lost ? { isFilm: true } : await joinParts(paths, path, film)
    for (const part of paths) remove(part)
    if (duration) return { path, duration, width: film.width, height: film.height }
    remove(path)
    // The camera has done its part. Another film would find the disk as full as this one.
    if (isFilm) throw new Error(`The film can't be kept: ${lost?.reason ?? 'FFmpeg could not write it'}`)
    debugLog('Error recording: the film can not be read')
    return undefined
  }
}

/** Answers the length of the clip; nothing when there is none, though the parts may be a film. */
async function joinParts(parts: readonly string[], path: string, { silent, lead, length }: Film) {
  const film = `concat:${parts.join('|')}`
  // Later steps need a sound track, whatever was there to hear.
  const silence = silent ? ['-f', 'lavfi', '-i', 'anullsrc=cl=mono', '-shortest'] : []
  // Without a picture it is no film, whatever was heard.
  const streams = ['-map', '0:v', '-map', silent ? '1:a' : '0:a?']
  // The pictures from before it begins stay in the file, unseen: the others build on them.
  const times = `setts=ts=${SHOW_FIRST}:duration=${holdLast(length)}`
  const pictures = ['-c:v', 'copy', '-copypriorss', '1', '-bsf:v', times]
  const form = [...pictures, '-c:a', 'aac', '-movflags', '+faststart']
  const [made, end] = await Promise.all([
    executeWithArguments(['-ss', `${lead}`, '-i', film, ...silence, ...streams, ...form, path, '-y']),
    // Guests wait for both.
    getPictureLength(film),
  ])
  const duration = end - lead
  const isFilm = duration > A_PICTURE
  return { duration: made && isFilm && duration, isFilm }
}

/** For FFmpeg: the last picture from before stays until the next one, which would else come too early for the sound. */
const SHOW_FIRST = String.raw`if(lt(PTS\,0)*gt(NEXT_PTS\,0)\,0\,PTS)`

/** For FFmpeg: how long each picture lasts, the last one until the end. */
const holdLast = (end: number) => String.raw`if(gt(NEXT_PTS\,PTS)\,DURATION\,max(DURATION\,${end}/TB-PTS))`

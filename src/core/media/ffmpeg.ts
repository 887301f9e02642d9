// Every FFmpeg run of the booth. The caller builds the list of arguments and looks only at the answer.
import { cancelFFmpeg, probe, runFFmpeg } from '../../platform/ffmpeg.ts'
import { debugLog } from '../log/debugLog.ts'
import type { Size } from './boxes.ts'

/**
 * Answers whether FFmpeg succeeded. What a failed run wrote stays. The signal ends this run alone. One that is `patient`
 * leaves the machine to all others.
 */
export async function executeWithArguments(args: string[], signal?: AbortSignal, patient?: boolean): Promise<boolean> {
  const run = await runFFmpeg([...args, '-loglevel', 'error'], signal, patient)
  if (run.ok) return true
  if (run.cancelled) debugLog(`Execution with arguments cancelled. Arguments: ${args}`)
  else if (run.started) debugLog(`Execution with arguments failed. Arguments: ${args}. Reason: ${toLine(run.reason)}`)
  else debugLog(`Error executing ffmpeg: Error: ${run.reason}. Arguments: ${args}`)
  return false
}

const toLine = (text: string) => text.replace(/\s*\n\s*/g, ' | ')

/** Ends every run; each answers false. */
export const cancelAll = cancelFFmpeg

type Stream = {
  codec_type: string
  width: number
  height: number
  duration?: string
  avg_frame_rate?: string
  side_data_list?: { rotation?: number }[]
  pix_fmt?: string
  color_transfer?: string
}
type Report = { format?: { duration?: string; bit_rate?: string }; streams?: Stream[] }

/** Each takes FFprobe a sixth of a second. Questions at the same time share one; none is kept, since files change. */
const reports = new Map<string, Promise<Report>>()

function readReport(path: string): Promise<Report> {
  const report = reports.get(path) ?? makeReport(path).finally(() => reports.delete(path))
  reports.set(path, report)
  return report
}

async function makeReport(path: string): Promise<Report> {
  const run = await probe(path)
  if (!run.ok) throw new Error(run.reason)
  return JSON.parse(run.output)
}

/** The size of a video or picture as it is shown; nothing when it can't be read. */
export async function getVideoResolution(path: string): Promise<Size | undefined> {
  try {
    const { streams = [] } = await readReport(path)
    const video = streams.find(({ codec_type }) => codec_type === 'video')
    // A broken picture has a stream, but no size.
    if (!video?.width) throw new Error('no video stream')
    const { width, height, side_data_list = [] } = video
    // HDR and stereo films tell other things there, too.
    const lies = side_data_list.some(({ rotation = 0 }) => Math.abs(rotation) === 90)
    return lies ? { width: height, height: width } : { width, height }
  } catch (error) {
    debugLog(`Error getting the video resolution: ${path}: ${error}`)
    return undefined
  }
}

/** What a film tells about its picture; nothing when it has none. */
const readPicture = async (path: string) =>
  (await readReport(path).catch(() => undefined))?.streams?.find(({ codec_type }) => codec_type === 'video')

/** By what curve a film's numbers become light, in FFmpeg's word for it; nothing when the film doesn't say. */
export const getTransfer = async (path: string) => (await readPicture(path))?.color_transfer

/** Whether a film may have transparent parts. */
export const hasAlpha = async (path: string) =>
  /^(yuva|gbrap|rgba|bgra|argb|abgr|ya\d)/.test((await readPicture(path))?.pix_fmt ?? '')

/** Seconds, as a decimal text or 0 when the file doesn't say; nothing when it can't be read. */
export async function getVideoDuration(path: string): Promise<string | 0 | undefined> {
  try {
    return (await readReport(path)).format?.duration ?? 0
  } catch (error) {
    debugLog(`Error getting the video duration: ${path}: ${error}`)
    return undefined
  }
}

/** Seconds until a film's last picture is over, whatever is heard after it; 0 when it has none. */
export const getPictureLength = async (path: string) => Number((await readPicture(path))?.duration) || 0

/** How many pictures a film has in a second, in the mean; 0 when it doesn't say. */
export async function getPictureRate(path: string) {
  const [pictures = 0, seconds = 1] = (await readPicture(path))?.avg_frame_rate?.split('/').map(Number) ?? []
  return pictures / seconds || 0
}

/** Bits per second, as a text or 0 when the file doesn't say; nothing when it can't be read. */
export async function getVideoBitRatio(path: string): Promise<string | 0 | undefined> {
  try {
    return (await readReport(path)).format?.bit_rate ?? 0
  } catch (error) {
    debugLog(`Error getting the video bit ratio: ${path}: ${error}`)
    return undefined
  }
}

/** Whether there is a sound track, were it silent. */
export const hasSound = async (path: string): Promise<boolean> =>
  (await readReport(path).catch(() => undefined))?.streams?.some(({ codec_type }) => codec_type === 'audio') ?? false

/** Of a picture that moves, its first one: FFmpeg refuses to write several into one file. */
export const onePicture = ['-frames:v', '1']

/** Fills the whole size with the picture and cuts off what is too much, evenly on both sides. */
export const resizeImageToJPG = (input: string, output: string, { width, height }: Size) => {
  const graph = `scale=${width}:${height}:force_original_aspect_ratio=increase,setsar=1:1,crop=${width}:${height}`
  return executeWithArguments(['-i', input, '-filter_complex', graph, ...onePicture, '-q:v', '2', output, '-y'])
}

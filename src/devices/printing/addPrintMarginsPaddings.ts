import { executeWithArguments, getVideoResolution } from '../../core/media/ffmpeg.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { Done } from '../../platform/files.ts'
import { readJpegSize } from '../../platform/pictures.ts'

/**
 * Makes a picture ready for the printer: white stripes cover its left and right edge, and white margins make what is left
 * smaller. It keeps its size.
 */
export async function addPrintMarginsPaddings(input: string, output: string): Promise<Done> {
  const {
    printingSelectorQuenvarMarginLeft: left = 0,
    printingSelectorQuenvarMarginTop: top = 0,
    printingSelectorQuenvarMarginRight: right = 0,
    printingSelectorQuenvarMarginBottom: bottom = 0,
    printingSelectorQuenvarPaddingLeftright: padding = 0,
  } = readPreferences()
  const size = (await readJpegSize(input)) ?? (await getVideoResolution(input))
  if (!size) return { ok: false, reason: `No picture: ${input}` }
  const { width, height } = size
  if (2 * padding >= width) return { ok: false, reason: 'Padding values exceed image width' }

  const hasMargins = left + top + right + bottom > 0
  const filters = [
    // Where pixels share their colour in pairs, FFmpeg can't put a margin beside an odd number of them.
    hasMargins && (width % 2 || height % 2) && 'format=yuvj444p',
    padding > 0 && `crop=iw-${2 * padding}:ih,pad=iw+${2 * padding}:ih:${padding}:0:white`,
    hasMargins && `pad=iw+${left + right}:ih+${top + bottom}:${left}:${top}:white`,
    `scale=${width}:${height}:force_original_aspect_ratio=disable`,
  ]
  const graph = filters.filter(Boolean).join()
  const made = await executeWithArguments(['-i', input, '-filter_complex', graph, '-q:v', '2', output, '-y'])
  return made ? { ok: true } : { ok: false, reason: 'Print image processing failed.' }
}

// The artwork behind a photo mosaic: it is fitted to the whole wall, then each cell gets its part.
import type { Size } from '../../core/media/boxes.ts'
import { executeWithArguments, onePicture, resizeImageToJPG } from '../../core/media/ffmpeg.ts'
import { PARAM_FILTER, PARAM_INPUT, PARAM_OVERWRITE } from '../../core/media/ffmpegArguments.ts'

/** Cuts a part out of a picture; x and y are its upper left corner. */
export const getImagePortion = (input: string, output: string, { width, height }: Size, x: number, y: number) =>
  executeWithArguments([PARAM_INPUT, input, PARAM_FILTER, `crop=${width}:${height}:${x}:${y}`, output, PARAM_OVERWRITE])

type Placing = {
  canvasWidth: number
  canvasHeight: number
  imageWidth: number
  imageHeight: number
  x: number
  y: number
}

/** Stretches the artwork to a size and puts it on a white wall. What hangs over the wall's edge is cut off. */
export const generateBackgroundImageCustom = (input: string, output: string, placing: Placing) => {
  const { canvasWidth, canvasHeight, imageWidth, imageHeight, x, y } = placing
  const across = findShown(canvasWidth, imageWidth, x)
  const down = findShown(canvasHeight, imageHeight, y)
  const wall = `${canvasWidth}:${canvasHeight}`
  const steps = [`scale=${imageWidth}:${imageHeight}`]
  const isInside = across.isWhole && down.isWhole
  // The colours of a JPEG are stored for two pixels at once: an odd edge would be cut off, or refused.
  if (!isInside || canvasWidth % 2 || canvasHeight % 2) steps.push('format=gbrp')
  if (!isInside) steps.push(`crop=${across.length}:${down.length}:${across.from}:${down.from}`)
  steps.push(`pad=${wall}:${Math.max(0, x)}:${Math.max(0, y)}:color=white`)
  const isGone = across.length <= 0 || down.length <= 0
  const graph = isGone ? `scale=${wall},format=gbrp,lutrgb=r=255:g=255:b=255` : steps.join()
  const form = [...onePicture, '-q:v', '2', output, PARAM_OVERWRITE]
  return executeWithArguments([PARAM_INPUT, input, PARAM_FILTER, graph, ...form])
}

/** The part of an artwork's length that lies on the wall, in the whole pixels that FFmpeg makes of it. */
function findShown(wall: number, image: number, start: number) {
  const [whole, offset] = [Math.trunc(image), Math.trunc(start)]
  const from = Math.max(0, -offset)
  const length = Math.min(whole, wall - offset) - from
  return { from, length, isWhole: length === whole }
}

/** Covers the wall with the artwork and cuts off what is too much. */
export const generateBackgroundImageFit = resizeImageToJPG

// The artwork behind a photo mosaic: it is fitted to the whole wall, then each cell gets its part.
import type { Size } from '../../core/boxes.ts'
import { executeWithArguments, resizeImageToJPG } from '../../core/media/ffmpeg.ts'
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

/** Stretches the artwork to a size and puts it on a white wall. */
export const generateBackgroundImageCustom = (input: string, output: string, placing: Placing) => {
  const { canvasWidth, canvasHeight, imageWidth, imageHeight, x, y } = placing
  const graph = `scale=${imageWidth}:${imageHeight},pad=${canvasWidth}:${canvasHeight}:${x}:${y}:color=white`
  return executeWithArguments([PARAM_INPUT, input, PARAM_FILTER, graph, '-q:v', '2', output, PARAM_OVERWRITE])
}

/** Covers the wall with the artwork and cuts off what is too much. */
export const generateBackgroundImageFit = resizeImageToJPG

// Draws layers on a canvas of the finished picture's size. Nothing of it can be seen on the screen.
import { debugLog } from '../../core/log/debugLog.ts'
import type { Box, Size } from '../../core/media/boxes.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { drawBox, drawCode, drawPicture, drawText, loadFont } from './brush.ts'
import type { Layer } from './layers.ts'

/** Draws the layers in their order, without those that fail. Undefined when one of these is a photo. */
export async function draw(size: Size, layers: readonly Layer[]): Promise<HTMLCanvasElement | undefined> {
  // Words in another font are better than none.
  if (layers.some(({ kind }) => kind === 'text')) await loadFont().catch(() => {})
  const { canvas, context } = createCanvas(size)
  for await (const { layer, picture } of withPictures(layers)) {
    try {
      drawLayer(context, layer, picture)
    } catch (error) {
      debugLog(`Processing photo: can't draw a ${layer.kind}: ${error}`)
      if (layer.kind === 'picture' && layer.isPhoto) return undefined
    }
  }
  return canvas
}

function drawLayer(context: CanvasRenderingContext2D, layer: Layer, picture?: ImageBitmap) {
  if (layer.kind === 'code') drawCode(context, layer)
  else if (layer.kind === 'box') drawBox(context, layer)
  else if (layer.kind === 'text') drawText(context, layer)
  else if (picture) drawPicture(context, picture, layer)
  else throw new Error(`${layer.path} can't be loaded`)
}

/** How many layers ahead of the brush pictures are loaded. */
const AHEAD = 6

/** Each picture is loaded once, and closed after its last layer: a wall has hundreds, which no memory would hold. */
export async function* withPictures(layers: readonly Layer[]) {
  const paths = layers.map((layer) => (layer.kind === 'picture' ? layer.path : undefined))
  const loading = new Map<string, Promise<ImageBitmap | undefined>>()
  try {
    for (const [index, layer] of layers.entries()) {
      for (const path of paths.slice(index, index + AHEAD)) {
        if (path && !loading.has(path)) loading.set(path, loadPicture(path))
      }
      const path = paths[index]
      const picture = path ? await loading.get(path) : undefined
      yield { layer, picture }
      if (!path || paths.includes(path, index + 1)) continue
      loading.delete(path)
      picture?.close()
    }
  } finally {
    for (const picture of loading.values()) (await picture)?.close()
  }
}

/** The same picture in several places, each time fitted inside. */
export function repeat(size: Size, picture: HTMLCanvasElement, places: readonly Box[]): HTMLCanvasElement {
  const { canvas, context } = createCanvas(size)
  for (const box of places) drawPicture(context, picture, { box, fit: 'contain' })
  return canvas
}

/** A white canvas. */
function createCanvas({ width, height }: Size) {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  // Its content is read once and never shown, which a graphics card only makes slower.
  const context = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D
  context.imageSmoothingQuality = 'high'
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  return { canvas, context }
}

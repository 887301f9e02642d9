// Draws layers on a canvas of the finished picture's size. Nothing of it can be seen on the screen.
import { create as createCode } from 'qrcode'
import type { Box, Size } from '../core/boxes.ts'
import { debugLog } from '../core/debugLog.ts'
import { ThemeColors } from '../core/theme.ts'
import { loadPicture } from '../platform/pictures.ts'
import type { CodeLayer, Layer, PictureLayer } from './layers.ts'

type Source = ImageBitmap | HTMLCanvasElement

/** Draws the layers in their order. Undefined when a photo can't be loaded. */
export async function draw(size: Size, layers: readonly Layer[]): Promise<HTMLCanvasElement | undefined> {
  const pictures = await loadPictures(layers)
  try {
    const { canvas, context } = createCanvas(size)
    for (const layer of layers) {
      if (layer.kind === 'code') drawCode(context, layer)
      else {
        const picture = pictures.get(layer.path)
        if (picture) drawPicture(context, picture, layer)
        else {
          debugLog(`Processing photo: can't load ${layer.path}`)
          if (layer.isPhoto) return undefined
        }
      }
    }
    return canvas
  } finally {
    for (const picture of pictures.values()) picture?.close()
  }
}

/** Each picture once: the second strip of a sheet shows the first one's photos. */
async function loadPictures(layers: readonly Layer[]) {
  const paths = new Set(layers.flatMap((layer) => (layer.kind === 'picture' ? [layer.path] : [])))
  return new Map(await Promise.all([...paths].map(async (path) => [path, await loadPicture(path)] as const)))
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

type PictureLook = Pick<PictureLayer, 'box' | 'fit' | 'radians' | 'background' | 'colors'>

function drawPicture(context: CanvasRenderingContext2D, picture: Source, look: PictureLook) {
  const { box, fit, radians = 0, background, colors = [] } = look
  const { width, height } = box
  const filter = colors.length ? addFilter(colors) : undefined
  context.save()
  context.translate(box.left + width / 2, box.top + height / 2)
  context.rotate(radians)
  if (filter) context.filter = `url(#${filter.id})`
  if (background) {
    context.fillStyle = background
    context.fillRect(-width / 2, -height / 2, width, height)
  }
  const scales = [width / picture.width, height / picture.height] as const
  if (fit === 'cover') {
    const scale = Math.max(...scales)
    const [seenWidth, seenHeight] = [width / scale, height / scale]
    const [left, top] = [(picture.width - seenWidth) / 2, (picture.height - seenHeight) / 2]
    context.drawImage(picture, left, top, seenWidth, seenHeight, -width / 2, -height / 2, width, height)
  } else {
    const inside = Math.min(...scales)
    const [across, down] = fit === 'contain' ? [inside, inside] : scales
    const [drawnWidth, drawnHeight] = [picture.width * across, picture.height * down]
    context.drawImage(picture, -drawnWidth / 2, -drawnHeight / 2, drawnWidth, drawnHeight)
  }
  context.restore()
  filter?.remove()
}

let filters = 0

/** A canvas takes a colour matrix only from a filter in the page. */
function addFilter(matrix: readonly number[]) {
  const id = `photo-colors-${++filters}`
  const place = document.createElement('div')
  place.innerHTML = `<svg width="0" height="0" style="position: absolute" aria-hidden="true">
    <filter id="${id}" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
      <feColorMatrix values="${matrix.map(Number).join(' ')}" />
    </filter>
  </svg>`
  document.body.append(place)
  return { id, remove: () => place.remove() }
}

function drawCode(context: CanvasRenderingContext2D, { text, box }: CodeLayer) {
  const { modules } = createCode(text, {})
  context.fillStyle = ThemeColors.settings_bg
  context.fillRect(box.left, box.top, box.width, box.height)
  context.fillStyle = ThemeColors.qr_code
  // Whole pixels: grey seams between the squares would keep phones from reading them.
  const edge = (start: number, position: number) => Math.round(start + (position * box.width) / modules.size)
  for (let row = 0; row < modules.size; row++) {
    for (let column = 0; column < modules.size; column++) {
      if (!modules.get(row, column)) continue
      const [left, top] = [edge(box.left, column), edge(box.top, row)]
      context.fillRect(left, top, edge(box.left, column + 1) - left, edge(box.top, row + 1) - top)
    }
  }
}

/** The same picture in several places, each time fitted inside. */
export function repeat(size: Size, picture: HTMLCanvasElement, places: readonly Box[]): HTMLCanvasElement {
  const { canvas, context } = createCanvas(size)
  for (const box of places) drawPicture(context, picture, { box, fit: 'contain' })
  return canvas
}

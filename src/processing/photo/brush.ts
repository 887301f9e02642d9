// How each kind of layer gets onto a canvas.
import { create as createCode } from 'qrcode'
import { light_theme } from '../../core/themeColors.ts'
import type { BoxLayer, CodeLayer, PictureLayer, TextLayer } from './layers.ts'

type Pen = CanvasRenderingContext2D
type Look = Pick<PictureLayer, 'box' | 'fit' | 'radians' | 'background' | 'colors' | 'opacity'>

export function drawPicture(pen: Pen, picture: ImageBitmap | HTMLCanvasElement, look: Look) {
  const filter = look.colors?.length ? addFilter(look.colors) : undefined
  pen.save()
  try {
    if (filter) pen.filter = `url(#${filter.id})`
    drawInBox(pen, picture, look)
  } finally {
    // What comes next must not be turned with a picture that has failed.
    pen.restore()
    filter?.remove()
  }
}

function drawInBox(pen: Pen, picture: ImageBitmap | HTMLCanvasElement, look: Look) {
  const { box, fit, radians = 0, background, opacity = 1 } = look
  const { width, height } = box
  pen.globalAlpha = opacity
  pen.translate(box.left + width / 2, box.top + height / 2)
  pen.rotate(radians)
  if (background) {
    pen.fillStyle = background
    pen.fillRect(-width / 2, -height / 2, width, height)
  }
  const scales = [width / picture.width, height / picture.height] as const
  if (fit === 'cover') {
    const scale = Math.max(...scales)
    const [seenWidth, seenHeight] = [width / scale, height / scale]
    const [left, top] = [(picture.width - seenWidth) / 2, (picture.height - seenHeight) / 2]
    pen.drawImage(picture, left, top, seenWidth, seenHeight, -width / 2, -height / 2, width, height)
  } else {
    const inside = Math.min(...scales)
    const [across, down] = fit === 'contain' ? [inside, inside] : scales
    const [drawnWidth, drawnHeight] = [picture.width * across, picture.height * down]
    pen.drawImage(picture, -drawnWidth / 2, -drawnHeight / 2, drawnWidth, drawnHeight)
  }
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

/** What lies around a code must be as light as its ground, or phones don't find it. Counted in its squares. */
const CODE_MARGIN = 4

/** Paper doesn't follow the booth's theme, and phones read dark on light. */
export function drawCode(pen: Pen, { text, box }: CodeLayer) {
  const { modules } = createCode(text, {})
  pen.fillStyle = light_theme.settings_bg
  pen.fillRect(box.left, box.top, box.width, box.height)
  pen.fillStyle = light_theme.qr_code
  const across = modules.size + 2 * CODE_MARGIN
  // Whole pixels: grey seams between the squares would keep phones from reading them.
  const edge = (start: number, position: number) => Math.round(start + ((position + CODE_MARGIN) * box.width) / across)
  for (let row = 0; row < modules.size; row++) {
    for (let column = 0; column < modules.size; column++) {
      if (!modules.get(row, column)) continue
      const [left, top] = [edge(box.left, column), edge(box.top, row)]
      pen.fillRect(left, top, edge(box.left, column + 1) - left, edge(box.top, row + 1) - top)
    }
  }
}

export function drawBox(pen: Pen, { box: { left, top, width, height }, fill, border }: BoxLayer) {
  if (fill) {
    pen.fillStyle = fill
    pen.fillRect(left, top, width, height)
  }
  if (border) {
    pen.strokeStyle = border.color
    pen.lineWidth = border.width
    pen.strokeRect(left + border.width / 2, top + border.width / 2, width - border.width, height - border.width)
  }
}

const FONT = 'Inter-Regular'

/** A canvas doesn't wait for its fonts. */
export const loadFont = () => document.fonts.load(`20px ${FONT}`)

export function drawText(pen: Pen, { lines, box, size, color, align = 'left', outline }: TextLayer) {
  const { left, top, width, height } = box
  pen.font = `${size}px ${FONT}`
  pen.textAlign = align
  pen.textBaseline = 'middle'
  const x = { left, center: left + width / 2, right: left + width }[align]
  for (const [index, line] of lines.entries()) {
    const y = top + height / 2 + (index - (lines.length - 1) / 2) * size
    const shifts = outline ? [-1, 1].flatMap((across) => [-1, 1].map((down) => [across, down] as const)) : []
    for (const [across, down] of shifts) {
      pen.fillStyle = outline?.color ?? ''
      pen.fillText(line, x + across * (outline?.width ?? 0), y + down * (outline?.width ?? 0))
    }
    pen.fillStyle = color
    pen.fillText(line, x, y)
  }
}

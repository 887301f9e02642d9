import type { Size } from '../core/media/boxes.ts'

/** What the page has above and below the overlay when it stands upright. One that lies is scrolled. */
const BESIDE = 314

/** Kept free at the two sides that the overlay would touch. */
const MARGIN = 20

/** The room for an overlay on a screen, and of that the box for a layout of this shape. */
export function fitOverlay(screen: Size, layout: Size): { frame: Size; box: Size } {
  const { width } = screen
  const height = screen.height - (screen.width > screen.height ? 0 : BESIDE)
  const shape = layout.height / layout.width
  const fitted = width * shape
  const box =
    shape > height / width
      ? { width: height / shape, height: height - MARGIN }
      : { width: width - MARGIN, height: fitted === height ? height - MARGIN : fitted }
  return { frame: { width, height }, box }
}

// Where something stands on a picture, a template or the screen.
import type { TemplatePhotoSlot } from '../records.ts'

export type Size = { width: number; height: number }
export type Box = Size & { left: number; top: number }

/** Templates name a box by its centre, where 0 stands for the edge. */
export function boxAround(place: Pick<TemplatePhotoSlot, 'centerX' | 'centerY' | keyof Size>): Box {
  const { centerX, centerY, width, height } = place
  return { left: centerX && centerX - width / 2, top: centerY && centerY - height / 2, width, height }
}

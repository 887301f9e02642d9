// Where camera picture, mask, background and frame lie on the screen, so that guests see what their photo will hold.
// Lengths of the screen are CSS pixels, those of templates the pixels of the finished picture.
import { KalvionSessionType } from '../../core/enums.ts'
import { type Box, boxAround, type Size } from '../../core/media/boxes.ts'
import type { TemplateLayout, TemplatePhotoSlot } from '../../core/records.ts'
import { makesPicture } from '../../core/sessionTypes.ts'

/** Frames are drawn for pictures of this shape, upright or lying. */
const WIDE = 16 / 9

export const isPortrait = ({ width, height }: Size) => height >= width

/** Whether the frame can lie over the live picture: one with several photos has no place for it. */
export const showsFrameLive = (sessionType: KalvionSessionType, { numberOfPhotos, photos }: TemplateLayout) =>
  !makesPicture(sessionType) || (numberOfPhotos < 2 && photos.length === 1)

const wholeCanvas = ({ width, height }: TemplateLayout): TemplatePhotoSlot => ({
  centerX: width / 2,
  centerY: height / 2,
  width,
  height,
})

/** The slot that the next photo goes to. After the last photo it stays the last one's. */
function getNextSlot(sessionType: KalvionSessionType, template: TemplateLayout, photosTaken: number) {
  const { photos, numberOfPhotos } = template
  const next = sessionType === KalvionSessionType.photo ? Math.min(photosTaken, numberOfPhotos - 1) : 0
  if (next <= 0) return photos[0] ?? wholeCanvas(template)
  return photos.find(({ photoId }) => photoId === next) ?? photos[next] ?? photos.at(-1) ?? wholeCanvas(template)
}

export type OverlaySize = Size & { marginTop: number; marginLeft: number }

/**
 * The frame over the live picture, in the middle of its area: as wide as an upright screen, or on a lying one so large
 * that its photo fills the height. A margin moves it by half, as it does with anything centred.
 */
export function getOverlaySize(sessionType: KalvionSessionType, template: TemplateLayout, area: Size): OverlaySize {
  const scale = area.width / template.width
  if (isPortrait(area)) {
    const fit = Math.min(1, area.height / WIDE / area.width)
    return { width: 2 + area.width * fit, height: 2 + template.height * scale * fit, marginTop: 0, marginLeft: 0 }
  }
  const photo = makesPicture(sessionType) ? template.photos[0] : undefined
  const slot = photo && boxAround(photo)
  const zoom = slot ? template.height / slot.height : 1
  const fit = Math.min(1, area.width / WIDE / area.height)
  return {
    width: area.width * zoom * fit,
    height: area.height * zoom * fit,
    marginTop: slot ? ((template.height - slot.height) / 2 - slot.top) * scale : 0,
    marginLeft: slot ? ((template.width - slot.width) / 2 - slot.left) * scale : 0,
  }
}

export type CameraViewProperties = {
  /** Where the next photo shows. */
  slot: Box
  /** Where the whole template lies, when its frame is drawn over the live picture. */
  canvas?: Box
}

/** The place of the next photo in an area, as large as it can be there. */
export function getCameraViewProperties(
  sessionType: KalvionSessionType,
  template: TemplateLayout,
  photosTaken: number,
  area: Size,
): CameraViewProperties {
  const next = getNextSlot(sessionType, template, photosTaken)
  if (!showsFrameLive(sessionType, template)) {
    return { slot: center(next, Math.min(area.width / next.width, area.height / next.height), area) }
  }
  const frame = getOverlaySize(sessionType, template, area)
  const scale = Math.min(frame.width / template.width, frame.height / template.height)
  const canvas = center(template, scale, area)
  canvas.left += frame.marginLeft / 2
  canvas.top += frame.marginTop / 2
  const place = boxAround(next)
  const slot = {
    width: next.width * scale,
    height: next.height * scale,
    left: canvas.left + place.left * scale,
    top: canvas.top + place.top * scale,
  }
  return { slot, canvas }
}

/** The longer side of what the AI makes, by the shorter. */
const AI_SHAPE = 1024 / 800

/** What the result will hold of a selfie that fills the area: the AI gets the middle of it, and the design a part of that. */
export function getSelfieSlot({ photos }: TemplateLayout, area: Size, shape?: number): Box {
  const selfie = getCameraContainerProperties({ left: 0, top: 0, ...area }, shape)
  const place = photos.findLast(({ type }) => type === 'AI') ?? photos[0]
  if (!place) return selfie
  const wanted = place.width / place.height
  const made = AI_SHAPE ** Math.sign(place.width - place.height)
  return center(cut(cut(selfie, made), wanted), 1, area)
}

/** The largest part of that shape. */
const cut = ({ width, height }: Size, shape: number): Size => ({
  width: Math.min(width, height * shape),
  height: Math.min(height, width / shape),
})

function center(size: Size, scale: number, area: Size): Box {
  const [width, height] = [size.width * scale, size.height * scale]
  return { width, height, left: (area.width - width) / 2, top: (area.height - height) / 2 }
}

/**
 * The box of the camera picture, which covers the place of the photo: finished photos are cut to theirs around the
 * middle. `shape` is the picture's width by its height; one that nobody knows is cut already.
 */
export function getCameraContainerProperties(slot: Box, shape = slot.width / slot.height): Box {
  const width = Math.max(slot.width, slot.height * shape)
  const height = width / shape
  return { width, height, left: slot.left + (slot.width - width) / 2, top: slot.top + (slot.height - height) / 2 }
}

/** How thick the dark bars around the place of the photo are: top, right, bottom and left. */
export const getShadowSize = ({ top, left, width, height }: Box, area: Size) =>
  [top, area.width - left - width, area.height - top - height, left].map((bar) => Math.max(0, bar))

// Where camera picture, mask, background and frame lie on the screen, so that guests see what their photo will hold.
// Lengths of the screen are CSS pixels, those of templates the pixels of the finished picture.
import { KalvionSessionType } from '../core/enums.ts'
import { readPreferences } from '../core/preferences.ts'
import type { TemplateLayout, TemplatePhotoSlot } from '../core/records.ts'

export type Size = { width: number; height: number }
export type Box = Size & { top: number; left: number }

/** Cameras of tablets deliver this shape, upright or lying. */
const WIDE = 16 / 9

const isPhoto = (type: KalvionSessionType) => type === KalvionSessionType.photo || type === KalvionSessionType.photoAI

export const isPortrait = ({ width, height }: Size) => height >= width

/** The slot of a template that holds one photo and little else. */
function getLargeSlot({ numberOfPhotos, photos, width, height }: TemplateLayout) {
  const [slot] = photos
  if (!slot || numberOfPhotos !== 1 || photos.length !== 1) return undefined
  return Math.max(slot.width / width, slot.height / height) >= 0.7 ? slot : undefined
}

/** Whether the frame can lie over the live picture: one with several photos has no place for it. */
export const showsFrameLive = (sessionType: KalvionSessionType, { numberOfPhotos, photos }: TemplateLayout) =>
  !isPhoto(sessionType) || (numberOfPhotos < 2 && photos.length === 1)

export type CameraContainerProperties = Box & { scale: number }

/** The box for the camera picture: smaller and moved when the template has a single large photo. */
export function getCameraContainerProperties(
  sessionType: KalvionSessionType,
  template: TemplateLayout | null,
  portrait: boolean,
  screenHeight: number,
  screenWidth: number,
): CameraContainerProperties {
  const { experienceBoothEnabled, experienceSessionData } = readPreferences()
  const layout = (experienceBoothEnabled && experienceSessionData?.template) || template
  const slot = layout && isPhoto(sessionType) ? getLargeSlot(layout) : undefined
  let [scale, top, left] = [1, 0, 0]
  if (layout && slot && slot.width < layout.width && slot.height < layout.height) {
    scale = slot.width / layout.width
    if (portrait) {
      const tall = screenHeight * 1.35
      left = ((slot.centerX / layout.width) * screenWidth - screenWidth / 2) * 2
      top = (slot.centerY / layout.height) * tall - tall / 2
    }
  }
  return {
    height: Math.ceil(screenHeight * scale) + 1,
    width: Math.ceil(screenWidth * scale) + 1,
    scale,
    top: Math.ceil(top),
    left: Math.ceil(left),
  }
}

export type CameraViewProperties = Size & {
  /** How far the first slot lies above and left of the middle. */
  topAdjustment: number
  leftAdjustment: number
  /** Height of the whole template when it is as wide as the area; 0 in landscape. */
  canvasScaled: number
}

/** Where the first slot lies when the template fills an area. */
export function getCameraViewProperties(
  template: TemplateLayout | null,
  portrait: boolean,
  areaHeight: number,
  areaWidth: number,
): CameraViewProperties | null {
  if (!template) return null
  const slot = template.photos[0] ?? wholeCanvas(template)
  if (!portrait) {
    const leftAdjustment = (areaWidth - areaHeight / (slot.height / slot.width)) / 2
    return { height: areaHeight, width: areaWidth, topAdjustment: 0, leftAdjustment, canvasScaled: 0 }
  }
  const scale = areaWidth / template.width
  const canvasScaled = template.height * scale
  const height = slot.height * scale
  const width = slot.width * scale
  return {
    height,
    width,
    topAdjustment: (canvasScaled - height) / 2 - scale * (slot.centerY - slot.height / 2),
    leftAdjustment: (areaWidth - width) / 2 - scale * (slot.centerX - slot.width / 2),
    canvasScaled,
  }
}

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

/** The part of an area that a picture of 16:9, upright or lying like the area, can fill. */
function limitArea({ width, height }: Size): Size {
  return isPortrait({ width, height })
    ? { width: Math.min(width, height / WIDE), height }
    : { width, height: Math.min(height, width / WIDE) }
}

export type Bars = { top: number; bottom: number; left: number; right: number }

/** How thick the dark bars around the next photo are. */
export function getShadowSize(
  sessionType: KalvionSessionType,
  template: TemplateLayout,
  photosTaken: number,
  area: Size,
): Bars {
  const slot = getNextSlot(sessionType, template, photosTaken)
  const ratio = slot.height / slot.width
  const { width, height } = limitArea(area)
  const upright = ratio > area.height / area.width
  // Upright tablets are wider than the limit, so a side may come out below nothing.
  const side = upright ? Math.max(0, (width - height / ratio) / 2) : 0
  const end = upright ? 0 : Math.max(0, (height - width * ratio) / 2)
  const bars = { top: end, bottom: end, left: side, right: side }

  const single = getLargeSlot(template)
  if (!single || (single.width >= template.width && single.height >= template.height)) return bars
  const view = getCameraViewProperties(template, isPortrait(area), height, width) as CameraViewProperties
  if (!isPortrait(area)) return { ...bars, left: view.leftAdjustment, right: view.leftAdjustment }
  const rest = (height - view.height) / 2
  return { ...bars, top: rest - view.topAdjustment, bottom: rest + view.topAdjustment }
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
    return {
      width: 2 + area.width * fit,
      height: 2 + template.height * scale * fit,
      marginTop: 0,
      marginLeft: 0,
    }
  }
  const slot = isPhoto(sessionType) ? template.photos[0] : undefined
  const zoom = slot ? template.height / slot.height : 1
  const fit = Math.min(1, area.width / WIDE / area.height)
  return {
    width: area.width * zoom * fit,
    height: area.height * zoom * fit,
    marginTop: slot ? (template.height / 2 - slot.centerY) * scale : 0,
    marginLeft: slot ? (template.width / 2 - slot.centerX) * scale : 0,
  }
}

/** Where the template itself lies when its frame is drawn over the live picture, and how much smaller it is then. */
function getCanvasBox(sessionType: KalvionSessionType, template: TemplateLayout, area: Size): Box & { scale: number } {
  const frame = getOverlaySize(sessionType, template, area)
  const scale = Math.min(frame.width / template.width, frame.height / template.height)
  const width = template.width * scale
  const height = template.height * scale
  return {
    width,
    height,
    left: (area.width - width + frame.marginLeft) / 2,
    top: (area.height - height + frame.marginTop) / 2,
    scale,
  }
}

/** The place of the next photo on the screen, and that of the whole template where it can be seen. */
export function getPhotoPlace(
  sessionType: KalvionSessionType,
  template: TemplateLayout,
  photosTaken: number,
  area: Size,
): { slot: Box; canvas?: Box } {
  const slot = getNextSlot(sessionType, template, photosTaken)
  if (showsFrameLive(sessionType, template)) {
    const { scale, ...canvas } = getCanvasBox(sessionType, template, area)
    const left = canvas.left + (slot.centerX - slot.width / 2) * scale
    const top = canvas.top + (slot.centerY - slot.height / 2) * scale
    return { slot: { left, top, width: slot.width * scale, height: slot.height * scale }, canvas }
  }
  const limit = limitArea(area)
  const scale = Math.min(limit.width / slot.width, limit.height / slot.height)
  const [width, height] = [slot.width * scale, slot.height * scale]
  return { slot: { left: (area.width - width) / 2, top: (area.height - height) / 2, width, height } }
}

/**
 * The box of a camera picture that covers the place of its photo: finished photos are cut to theirs around the middle.
 * `shape` is the picture's width by its height.
 */
export function coverPlace(place: Box, shape: number): Box {
  const width = Math.max(place.width, place.height * shape)
  const height = width / shape
  return {
    width,
    height,
    left: place.left + (place.width - width) / 2,
    top: place.top + (place.height - height) / 2,
  }
}

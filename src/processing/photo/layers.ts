// What a finished picture consists of: a list of layers, from the lowest to the highest, in the template's pixels.
import { getExperience } from '../../core/booths.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { type Box, boxAround, type Size } from '../../core/media/boxes.ts'
import { blackwhiteEffect, photoColorChain } from '../../core/media/colorFilters.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { TemplateLayout, TemplatePhotoSlot } from '../../core/records.ts'
import type { Orientation } from '../../platform/browser/orientation.ts'

export type PictureLayer = {
  kind: 'picture'
  path: string
  box: Box
  /** Fills the box and loses what overflows, fits inside it, or takes its shape. */
  fit: 'cover' | 'contain' | 'stretch'
  /** Clockwise, with its box. */
  radians?: number
  /** Shows where the picture doesn't cover the box. */
  background?: string
  /** A colour matrix for the box; empty for none. */
  colors?: readonly number[]
  /** From 0 to 1, for what lies over others. */
  opacity?: number
  /** Without it there is no result. What only decorates may be missing. */
  isPhoto?: boolean
}

export type CodeLayer = { kind: 'code'; text: string; box: Box }

export type BoxLayer = { kind: 'box'; box: Box; fill?: string; border?: { color: string; width: number } }

/** Lines of text, as high as their letters, in the middle of the box's height. */
export type TextLayer = {
  kind: 'text'
  lines: readonly string[]
  box: Box
  size: number
  color: string
  align?: 'left' | 'center' | 'right'
  /** Keeps the text readable on a picture of its own colour. */
  outline?: { color: string; width: number }
}

export type Layer = PictureLayer | CodeLayer | BoxLayer | TextLayer

export type Photo = {
  path: string
  /** In AI sessions: true for the camera's photo, false for the picture made from it. */
  original?: boolean
  /** How the screen stood, where the camera tells. */
  orientation?: Orientation
}

/**
 * One template can be drawn for several purposes:
 * - picture: the result of a photo session;
 * - tile: its cell of the photo mosaic, whose artwork and marking go on top;
 * - frame: one photo of a GIF;
 * - sheet: a GIF's photos on paper.
 */
export type Purpose = 'picture' | 'tile' | 'frame' | 'sheet'

export type Composition = {
  purpose: Purpose
  template: TemplateLayout
  sessionType: KalvionSessionType
  photos: readonly Photo[]
  /** For a frame: which photo it shows. */
  frame?: number
  overlayURL?: string | null
  backgroundURL?: string | null
  /** What the codes say: the link to this picture, and the event's web gallery. */
  links?: { file?: string; gallery?: string }
}

export function layers(composition: Composition, preferences: Readonly<Preferences>): Layer[] {
  const { purpose, template, backgroundURL } = composition
  const canvas = { left: 0, top: 0, ...canvasSize(template) }
  const slots = purpose === 'frame' ? template.photos.slice(0, 1) : template.photos
  return [
    ...(backgroundURL ? [{ kind: 'picture', path: backgroundURL, box: canvas, fit: 'contain' } as const] : []),
    ...slots.flatMap((slot, position) => photoLayer(composition, slot, position, preferences) ?? []),
    ...(purpose === 'tile' ? [] : [...overlayLayers(composition, preferences), ...codeLayers(composition)]),
  ]
}

/** The operator's own strips are drawn once, and then doubled onto their sheet. */
export function canvasSize({ width, height, isStrip, customTemplate, stripWidth, stripHeight }: TemplateLayout): Size {
  if (!isStrip || !customTemplate || !stripWidth || !stripHeight || stripWidth === stripHeight) return { width, height }
  return stripWidth < stripHeight ? { width: width / 2, height } : { width, height: height / 2 }
}

function photoLayer(
  composition: Composition,
  slot: TemplatePhotoSlot,
  position: number,
  preferences: Readonly<Preferences>,
): PictureLayer | undefined {
  const experience = getExperience(preferences)
  const index = photoIndex(composition, slot, position)
  const path = experience ? photoAt(composition, index) : choosePhoto(composition, slot, index)
  if (!path) return undefined
  return {
    kind: 'picture',
    path,
    box: boxAround(slot),
    fit: 'cover',
    radians: slot.rotation ?? 0,
    background: experience?.template.photos[index]?.backgroundColor,
    colors: experience ? (experience.blackwhite ? blackwhiteEffect(1) : []) : colorsOf(composition, preferences),
    isPhoto: true,
  }
}

/** Layouts that repeat their photos for a second strip count on. Each frame has a photo of its own. */
export function photoIndex(
  { template: { numberOfPhotos }, frame }: Pick<Composition, 'template' | 'frame'>,
  { photoId }: Pick<TemplatePhotoSlot, 'photoId'>,
  position: number,
) {
  if (frame !== undefined) return frame
  const index = photoId ?? position
  return numberOfPhotos > 1 && index >= numberOfPhotos ? index - numberOfPhotos : index
}

const photoAt = ({ photos }: Composition, index: number) => (photos[index] ?? photos.at(-1))?.path

/** In AI sessions places have kinds. One without a photo of its kind shows what there is: nobody gets an empty picture. */
function choosePhoto(composition: Composition, { type }: TemplatePhotoSlot, index: number) {
  const { photos, purpose, sessionType } = composition
  const hasKind = sessionType === KalvionSessionType.photoAI && purpose !== 'tile' && type
  const ofKind = hasKind ? photos.find(({ original }) => !!original === (type === 'regular')) : undefined
  return ofKind?.path ?? photoAt(composition, index)
}

const colorsOf = ({ purpose, sessionType }: Composition, preferences: Readonly<Preferences>) =>
  purpose !== 'tile' && hasEffects(sessionType, preferences) ? photoColorChain(preferences) : []

/** Whether the operator's effects are meant for such photos. */
export const hasEffects = (sessionType: KalvionSessionType, preferences: Readonly<Preferences>) =>
  !preferences.experienceBoothEnabled &&
  sessionType !== KalvionSessionType.photoAI &&
  (sessionType !== KalvionSessionType.animatedVideoGif || preferences.peUsePhotoEffectsInGif)

function overlayLayers(composition: Composition, { experienceBoothEnabled }: Readonly<Preferences>): Layer[] {
  const { purpose, template, overlayURL } = composition
  if (!overlayURL || purpose === 'frame' || experienceBoothEnabled) return []
  const canvas = canvasSize(template)
  const width = (template.isStripChecked && template.stripWidth) || template.width
  const height = (template.isStripChecked && template.stripHeight) || template.height
  const box = { left: (canvas.width - width) / 2, top: (canvas.height - height) / 2, width, height }
  return [{ kind: 'picture', path: overlayURL, box, fit: 'stretch' }]
}

const codeLayers = ({ template, links }: Composition): Layer[] =>
  (template.positionQR ?? []).flatMap((position) => {
    const text = position.type === 'file' ? links?.file : links?.gallery
    return text ? [{ kind: 'code', text, box: boxAround(position) }] : []
  })

/** Whether the picture is a sheet with two strips, of which the guests get one. */
export function isStripSheet(template: TemplateLayout, preferences: Readonly<Preferences>) {
  const { isStrip, numberOfPhotos, photos } = template
  if (preferences.eventID !== null && typeof isStrip === 'boolean') return isStrip
  return isCustom(template, preferences) ? !!isStrip : numberOfPhotos < photos.length
}

/** Whether what was drawn is one strip, which goes onto its sheet twice. */
export const isSingleStrip = (template: TemplateLayout, preferences: Readonly<Preferences>) =>
  !!template.customTemplate &&
  (isCustom(template, preferences) || !!template.isStripChecked) &&
  isStripSheet(template, preferences)

const isCustom = (
  { customTemplate }: TemplateLayout,
  { selectedPhotoTemplateID, selectedPhotoAITemplateID }: Readonly<Preferences>,
) => !!customTemplate && [selectedPhotoTemplateID, selectedPhotoAITemplateID].includes('CustomTemplate')

/** Where the two strips lie on their sheet: in opposite corners. */
export function stripPlaces({ width, height, stripWidth, stripHeight }: TemplateLayout): [Box, Box] {
  const strip = { width: stripWidth || width / 2, height: stripHeight || height / 2 }
  return [
    { left: 0, top: 0, ...strip },
    { left: width - strip.width, top: height - strip.height, ...strip },
  ]
}

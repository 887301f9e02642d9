// The layouts of operators' own overlays, one for each size that they can have. The backend keeps them as they are written
// here, with their fields in this order.
import type { TemplateLayout } from '../core/records.ts'

const ofVideos = (width: number, height: number) => (): TemplateLayout => ({
  photos: [],
  width,
  height,
  numberOfPhotos: 0,
  positionQR: [],
  version: 3,
})

/** One photo fills all of the picture. */
const ofPhotos = (width: number, height: number) => (): TemplateLayout => ({
  photos: [{ photoId: 0, centerX: width / 2, centerY: height / 2, width, height, rotation: 0, type: 'regular' }],
  width,
  stripWidth: width / 2,
  height,
  stripHeight: height,
  numberOfPhotos: 1,
  isStrip: false,
  customTemplate: true,
  positionQR: [],
  version: 4,
})

export const defaultOverlayVideoPortrait1 = ofVideos(1072, 1920)
export const defaultOverlayVideoPortrait2 = ofVideos(1072, 1440)
export const defaultOverlayVideoLandscape1 = ofVideos(1440, 1072)
export const defaultOverlayVideoLandscape2 = ofVideos(1920, 1072)
export const defaultOverlayVideoSquare = ofVideos(1072, 1072)

export const defaultOverlayPhotoPortrait = ofPhotos(1240, 1844)
export const defaultOverlayPhotoLandscape = ofPhotos(1844, 1240)
export const defaultOverlayPhotoSquare = ofPhotos(1844, 1844)

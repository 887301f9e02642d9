// A photo or video keeps one name from the capture to the gallery, and the name tells what it is:
// <session>-<YYYYMMDD>-<HHMMSS.mmm>-<type>[-<paper>].<jpg|mp4>. Copies may put something before it, never "-".
import { KalvionSessionType } from '../enums.ts'
import { findTypeByWord, sessionTypes } from '../sessionTypes.ts'
import { getFileTime } from '../values/dates.ts'
import { getNameFromPath } from './fileTypes.ts'
import { type PaperLayout, PaperSize, PaperSizes } from './paperSizes.ts'

const defaultLayout: PaperLayout = { width: 1240, height: 1844, isStripChecked: false, numberOfPhotos: 0, photos: [] }

/** The name of what a session produces at this moment. The layout tells the paper of a printable picture. */
export function createFileName(session: number, type: KalvionSessionType, layout: PaperLayout = defaultLayout) {
  const { word, isVideo } = sessionTypes[type]
  const { day, clock } = getFileTime()
  const name = [session, day, clock, word ?? type].join('-')
  if (isVideo) return `${name}.mp4`
  if (type === KalvionSessionType.mosaic) return `${name}.jpg`
  return `${name}-${PaperSize.getPaperSize(layout)}.jpg`
}

const untilDot = (text = '') => text.split('.', 1)[0] ?? ''

/** The session type of a media file; video when the name tells none. */
export const getTypeFromPath = (path: string) =>
  findTypeByWord(untilDot(getNameFromPath(path).split('-')[3])) ?? KalvionSessionType.video

/** The paper of a printable picture; 6x4 when the name tells none. */
export function getPaperSizeFromName(name: string) {
  const last = untilDot(name.split('-').at(-1))
  return PaperSizes.find((paper) => paper === last) ?? PaperSize.FORMAT_6X4_INCH
}

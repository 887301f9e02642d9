// Paper is named by its width and height in inches, in settings, file names and requests to printers.
import type { TemplateLayout } from '../records.ts'

/** In the order in which a picture's size is compared with them. "split" is a strip, printed twice on the paper and cut. */
const inches = {
  '4x6': [4, 6],
  '4x6split': [4, 6],
  '6x4': [6, 4],
  '6x4split': [6, 4],
  '5x35': [5, 3.5],
  '5x7': [5, 7],
  '6x6': [6, 6],
  '6x8': [6, 8],
  '2x2': [2, 2],
  '2x4': [2, 4],
  '4x2': [4, 2],
  '6x20': [6, 20],
  '6x24': [6, 24],
  '8x32': [8, 32],
} as const

export type PaperSizeName = keyof typeof inches
export const PaperSizes = Object.keys(inches) as PaperSizeName[]

/** What pictures for print are laid out at. */
const DPI = 300
/** How many pixels a template's sides may differ from the paper's. */
const TOLERANCE = 50

function getSizeInPixels(paper: string, dpi: number) {
  const [width, height] = Object.hasOwn(inches, paper) ? inches[paper as PaperSizeName] : [0, 0]
  return { width: width * dpi, height: height * dpi }
}

/** What paper recognition reads of a template. */
export type PaperLayout = Pick<TemplateLayout, 'width' | 'height' | 'isStrip' | 'isStripChecked' | 'numberOfPhotos'> & {
  photos: unknown[]
}

/** The paper for a template's finished picture, which may also lie the other way round on it. */
function getPaperSize({ width, height, isStrip, isStripChecked, numberOfPhotos, photos }: PaperLayout): PaperSizeName {
  const fits = (paper: PaperSizeName, first: number, second: number) => {
    const size = getSizeInPixels(paper, DPI)
    return Math.abs(first - size.width) <= TOLERANCE && Math.abs(second - size.height) <= TOLERANCE
  }
  const found =
    PaperSizes.find((paper) => fits(paper, width, height)) ?? PaperSizes.find((paper) => fits(paper, height, width))
  const strip = isStrip || isStripChecked || (isStrip == null && photos.length > numberOfPhotos)
  if (found === '4x6') return strip ? '4x6split' : '4x6'
  if (found === '6x4') return strip ? '6x4split' : '6x4'
  return found ?? '6x4'
}

export const PaperSize = {
  FORMAT_4X6_INCH: '4x6',
  FORMAT_4X6_INCH_SPLIT: '4x6split',
  FORMAT_6X4_INCH: '6x4',
  FORMAT_6X4_INCH_SPLIT: '6x4split',
  FORMAT_5X3_HALF_INCH: '5x35',
  FORMAT_5X7_INCH: '5x7',
  FORMAT_6X6_INCH: '6x6',
  FORMAT_6X8_INCH: '6x8',
  FORMAT_2X2_INCH: '2x2',
  FORMAT_2X4_INCH: '2x4',
  FORMAT_4X2_INCH: '4x2',
  FORMAT_6X20_INCH: '6x20',
  FORMAT_6X24_INCH: '6x24',
  FORMAT_8X32_INCH: '8x32',
  getSizeInPixels,
  getPaperSize,
} as const

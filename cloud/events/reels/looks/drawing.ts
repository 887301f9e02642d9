import type { Area, Frame } from '../film/camera.ts'
import type { Font } from '../film/fonts.ts'
import type { Box } from '../film/layout.ts'

/** How a show reel looks, and what it asks the operator for. */
export type Look = {
  /** The number at its end is its place among the others. */
  name: string
  asks: readonly Wish[]
  /** Words of its preview, and of films whose operator gives none. */
  sample: { title: string; text?: string }
  words: Lettering
  /** How long a page or picture stays. */
  seconds: number
  /** For pictures. */
  area: Area
  /** Around each picture, at its sides and its foot, in units of the frame. */
  border: readonly [side: number, foot: number]
} & (Pages | Collage)

/** Page after page. */
export type Pages = {
  /** Along a wall, like a film, as in a book, or with cuts on the song's beat. */
  move: 'pan' | 'roll' | 'turn' | 'beat'
  /** Pictures that may share a page. */
  most: number
  /** Degrees by which pictures hang askew. */
  tilt?: number
  /** What lies behind the pictures of a page, with their cards. */
  drawPage: (page: Frame & { number: number; cards: readonly Card[] }) => string
}

/** One page, on which all pictures gather. */
export type Collage = {
  move: 'gather'
  /** The colour that covers the others while a picture is large, as FFmpeg names it. */
  veil: string
  drawPage: (frame: Frame) => string
}

export type Wish = 'title' | 'text' | 'logo' | 'song'

/** `letter` is how wide a letter is, for its height. */
export type Lettering = Font & { letter: number; ink: string; fill: string }

/** A picture with its border. */
export type Card = Box & { angle: number }

export const svg = (width: number, height: number, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${width}" height="${height}">${body}</svg>`

/** 0, 1, 2 ... */
export const upTo = (count: number) => Array.from({ length: count }, (_, index) => index)

export const rect = ({ x, y, width, height }: Box, look: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" ${look}/>`

export const background = (fill: string) => `<rect width="100%" height="100%" fill="${fill}"/>`

export const turned = ({ x, y, width, height, angle }: Card, body: string) =>
  `<g transform="rotate(${angle} ${x + width / 2} ${y + height / 2})">${body}</g>`

/** A card that throws a soft shadow. */
export const paper = (card: Box, unit: number, fill: string) =>
  [3, 2, 1]
    .map((step) =>
      rect(
        { ...card, x: card.x - step * 0.2 * unit, y: card.y + step * 0.3 * unit },
        `rx="${unit}" fill="#000" opacity=".09"`,
      ),
    )
    .join('') + rect(card, `rx="${0.3 * unit}" fill="${fill}"`)

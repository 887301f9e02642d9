import type { Size } from './paint.ts'

/** Where the guests show. Each number is a part of the picture's width or height. */
export type Window = { x: number; y: number; width: number; height: number }

export const everything: Window = { x: 0, y: 0, width: 1, height: 1 }

/** A drawing whose shorter side has a thousand units, however many pixels it has. */
export function draw({ width, height }: Size, content: (width: number, height: number) => string) {
  const unit = Math.min(width, height) / 1000
  const [wide, tall] = [width / unit, height / unit]
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${wide} ${tall}" width="${width}" height="${height}">${content(wide, tall)}</svg>`
}

export const rect = (x: number, y: number, width: number, height: number, more: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" ${more}/>`

/** A part of a path, which cuts a hole where a shape around it is filled by "evenodd". */
export const rectPath = (x: number, y: number, width: number, height: number) =>
  `M${x},${y}h${width}v${height}h${-width}Z`
export const ovalPath = (x: number, y: number, rx: number, ry: number) =>
  `M${x - rx},${y}a${rx},${ry} 0 1 0 ${2 * rx},0a${rx},${ry} 0 1 0 ${-2 * rx},0Z`

/** All of a picture but some holes. */
export const sheet = (width: number, height: number, fill: string, ...holes: string[]) =>
  `<path fill-rule="evenodd" fill="${fill}" d="M0,0H${width}V${height}H0Z${holes.join('')}"/>`

/** Covers a place with a file's picture. It says no type, so that whoever draws it looks for itself. */
export const picture = (file: Uint8Array, x: number, y: number, width: number, height: number, more = '') =>
  `<image x="${x}" y="${y}" width="${width}" height="${height}" preserveAspectRatio="xMidYMid slice" href="data:;base64,${Buffer.from(file).toString('base64')}" ${more}/>`

import { readHex } from '../../core/values/colors.ts'
import { fromHex, type Hsva, toHex } from './hsva.ts'

const paint = document.createElement('canvas').getContext('2d')

/** Reads any colour that a style may hold; white when there is none. The canvas answers with "#rrggbb" or "rgba(…)". */
export function readColor(color = ''): Hsva {
  if (!paint) return fromHex('#FFFFFF')
  paint.fillStyle = '#FFFFFF'
  paint.fillStyle = color
  const [, channels, opacity] = /^rgba\((.*), ([\d.]+)\)$/.exec(paint.fillStyle) ?? []
  if (!channels) return fromHex(paint.fillStyle)
  const hex = channels.split(', ').map((value) => Number(value).toString(16).padStart(2, '0'))
  return { ...fromHex(hex.join('')), a: Number(opacity) }
}

/** A colour's code, for fields that take nothing else. One that is a code already stays as it is written. */
export const toCode = (color: string) => (!color || readHex(color) ? color : toHex(readColor(color)))

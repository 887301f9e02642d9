// Colours as the picker edits them.

/** Hue in degrees; saturation, brightness and opacity from 0 to 1. */
export type Hsva = { h: number; s: number; v: number; a: number }

/** Reads "#RRGGBB" or "#RRGGBBAA". */
export function fromHex(hex: string): Hsva {
  const [r = 0, g = 0, b = 0, a = 1] = (hex.match(/[\da-f]{2}/gi) ?? []).map((pair) => Number.parseInt(pair, 16) / 255)
  const v = Math.max(r, g, b)
  const range = v - Math.min(r, g, b)
  const turn =
    range === 0 ? 0 : v === r ? ((g - b) / range + 6) % 6 : v === g ? (b - r) / range + 2 : (r - g) / range + 4
  return { h: turn * 60, s: v === 0 ? 0 : range / v, v, a }
}

/** In upper case, and with the opacity only where it isn't full. */
export function toHex({ h, s, v, a }: Hsva) {
  const channel = (n: number) => {
    const k = (n + h / 60) % 6
    return v - v * s * Math.max(0, Math.min(k, 4 - k, 1))
  }
  const channels = [channel(5), channel(3), channel(1), a].map((share) => Math.round(share * 255))
  if (channels[3] === 255) channels.pop()
  return `#${channels.map((value) => value.toString(16).padStart(2, '0')).join('')}`.toUpperCase()
}

// What operators choose stays readable: words lie on a known colour, and give way to it only as far as they must.

const parse = (hex: string) => [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16))

function lightness(hex: string) {
  const [red = 0, green = 0, blue = 0] = parse(hex).map((part) =>
    part / 255 <= 0.04045 ? part / 255 / 12.92 : ((part / 255 + 0.055) / 1.055) ** 2.4,
  )
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

const write = (parts: readonly number[]) =>
  `#${parts.map((part) => Math.round(part).toString(16).padStart(2, '0')).join('')}`

/** A colour as it looks on this ground, which may show through it. */
export function lay(color: string, ground: string) {
  const under = parse(ground)
  const share = Number.parseInt(color.slice(7) || 'ff', 16) / 255
  return write(parse(color).map((part, position) => part * share + (under[position] ?? 0) * (1 - share)))
}

/** From 1, none, to 21, black on white. */
export function contrast(one: string, other: string) {
  const [low = 0, high = 0] = [lightness(one), lightness(other)].sort((a, b) => a - b)
  return (high + 0.05) / (low + 0.05)
}

/** The colour itself where it can be read on this ground, or else the nearest shade of it that can. */
export function readable(color: string, ground: string, least: number) {
  const pole = contrast('#ffffff', ground) > contrast('#000000', ground) ? 255 : 0
  for (let step = 0; step < 20; step++) {
    const shade = write(parse(color).map((part) => part + ((pole - part) * step) / 20))
    if (contrast(shade, ground) >= least) return shade
  }
  return pole ? '#ffffff' : '#000000'
}

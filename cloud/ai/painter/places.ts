// Drawings with a hole for the guests, made of what the request brings or describes.
import type { Size } from '../paint.ts'
import { draw, ovalPath, picture, rect, rectPath, sheet, type Window } from './svg.ts'

type Place = { drawing: string; window?: Window }

/** Sky, three rows of hills, and the sun. */
const worlds = [
  ['#2B2460', '#7752FE', '#4B2AB8', '#F98370', '#F9B233'],
  ['#8FD3E8', '#2E9E9A', '#F9D9A0', '#F2B880', '#FFF3D6'],
  ['#CFE8D5', '#A3B79A', '#5F7D62', '#3F5743', '#F9B233'],
  ['#F7B7A3', '#F05941', '#B83A5B', '#6D2B6A', '#FFE3AE'],
] as const

/** The same words always give the same numbers. */
function drawNumbers(words: string) {
  let state = [...words].reduce((sum, letter) => Math.imul(sum ^ (letter.codePointAt(0) ?? 0), 16777619), 2166136261)
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }
}

/** Where people usually are in a picture. */
const oval = ({ width, height }: Size) => {
  const [rx, ry] = width < height ? [0.3, (0.36 * width) / height] : [(0.3 * height) / width, 0.36]
  return { x: 0.5, y: 0.44, rx, ry }
}
const around = ({ x, y, rx, ry }: ReturnType<typeof oval>): Window => ({
  x: x - rx,
  y: y - ry,
  width: 2 * rx,
  height: 2 * ry,
})
const cut = ({ x, y, rx, ry }: ReturnType<typeof oval>, width: number, height: number) =>
  ovalPath(x * width, y * height, rx * width, ry * height)

/** A drawing with a framed hole. */
const open = (drawing: string, hole: string, width: number, height: number) =>
  `<clipPath id="around"><path clip-rule="evenodd" d="M0,0H${width}V${height}H0Z${hole}"/></clipPath>
  <g clip-path="url(#around)">${drawing}</g><path d="${hole}" fill="none" stroke="#fff" stroke-width="20"/>`

/** Plain hills. Without guests there is no window in the sky. */
export function paintWorld(words: string, size: Size, hasGuests: boolean): Place {
  const place = oval(size)
  const drawing = draw(size, (width, height) => {
    const next = drawNumbers(words)
    const [sky, first, second, third, light] = worlds[Math.floor(next() * worlds.length)] ?? worlds[0]
    const hole = hasGuests ? cut(place, width, height) : ''
    const sun = `<circle cx="${(0.1 + next() * 0.8) * width}" cy="${height * 0.1}" r="70" fill="${light}"/>`
    const hills = [first, second, third].map((color, row) => {
      const [top, wave, x] = [height * (0.7 + row / 10), next() * 140, width / 100]
      const ridge = `M0,${top}C${25 * x},${top - wave - 60} ${40 * x},${top + 80} ${60 * x},${top - 20}S${90 * x},${top - 120} ${width},${top - wave / 2}`
      return `<path d="${ridge}V${height}H0Z" fill="${color}"/>`
    })
    const land = rect(0, 0, width, height, `fill="${sky}"`) + sun + hills.join('')
    return hasGuests ? open(land, hole, width, height) : land
  })
  return { drawing, window: around(place) }
}

/** Guests in place of whoever is in the middle of a picture. */
export function paintTarget(target: Uint8Array, size: Size): Place {
  const place = oval(size)
  const drawing = draw(size, (width, height) =>
    open(picture(target, 0, 0, width, height), cut(place, width, height), width, height),
  )
  return { drawing, window: around(place) }
}

/** The garment lies below the guests' faces. The colour of its corner goes on above it. */
export function paintClothes(clothes: Uint8Array, size: Size): Place {
  const { rx, ry } = oval(size)
  const isTall = size.width < size.height
  const small = isTall ? 1 : 0.8
  const place = { x: 0.5, y: 0.03 + ry * small, rx: rx * small, ry: ry * small }
  const drawing = draw(size, (width, height) => {
    // Pictures of clothes are mostly square, so a lying one has lost its upper edge.
    const neck = (place.y + place.ry) * height - (isTall ? 140 : 40)
    const garment = picture(clothes, 0, 0, width, height)
    const ground = `<svg width="${width}" height="${height}" viewBox="2 2 1 1" preserveAspectRatio="none">${garment}</svg>`
    return open(`${ground}<g transform="translate(0,${neck})">${garment}</g>`, cut(place, width, height), width, height)
  })
  return { drawing, window: around(place) }
}

/** Guests show where the mask is white. Without one they stand in the middle. */
export function paintBackground(background: Uint8Array, mask: Uint8Array | undefined, size: Size): Place {
  if (!mask) {
    const window =
      size.width < size.height
        ? { x: 0.17, y: 0.26, width: 0.66, height: 0.76 }
        : { x: 0.25, y: 0.16, width: 0.5, height: 0.86 }
    const drawing = draw(size, (width, height) => {
      const [x, y, w] = [window.x * width, window.y * height, window.width * width]
      const arch = `M${x},${height + 30}V${y + w / 2}a${w / 2},${w / 2} 0 0 1 ${w},0V${height + 30}Z`
      return open(picture(background, 0, 0, width, height), arch, width, height)
    })
    return { drawing, window }
  }
  const drawing = draw(size, (width, height) => {
    const turned = ['R', 'G', 'B'].map((name) => `<feFunc${name} type="table" tableValues="1 0"/>`).join('')
    return `<filter id="turned" color-interpolation-filters="sRGB"><feComponentTransfer>${turned}</feComponentTransfer></filter>
      <mask id="around"><g filter="url(#turned)">${picture(mask, 0, 0, width, height)}</g></mask>
      ${picture(background, 0, 0, width, height, 'mask="url(#around)"')}`
  })
  return { drawing }
}

/** Portraits on one wall: the guests' is the largest. */
export function paintCompany(company: Uint8Array[], size: Size): Place {
  const isTall = size.height > size.width
  const window = isTall
    ? { x: 0.1, y: 0.06, width: 0.8, height: company.length > 1 ? 0.56 : 0.46 }
    : { x: 0.05, y: 0.09, width: company.length > 1 ? 0.54 : 0.46, height: 0.82 }
  const drawing = draw(size, (width, height) => {
    const frame = (x: number, y: number, w: number, h: number) =>
      `<path d="${rectPath(x, y, w, h)}" fill="none" stroke="#F9B233" stroke-width="34"/><path d="${rectPath(x, y, w, h)}" fill="none" stroke="#FFE7B0" stroke-width="10"/>`
    const [x, y, w, h] = [window.x * width, window.y * height, window.width * width, window.height * height]
    const room = isTall
      ? { x, y: y + h + 60, w, h: height - y - h - 110 }
      : { x: x + w + 70, y, w: width - x - w - 110, h }
    const gap = 56
    const portraits = company.map((person, index) => {
      const count = company.length
      const place = isTall
        ? { w: (room.w - gap * (count - 1)) / count, h: room.h }
        : { w: room.w, h: (room.h - gap * (count - 1)) / count }
      const at = isTall
        ? { x: room.x + index * (place.w + gap), y: room.y }
        : { x: room.x, y: room.y + index * (place.h + gap) }
      return picture(person, at.x, at.y, place.w, place.h) + frame(at.x, at.y, place.w, place.h)
    })
    return sheet(width, height, '#7B4B66', rectPath(x, y, w, h)) + frame(x, y, w, h) + portraits.join('')
  })
  return { drawing, window }
}

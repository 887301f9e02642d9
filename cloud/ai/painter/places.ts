// Drawings with a hole for the guests, made of what the request brings or describes.
import { scenes } from '../../../assets/ai/scenes.mjs'
import { party } from '../../../assets/packs/backgrounds/party.mjs'
import { places } from '../../../assets/packs/backgrounds/places.mjs'
import { H, W } from '../../../assets/packs/backgrounds/shapes.mjs'
import { runFFmpeg } from '../../ffmpeg.ts'
import type { Cover, Size } from './paint.ts'
import { faceWindow, findScene, openScene } from './scenes.ts'
import { draw, everything, ovalPath, picture, rectPath, sheet, type Window } from './svg.ts'

type Art = (width: number, height: number) => string

/** For words that name no scene. */
const views = [places.Mountains, party.Balloons, places.Fireworks, party.Flowers, party.Lights, party.Confetti]

/** Guests get their scene's costume, and so does somebody whom the words name. */
export function paintWorld(words: string, size: Size, hasGuests: boolean): Cover | Promise<Cover> {
  const found = findScene(words)
  if (found && (hasGuests || found.hasPerson)) return openScene(found.name, size)
  const sum = [...words].reduce((sum, letter) => sum + (letter.codePointAt(0) ?? 0), 0)
  const view = found ? scenes[found.name].view : (views[sum % views.length] as () => string)
  const art: Art = (width, height) =>
    `<svg width="${width}" height="${height}" viewBox="0 0 ${W} ${H}" preserveAspectRatio="xMidYMid slice">${view()}</svg>`
  return hasGuests ? openArch(art, size) : { over: draw(size, art) }
}

/** A hole with a frame. */
const open = (art: string, hole: string, width: number, height: number) =>
  `<clipPath id="around"><path clip-rule="evenodd" d="M0,0H${width}V${height}H0Z${hole}"/></clipPath>
  <g clip-path="url(#around)">${art}</g><path d="${hole}" fill="none" stroke="#fff" stroke-width="20"/>`

const ovalIn = ({ x, y, width: w, height: h }: Window, width: number, height: number) =>
  ovalPath((x + w / 2) * width, (y + h / 2) * height, (w / 2) * width, (h / 2) * height)

/** Guests stand in the middle. */
function openArch(art: Art, size: Size): Cover {
  const window =
    size.width < size.height
      ? { x: 0.14, y: 0.2, width: 0.72, height: 0.82 }
      : { x: 0.2, y: 0.12, width: 0.6, height: 0.9 }
  const over = draw(size, (width, height) => {
    const [x, y, w] = [window.x * width, window.y * height, window.width * width]
    const arch = `M${x},${height + 30}V${y + w / 2}a${w / 2},${w / 2} 0 0 1 ${w},0V${height + 30}Z`
    return open(art(width, height), arch, width, height)
  })
  return { over, window }
}

/** Guests in place of whoever is in the middle of a picture. In one that was painted here they fill the scene's own window. */
export function paintTarget(target: Uint8Array, size: Size): Cover {
  const window = faceWindow(size)
  const over = draw(size, (width, height) =>
    open(picture(target, 0, 0, width, height), ovalIn(window, width, height), width, height),
  )
  return { over, window }
}

/** The garment lies below the guests' faces. The colour of its corner goes on above it. */
export function paintClothes(clothes: Uint8Array, size: Size): Cover {
  const isTall = size.width < size.height
  const window = isTall ? { x: 0.2, y: 0.03, width: 0.6, height: 0.56 } : { x: 0.3, y: 0.03, width: 0.4, height: 0.6 }
  const over = draw(size, (width, height) => {
    // Pictures of clothes are mostly square, so a lying one has lost its upper edge.
    const neck = (window.y + window.height) * height - (isTall ? 140 : 40)
    const garment = picture(clothes, 0, 0, width, height)
    const ground = `<svg width="${width}" height="${height}" viewBox="2 2 1 1" preserveAspectRatio="none">${garment}</svg>`
    const art = `${ground}<g transform="translate(0,${neck})">${garment}</g>`
    return open(art, ovalIn(window, width, height), width, height)
  })
  return { over, window }
}

/** Guests show where the mask is white. */
export async function paintBackground(
  background: Uint8Array,
  mask: Uint8Array | undefined,
  size: Size,
): Promise<Cover> {
  if (!mask) return openArch((width, height) => picture(background, 0, 0, width, height), size)
  const over = draw(size, (width, height) => {
    const turned = ['R', 'G', 'B'].map((name) => `<feFunc${name} type="table" tableValues="1 0"/>`).join('')
    return `<filter id="turned" color-interpolation-filters="sRGB"><feComponentTransfer>${turned}</feComponentTransfer></filter>
      <mask id="around"><g filter="url(#turned)">${picture(mask, 0, 0, width, height)}</g></mask>
      ${picture(background, 0, 0, width, height, 'mask="url(#around)"')}`
  })
  return { over, window: await findWhite(mask, size) }
}

/** The smallest window that shows all white parts of a mask. */
async function findWhite(mask: Uint8Array, { width, height }: Size): Promise<Window> {
  const dots = 50
  const cover = `scale=${width}:${height}:force_original_aspect_ratio=increase,crop=${width}:${height}`
  const light = await runFFmpeg(`format=gray,${cover},scale=${dots}:${dots}:flags=area`, 'rawvideo', mask)
  const white = [...(light ?? [])].flatMap((value, index) => (value > 20 ? index : []))
  if (!white.length) return everything
  const [columns, rows] = [white.map((index) => index % dots), white.map((index) => Math.floor(index / dots))]
  const [x, y] = [Math.min(...columns), Math.min(...rows)]
  return {
    x: x / dots,
    y: y / dots,
    width: (Math.max(...columns) + 1 - x) / dots,
    height: (Math.max(...rows) + 1 - y) / dots,
  }
}

/** Portraits on one wall: the guests' is the largest, and the others are in a row below it. */
export function paintCompany(company: Uint8Array[], size: Size): Cover {
  const [edge, gap, share] = [0.07, 0.06, 0.6]
  // An upright design shows only the middle of a lying picture.
  const middle = Math.min((0.71 * size.height) / size.width, 1)
  const hang = (x: number, y: number, width: number, height: number): Window => ({
    x: 0.5 + (x - 0.5) * middle,
    y,
    width: width * middle,
    height,
  })
  const window = hang(edge, edge, 1 - 2 * edge, share - edge)
  const step = Math.min((1 - 2 * edge + gap) / company.length, 0.5)
  const first = (1 + gap - company.length * step) / 2
  const others = company.map((_, index) => hang(first + index * step, share + gap, step - gap, 1 - share - gap - edge))
  const over = draw(size, (width, height) => {
    const [guests = '', ...frames] = [window, ...others].map(({ x, y, width: w, height: h }) =>
      rectPath(x * width, y * height, w * width, h * height),
    )
    const portraits = others.map(({ x, y, width: w, height: h }, index) =>
      picture(company[index] as Uint8Array, x * width, y * height, w * width, h * height),
    )
    const frame = [guests, ...frames].join('')
    return `${sheet(width, height, '#7B4B66', guests)}${portraits.join('')}
      <path d="${frame}" fill="none" stroke="#F9B233" stroke-width="34"/><path d="${frame}" fill="none" stroke="#FFE7B0" stroke-width="10"/>`
  })
  return { over, window }
}

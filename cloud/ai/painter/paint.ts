// Paints what an AI service would answer: FFmpeg recolours the guests' photo, and lays a drawing over it.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../../host/paths.ts'
import { runFFmpeg } from '../../ffmpeg.ts'
import { type Look, type LookName, looks, toyBox } from './looks.ts'
import { paintBackground, paintClothes, paintCompany, paintTarget, paintWorld } from './places.ts'
import { openScene, type SceneName } from './scenes.ts'
import { draw, everything, type Window } from './svg.ts'

export type Size = { width: number; height: number }

/** What becomes of a photo. Pictures come as the contents of their files. */
export type Wish =
  | { scene: SceneName }
  /** Words that describe a world. The same ones always give the same picture. */
  | { world: string }
  /** A picture whose people get the guests' faces. */
  | { target: Uint8Array }
  /** What the guests wear. */
  | { clothes: Uint8Array }
  /** What the guests stand in front of, where the mask is white. */
  | { background: Uint8Array; mask?: Uint8Array }
  /** People who are shown beside the guests. */
  | { company: Uint8Array[] }
  /** A toy box with the guests inside. */
  | { box: { title: string; color: string } }
  /** It stays as it is without one. */
  | { look?: LookName }

/** How a wish comes true. */
export type Cover = {
  /** What FFmpeg makes of the photo. */
  filter?: string
  /** What lies over it: a drawing, or the content of its file. */
  over?: string | Uint8Array
  /** Where it shows. Nobody is in a picture without a window. */
  window?: Window
}

/**
 * Answers the picture as a JPEG; undefined when the photo is none. Without a photo somebody of the samples is in the picture,
 * or nobody where that goes.
 */
export async function paint(wish: Wish, size: Size, photo?: Uint8Array): Promise<Uint8Array | undefined> {
  const { over, window, filter } = await plan(wish, size, !!photo)
  const guests = window && (photo ?? (await readFile(join(assetFolder, 'img/ai-placeholder.jpg'))))
  const graph = guests ? compose(size, window, filter, !!over) : fit(size, 0.5)
  return runFFmpeg(graph, 'mjpeg', ...[guests, over].filter((input) => input !== undefined))
}

function plan(wish: Wish, size: Size, hasGuests: boolean): Cover | Promise<Cover> {
  if ('scene' in wish) return openScene(wish.scene, size)
  if ('world' in wish) return paintWorld(wish.world, size, hasGuests)
  if ('target' in wish) return paintTarget(wish.target, size)
  if ('clothes' in wish) return paintClothes(wish.clothes, size)
  if ('background' in wish) return paintBackground(wish.background, wish.mask, size)
  if ('company' in wish) return paintCompany(wish.company, size)
  const {
    filter,
    frame,
    window = everything,
  }: Look = 'box' in wish ? toyBox(wish.box) : wish.look ? looks[wish.look] : {}
  const shown = typeof window === 'function' ? window(size) : window
  return { window: shown, filter: filter?.(place(size, shown)), over: frame && draw(size, frame) }
}

/** In whole pixels, which are even since some filters halve them. */
function place({ width, height }: Size, window: Window) {
  const even = (value: number) => 2 * Math.round(value / 2)
  return {
    x: Math.round(window.x * width),
    y: Math.round(window.y * height),
    width: even(window.width * width),
    height: even(window.height * height),
  }
}

/** Without a palette, which would give dots. Faces are mostly above the middle of a photo, so more is cut off below. */
const fit = ({ width, height }: Size, rise: number) =>
  `format=rgba,scale=${width}:${height}:force_original_aspect_ratio=increase,crop=${width}:${height}:(iw-ow)/2:(ih-oh)*${rise},setsar=1`

/** Guests who are cut out stand in front of a plain wall. */
const wall = ({ width, height }: Size) => `color=0xD8D4FF:s=${width}x${height},format=gbrp`

function compose(size: Size, window: Window, filter = 'null', isCovered: boolean) {
  const at = place(size, window)
  return [
    `[0]${fit(at, 0.2)}[guests]`,
    `${wall(at)}[wall];[wall][guests]overlay=format=gbrp,format=gbrp,${filter}[photo]`,
    `${wall(size)}[ground];[ground][photo]overlay=${at.x}:${at.y}:format=gbrp[picture]`,
    isCovered ? `[1]${fit(size, 0.5)}[over];[picture][over]overlay=format=gbrp` : '[picture]null',
  ].join(';')
}

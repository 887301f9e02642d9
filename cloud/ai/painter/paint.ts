// Paints what an AI service would answer: FFmpeg recolours the guests' photo, and lays a drawing over it.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../../host/paths.ts'
import { runFFmpeg } from './ffmpeg.ts'
import { type Look, looks, toyBox } from './looks.ts'
import { paintBackground, paintClothes, paintCompany, paintTarget, paintWorld } from './places.ts'
import { openScene, type SceneName } from './scenes.ts'
import { draw, everything, type Window } from './svg.ts'

export type Size = { width: number; height: number }

/** What a picture is made of. Pictures come as the contents of their files. */
export type Wish = {
  /** The guests. Without them somebody of the samples is in the picture, or nobody where that goes. */
  photo?: Uint8Array
  scene?: SceneName
  /** Words that describe a world. The same ones always give the same picture. */
  world?: string
  /** A picture whose people get the guests' faces. */
  target?: Uint8Array
  /** What the guests wear. */
  clothes?: Uint8Array
  /** What the guests stand in front of. */
  background?: Uint8Array
  /** White where guests may be in front of the background. */
  mask?: Uint8Array
  /** People who are shown beside the guests. */
  company?: Uint8Array[]
  /** A toy box with the guests inside. */
  box?: { title: string; color: string }
  look?: keyof typeof looks
}

/** What becomes of the photo. */
export type Cover = {
  /** What FFmpeg makes of it. */
  filter?: string
  /** What lies over it: a drawing, or the content of its file. */
  over?: string | Uint8Array
  /** Where it shows. Nobody is in a picture without a window. */
  window?: Window
}

/** Answers the picture as a JPEG; undefined when the photo is none. */
export async function paint({ photo, ...wish }: Wish, size: Size): Promise<Uint8Array | undefined> {
  const { over, window, filter } = await plan(wish, size, !!photo)
  const guests = window && (photo ?? (await readFile(join(assetFolder, 'img/ai-placeholder.jpg'))))
  const graph = guests ? compose(size, window, filter, !!over) : fit(size, 0.5)
  return runFFmpeg(graph, 'mjpeg', ...[guests, over].filter((input) => input !== undefined))
}

function plan(wish: Omit<Wish, 'photo'>, size: Size, hasGuests: boolean): Cover | Promise<Cover> {
  const { scene, world, target, clothes, background, mask, company, box, look } = wish
  if (company?.length) return paintCompany(company, size)
  if (clothes) return paintClothes(clothes, size)
  if (background) return paintBackground(background, mask, size)
  if (target) return paintTarget(target, size)
  if (scene) return openScene(scene, size)
  if (world !== undefined) return paintWorld(world, size, hasGuests)
  const style: Look = box ? toyBox(box) : look ? looks[look] : {}
  const { filter, frame } = style
  const window = typeof style.window === 'function' ? style.window(size) : (style.window ?? everything)
  return { window, filter: filter?.(place(size, window)), over: frame && draw(size, frame) }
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

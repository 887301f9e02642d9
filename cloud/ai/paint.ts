// Paints what an AI service would answer: FFmpeg recolours the guests' photo, and lays a drawing over it.
import { execFile } from 'node:child_process'
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { assetFolder } from '../../host/paths.ts'
import { type Look, looks, toyBox } from './painter/looks.ts'
import { paintBackground, paintClothes, paintCompany, paintTarget, paintWorld } from './painter/places.ts'
import { findScene, openScene, type SceneName } from './painter/scenes.ts'
import { draw, type Window } from './painter/svg.ts'

export type Size = { width: number; height: number }

/** What a picture is made of. Pictures come as the contents of their files. */
export type Wish = {
  /** The guests. Without them a world is empty, and a scene shows somebody of the samples. */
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

type Layers = {
  /** Where the photo shows, and what FFmpeg makes of it. */
  window?: Window
  filter?: string
  /** What is laid over it: a drawing, or the file of one. */
  drawing?: string
  file?: string
}

/** Answers the picture as a JPEG; undefined when the photo is none. */
export async function paint({ photo, ...wish }: Wish, size: Size): Promise<Uint8Array | undefined> {
  const folder = await mkdtemp(join(tmpdir(), 'kalvion-ai-'))
  const [input, drawn, output] = ['photo', 'drawing.svg', 'picture.jpg'].map((name) => join(folder, name)) as [
    string,
    string,
    string,
  ]
  try {
    const { window, filter, drawing, file } = plan(wish, size, !!photo)
    if (photo) await writeFile(input, photo)
    // Through a pipe FFmpeg doesn't recognise a drawing.
    if (drawing) await writeFile(drawn, drawing)
    const guests = photo ? input : file && join(assetFolder, 'img/ai-placeholder.jpg')
    const over = drawing ? drawn : file
    const inputs = [guests, over].flatMap((path) => (path ? ['-i', path] : []))
    const graph = guests ? compose(size, !!over, window, filter) : '[0]null'
    const args = ['-v', 'error', '-y', ...inputs, '-filter_complex', graph, '-frames:v', '1', '-q:v', '3', output]
    await promisify(execFile)('ffmpeg', args)
    return await readFile(output)
  } catch {
    return undefined
  } finally {
    await rm(folder, { recursive: true, force: true })
  }
}

function plan(wish: Omit<Wish, 'photo'>, size: Size, hasGuests: boolean): Layers {
  const { world, target, clothes, background, mask, company, box, look } = wish
  const scene = wish.scene ?? (world === undefined ? undefined : findScene(world))
  if (company?.length) return paintCompany(company, size)
  if (clothes) return paintClothes(clothes, size)
  if (background) return paintBackground(background, mask, size)
  if (target) return paintTarget(target, size)
  if (scene) return openScene(scene, size)
  if (world !== undefined) return paintWorld(world, size, hasGuests)
  const style: Look | undefined = box ? toyBox(box) : look && looks[look]
  const { filter, frame, window } = style ?? {}
  return { window, filter: filter?.(place(size, window)), drawing: frame && draw(size, frame) }
}

const everything = { x: 0, y: 0, width: 1, height: 1 }

/** In whole pixels, which are even since some filters halve them. */
function place({ width, height }: Size, window: Window = everything) {
  const even = (value: number) => 2 * Math.round(value / 2)
  return {
    x: Math.round(window.x * width),
    y: Math.round(window.y * height),
    width: even(window.width * width),
    height: even(window.height * height),
  }
}

/** Faces are mostly above the middle of a photo, so more is cut off below. */
const fit = ({ width, height }: Size, rise: number) =>
  `scale=${width}:${height}:force_original_aspect_ratio=increase,crop=${width}:${height}:(iw-ow)/2:(ih-oh)*${rise},setsar=1`

/** Guests who are cut out stand in front of a plain wall. */
const wall = ({ width, height }: Size) => `color=0xD8D4FF:s=${width}x${height},format=gbrp`

function compose(size: Size, isCovered: boolean, window: Window | undefined, filter = 'null') {
  const at = place(size, window)
  // One with a palette would get dots when it is scaled.
  return [
    `[0]format=rgba,${fit(at, 0.2)}[guests]`,
    `${wall(at)}[wall];[wall][guests]overlay=format=gbrp,format=gbrp,${filter}[photo]`,
    `${wall(size)}[ground];[ground][photo]overlay=${at.x}:${at.y}:format=gbrp[picture]`,
    isCovered ? `[1]format=rgba,${fit(size, 0.5)}[over];[picture][over]overlay=format=gbrp` : '[picture]null',
  ].join(';')
}

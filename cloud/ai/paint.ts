// Paints what an AI service would answer: FFmpeg recolours the guests' photo, and lays a drawing over it.
import { execFile } from 'node:child_process'
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'

export type Size = { width: number; height: number }

/** What a picture is made of. Without a photo it shows the world alone. */
export type Wish = {
  /** The guests, as a file's content. */
  photo?: Uint8Array
  /** Words that describe a world. The same ones always give the same picture. */
  world?: string
  /** A picture whose people get the guests' faces, or in front of which they stand. */
  target?: Uint8Array
  /** A toy box with the guests inside. */
  box?: { title: string; color: string }
  look?: keyof typeof looks
}

/** Sky, three rows of hills, and the sun. */
const worlds = [
  ['#2B2460', '#7752FE', '#4B2AB8', '#F98370', '#F9B233'],
  ['#8FD3E8', '#2E9E9A', '#F9D9A0', '#F2B880', '#FFF3D6'],
  ['#CFE8D5', '#A3B79A', '#5F7D62', '#3F5743', '#F9B233'],
  ['#F7B7A3', '#F05941', '#B83A5B', '#6D2B6A', '#FFE3AE'],
] as const

/** Filters that only reduce colours, as posterising does, show nothing on drawn guests. */
export const looks = {
  comic: [
    'format=gbrp,split[plain][copy]',
    '[copy]edgedetect=low=0.04:high=0.1,negate,format=gbrp,erosion,erosion[ink]',
    '[plain][ink]blend=all_mode=multiply,hue=s=1.8',
  ].join(';'),
  marble: "format=gray,convolution='-2 -1 0 -1 1 1 0 1 2',format=gbrp",
  sunset: 'format=gray,format=gbrp,pseudocolor=preset=magma',
  pixels: 'pixelize=w=14:h=14',
}

/** Answers the picture as a JPEG; undefined when the photo is none. */
export async function paint({ photo, look, ...wish }: Wish, size: Size): Promise<Uint8Array | undefined> {
  const folder = await mkdtemp(join(tmpdir(), 'kalvion-ai-'))
  const [input, drawn, output] = ['photo', 'drawing.svg', 'picture.jpg'].map((name) => join(folder, name)) as [
    string,
    string,
    string,
  ]
  try {
    const drawing = draw(wish, size, !!photo)
    if (photo) await writeFile(input, photo)
    // Through a pipe FFmpeg doesn't recognise a drawing.
    if (drawing) await writeFile(drawn, drawing)
    const fit = `scale=${size.width}:${size.height}:force_original_aspect_ratio=increase,crop=${size.width}:${size.height}`
    // One with a palette would get dots when it is scaled.
    const recoloured = `[0]format=rgb24,${fit},setsar=1,${look ? looks[look] : 'null'}`
    const graph = !photo ? '[0]null' : drawing ? `${recoloured}[photo];[photo][1]overlay` : recoloured
    const inputs = [photo && input, drawing && drawn].flatMap((file) => (file ? ['-i', file] : []))
    const args = ['-v', 'error', '-y', ...inputs, '-filter_complex', graph, '-frames:v', '1', '-q:v', '3', output]
    await promisify(execFile)('ffmpeg', args)
    return await readFile(output)
  } catch {
    return undefined
  } finally {
    await rm(folder, { recursive: true, force: true })
  }
}

function draw({ world, target, box }: Omit<Wish, 'photo' | 'look'>, size: Size, hasWindow: boolean) {
  if (target) return drawTarget(target, size)
  if (box) return drawToyBox(box, size)
  return world === undefined ? undefined : drawWorld(world, size, hasWindow)
}

/** A hundred units wide, however many pixels it has. */
function svg({ width, height }: Size, content: (tall: number) => string) {
  const tall = (100 * height) / width
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 ${tall}" width="${width}" height="${height}">${content(tall)}</svg>`
}

/** The same words always give the same numbers. */
function drawNumbers(words: string) {
  let state = [...words].reduce((sum, letter) => Math.imul(sum ^ (letter.codePointAt(0) ?? 0), 16777619), 2166136261)
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }
}

/** With a window, the guests look out of it: no face needs to be found. */
const drawWorld = (words: string, size: Size, hasWindow: boolean) =>
  svg(size, (tall) => {
    const next = drawNumbers(words)
    const [sky, first, second, third, light] = worlds[Math.floor(next() * worlds.length)] ?? worlds[0]
    const [y, r] = [tall * 0.42, Math.min(37, tall * 0.37)]
    const sun = `<circle cx="${10 + next() * 80}" cy="${tall * 0.1}" r="7" fill="${light}"/>`
    const hills = [first, second, third].map((color, row) => {
      const [top, wave] = [tall * (0.7 + row / 10), next() * 14]
      const ridge = `M0,${top}C25,${top - wave - 6} 40,${top + 8} 60,${top - 2}S90,${top - 12} 100,${top - wave / 2}`
      return `<path d="${ridge}V${tall}H0Z" fill="${color}"/>`
    })
    const ring = `<circle cx="50" cy="${y}" r="${r}" fill="none" stroke="#fff" stroke-width="3"/>`
    const ground = `<path fill-rule="evenodd" fill="${sky}" d="M0,0H100V${tall}H0Z${hasWindow ? circle(y, r) : ''}"/>`
    return `${ground}${sun}${hills.join('')}${hasWindow ? ring : ''}`
  })

const circle = (y: number, r: number) => `M${50 - r},${y}a${r},${r} 0 1 0 ${2 * r},0a${r},${r} 0 1 0 ${-2 * r},0Z`

/** The guests in its middle. */
const drawTarget = (picture: Uint8Array, size: Size) =>
  svg(size, (tall) => {
    const [y, r] = [tall * 0.42, Math.min(30, tall * 0.3)]
    const address = `data:image/png;base64,${Buffer.from(picture).toString('base64')}`
    return `<clipPath id="hole"><path clip-rule="evenodd" d="M0,0H100V${tall}H0Z${circle(y, r)}"/></clipPath>
      <image clip-path="url(#hole)" width="100" height="${tall}" preserveAspectRatio="xMidYMid slice" href="${address}"/>
      <circle cx="50" cy="${y}" r="${r}" fill="none" stroke="#fff" stroke-width="2"/>`
  })

/** What guests typed becomes text in a drawing. In a filter it could change what FFmpeg does. */
const drawToyBox = ({ title, color }: { title: string; color: string }, size: Size) =>
  svg(size, (tall) => {
    const fill = /^[a-z]{1,20}$/i.test(color) ? color.toLowerCase() : '#F05941'
    const text = title.replace(/[<>&"']/g, (letter) => `&#${letter.codePointAt(0)};`)
    return `<path fill-rule="evenodd" fill="${fill}" d="M0,0H100V${tall}H0ZM10,20V${tall - 10}H90V20Z"/>
      <path d="M42,0a8,8 0 0 0 16,0Z" fill="#fff"/>
      <text x="50" y="15.5" font-family="sans-serif" font-weight="bold" font-size="9" fill="#fff" text-anchor="middle">${text}</text>`
  })

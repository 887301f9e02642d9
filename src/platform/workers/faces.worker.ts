// Finds the faces in one picture. The library knows much more about people; only its smallest model is there.
import { type Config, Human } from '@vladmandic/human'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import type { Face } from './faces.ts'

/** The model, and the program that runs it without a graphics card: of the same version as the library's other parts. */
const files = Object.entries(
  import.meta.glob<string>(
    [
      '/node_modules/@vladmandic/human/models/blazeface.*',
      '/node_modules/@tensorflow/tfjs-backend-wasm/dist/tfjs-backend-wasm-simd.wasm',
    ],
    { query: '?url&no-inline', import: 'default', eager: true },
  ),
)
// The library asks for them by their names, which the build changes. Nothing else is loaded.
const load = self.fetch
self.fetch = async (address, options) => {
  const name = getNameFromPath(String(address))
  const file = files.find(([path]) => getNameFromPath(path) === name)
  return file ? load(file[1], options) : Response.error()
}

/** The side of the square that the model looks at. */
const SEEN = 256
const off = { enabled: false }
const config: Partial<Config> = {
  backend: 'wasm',
  wasmPath: '/',
  modelBasePath: '/',
  cacheModels: false,
  // Each picture is another one, not the next of a film.
  cacheSensitivity: 0,
  filter: off,
  body: off,
  hand: off,
  gesture: off,
  face: {
    detector: { maxDetected: 50, minConfidence: 0.5 },
    mesh: off,
    iris: off,
    emotion: off,
    description: off,
  },
}

addEventListener('message', async ({ data }: MessageEvent<ImageBitmap>) => postMessage(await findFaces(data)))

async function findFaces(picture: ImageBitmap): Promise<Face[]> {
  const { width, height } = picture
  const human = new Human(config)
  const canvas = new OffscreenCanvas(SEEN, SEEN)
  const pen = canvas.getContext('2d', { willReadFrequently: true }) as OffscreenCanvasRenderingContext2D
  pen.imageSmoothingQuality = 'high'
  const found: (Face & { score: number })[] = []
  for (const { left, top, side } of squaresOf(picture)) {
    pen.drawImage(picture, left, top, side, side, 0, 0, SEEN, SEEN)
    const { face } = await human.detect(pen.getImageData(0, 0, SEEN, SEEN))
    for (const { boxRaw, boxScore } of face) {
      const [x, y, ...size] = boxRaw
      const largest = Math.min(side, Math.max(...size) * side)
      // Whole, also at the picture's edge.
      const place = (start: number, end: number) => Math.max(0, Math.min(start, end - largest)) / end
      found.push({
        left: place(left + x * side, width),
        top: place(top + y * side, height),
        width: largest / width,
        height: largest / height,
        score: boxScore,
      })
    }
  }
  found.sort((one, other) => other.score - one.score)
  return found.filter((face, place) => !found.slice(0, place).some((better) => isSame(face, better)))
}

/**
 * In a strip of photos, faces would be too small for the model. So it looks at one square after the other, each over half of
 * the one before: a face that one cuts through is whole in the next.
 */
function squaresOf({ width, height }: ImageBitmap) {
  const side = Math.min(width, height)
  const rest = Math.max(width, height) - side
  const steps = Math.ceil((2 * rest) / side)
  return Array.from({ length: steps + 1 }, (_, step) => {
    const start = steps && (rest * step) / steps
    return { left: width > height ? start : 0, top: width > height ? 0 : start, side }
  })
}

/** Whether two finds share much of the smaller one. */
function isSame(one: Face, other: Face) {
  const shared = (start: 'left' | 'top', size: 'width' | 'height') =>
    Math.max(0, Math.min(one[start] + one[size], other[start] + other[size]) - Math.max(one[start], other[start])) /
    Math.min(one[size], other[size])
  return shared('left', 'width') * shared('top', 'height') > 0.4
}

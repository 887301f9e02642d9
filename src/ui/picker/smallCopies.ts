// Small copies of pictures and films: the files themselves would fill the memory, and most are never looked at.
import { ofDevice, sleep } from '../../core/clock.ts'
import { getMediaType } from '../../core/media/fileTypes.ts'
import { type FileEntry, onRemoval } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { encodePicture } from '../../platform/workers/encoder.ts'
import { openUnseen } from '../media/films.ts'

/** In pixels, of the longer side. */
const LONGEST = 400

/** Each picture takes up to a hundred megabytes while it is read. */
const AT_ONCE = 2

/** A broken stick may never answer, and the other files don't wait for it. */
const LONGEST_WORK = 20_000

/** The newest are kept for the next time. Together they are as large as a photo or two. */
const KEPT = 500
const made = new Map<string, string>()

/** What a copy is made of. */
export type Original = Pick<FileEntry, 'path' | 'name' | 'modified'> & {
  /** How long the copy's longer side may be, in pixels. */
  longest?: number
}

type Job = { file: Original; show: (address: string) => void }

/** Only what people are looking at. */
const waiting: Job[] = []
let busy = 0

async function makeNext() {
  const job = busy < AT_ONCE && waiting.shift()
  if (!job) return
  busy++
  const small = await Promise.race([shrink(job.file), sleep(ofDevice(LONGEST_WORK))]).catch(() => undefined)
  busy--
  if (small) job.show(remember(keyOf(job.file), URL.createObjectURL(small)))
  makeNext()
}

/** The address of a copy that was made already. */
export const findSmallCopy = (file: Original) => made.get(keyOf(file))

/** Shows the address of a small copy once there is one. Answers the function for whoever no longer wants it. */
export function makeSmallCopy(file: Original, show: (address: string) => void) {
  const job = { file, show }
  waiting.push(job)
  makeNext()
  return () => {
    if (waiting.includes(job)) waiting.splice(waiting.indexOf(job), 1)
  }
}

const keyOf = ({ path, modified, longest }: Original) => `${path} ${modified} ${longest}`

function remember(key: string, address: string) {
  made.set(key, address)
  const [oldest] = made.keys()
  if (oldest && made.size > KEPT) forget(oldest)
  return address
}

function forget(key: string) {
  URL.revokeObjectURL(made.get(key) ?? '')
  made.delete(key)
}

// The next file of its name may show something else.
onRemoval((path) => {
  for (const key of [...made.keys()]) if (key.includes(path)) forget(key)
})

async function shrink({ path, name, longest = LONGEST }: Original) {
  const picture = await (getMediaType(name).startsWith('video/') ? loadFirstPicture(path) : loadPicture(path))
  if (!picture) return undefined
  const scale = Math.min(1, longest / Math.max(picture.width, picture.height))
  const fit = (length: number) => Math.max(1, Math.round(length * scale))
  // A bitmap made of this one would lie as the phone did.
  const canvas = new OffscreenCanvas(fit(picture.width), fit(picture.height))
  const pen = canvas.getContext('2d', { willReadFrequently: true }) as OffscreenCanvasRenderingContext2D
  pen.imageSmoothingQuality = 'medium'
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  picture.close()
  return encodePicture(canvas.transferToImageBitmap(), { type: 'image/webp', quality: 0.8 })
}

/** A film of a kind that Chromium doesn't know has none, nor one on a broken stick. It may hold sound alone, too. */
const loadFirstPicture = (path: string) => openUnseen(path, (film) => createImageBitmap(film).catch(() => undefined))

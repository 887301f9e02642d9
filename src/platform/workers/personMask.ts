// Tells the people in a picture from their background, on this device and without a graphics card.
import { ofDevice, sleep } from '../../core/clock.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { put } from '../files.ts'
import { loadPicture } from '../pictures.ts'

/** The first picture takes up to 20 seconds, any other one less than 2: on a busy machine, several times as much. */
const LONGEST_START = 60_000
const LONGEST_LOOK = 15_000

const files = import.meta.glob<string>('/node_modules/@mediapipe/selfie_segmentation/selfie_segmentation*', {
  query: '?url&no-inline',
  import: 'default',
  eager: true,
})

let worker: Worker | undefined
let latest: Promise<unknown> = Promise.resolve()

/** One after the other: the worker's answers don't say to which picture they belong. */
function inTurn<Answer>(action: () => Promise<Answer>): Promise<Answer> {
  const answer = latest.then(action)
  latest = answer.catch(() => {})
  return answer
}

/** Makes a picture as large as the other one: people are white, all else is black. False when there is none. */
export const makePersonMask = (picture: string, mask: string): Promise<boolean> =>
  inTurn(async () => {
    const loaded = await loadPicture(picture)
    const found = loaded && (await look(loaded))
    return !!found && (await put(mask, found)).ok
  })

/** Loads everything for the first mask, so that no guest waits for it. */
export const loadPersonMask = () => inTurn(async () => look(await createImageBitmap(new ImageData(16, 9))))

/** Gives the memory back. The next mask takes longer. */
export const releasePersonMask = () => inTurn(async () => stopWorker())

async function look(picture: ImageBitmap): Promise<Blob | undefined> {
  const limit = worker ? LONGEST_LOOK : LONGEST_START
  worker ??= startWorker()
  const asked = worker
  const answer = new Promise<Blob | undefined>((resolve) => {
    asked.onmessage = ({ data }) => resolve(data)
    asked.onerror = () => resolve(undefined)
  })
  asked.postMessage(picture, [picture])
  const mask = await Promise.race([answer, sleep(ofDevice(limit))])
  // It would keep the next pictures waiting too, or answer them with this one's mask.
  if (!mask) stopWorker()
  return mask || undefined
}

function startWorker() {
  const started = new Worker(new URL('./personMask.worker.ts', import.meta.url))
  const addresses = Object.entries(files).map(([path, address]) => [
    getNameFromPath(path),
    new URL(address, document.baseURI).href,
  ])
  started.postMessage(Object.fromEntries(addresses))
  return started
}

function stopWorker() {
  worker?.terminate()
  worker = undefined
}

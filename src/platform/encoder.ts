// Packs pictures as files, beside the page's own work: in the page Chromium only does so while nothing moves, and guests
// would wait three times as long.

const startWorker = () => new Worker(new URL('./encoder.worker.ts', import.meta.url), { type: 'module' })

/** A sheet and its strip are packed at the same time. */
const workers: (Worker | undefined)[] = [undefined, undefined]

/** The picture is gone afterwards. Undefined when it is too large. */
export function encodePicture(picture: ImageBitmap, options: ImageEncodeOptions): Promise<Blob | undefined> {
  // In turn.
  const worker = workers.shift() ?? startWorker()
  workers.push(worker)
  const { port1, port2 } = new MessageChannel()
  return new Promise((resolve) => {
    port1.onmessage = ({ data }) => {
      port1.close()
      resolve(data)
    }
    worker.postMessage({ picture, options, answer: port2 }, [picture, port2])
  })
}

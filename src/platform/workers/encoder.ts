// Packs pictures as files, beside the page's own work: in the page Chromium only does so while nothing moves, and guests
// would wait three times as long.

const startWorker = () => new Worker(new URL('./encoder.worker.ts', import.meta.url), { type: 'module' })

/** A sheet and its strip are packed at the same time. */
const workers: (Worker | undefined)[] = [undefined, undefined]

/** The picture is gone afterwards. Undefined when it is too large, or a worker can't start since the host is gone. */
export function encodePicture(picture: ImageBitmap, options: ImageEncodeOptions): Promise<Blob | undefined> {
  // In turn.
  const worker = workers.shift() ?? startWorker()
  workers.push(worker)
  const { port1, port2 } = new MessageChannel()
  return new Promise((resolve) => {
    const end = (file?: Blob) => {
      worker.removeEventListener('error', fail)
      port1.close()
      resolve(file)
    }
    const fail = () => {
      // The next picture gets a new one.
      if (workers.includes(worker)) workers[workers.indexOf(worker)] = undefined
      end()
    }
    worker.addEventListener('error', fail)
    port1.onmessage = ({ data }) => end(data)
    worker.postMessage({ picture, options, answer: port2 }, [picture, port2])
  })
}

// Reads QR codes and EAN-13 barcodes in pictures: dark on light or the other way round, turned and tilted.
import { ofDevice, Run, sleep } from '../../core/clock.ts'
import { getCamera } from '../devices/camera.ts'
import { loadPicture } from '../pictures.ts'

export type Barcode = { type: 'qr' | 'ean-13'; value: string }

/** Of a picture that takes longer, nothing is expected any more. */
const LONGEST_SEARCH = 10_000

/** The codes in a picture file; none when it can't be read. */
export async function readCodesInFile(path: string): Promise<readonly Barcode[]> {
  const picture = await loadPicture(path)
  if (!picture) return []
  const reader = openReader()
  const codes = await reader.read(picture)
  reader.close()
  return codes
}

/** Looks for codes in what the camera shows, and reports each time it finds some, until the answered function is called. */
export function scanCamera(onCodes: (codes: readonly Barcode[]) => void) {
  const run = new Run()
  const reader = openReader()
  async function scan() {
    // At most five pictures a second: a tablet has the live picture to draw as well.
    while (await run.wait(200)) {
      const camera = getCamera()
      // The camera may close at this moment.
      const picture = camera && (await createImageBitmap(camera.viewer).catch(() => undefined))
      const codes = picture ? await reader.read(picture) : []
      if (codes.length > 0 && !run.signal.aborted) onCodes(codes)
    }
    reader.close()
  }
  scan()
  return () => run.cancel()
}

const startWorker = () => new Worker(new URL('./codes.worker.ts', import.meta.url), { type: 'module' })

/** One picture at a time. */
function openReader() {
  let worker = startWorker()
  return {
    async read(picture: ImageBitmap): Promise<readonly Barcode[]> {
      const answer = new Promise<Barcode[]>((resolve) => {
        worker.onmessage = ({ data }) => resolve(data)
      })
      worker.postMessage(picture, [picture])
      const codes = await Promise.race([answer, sleep(ofDevice(LONGEST_SEARCH))])
      if (codes) return codes
      // It would keep the next pictures waiting too, or answer them with this one's codes.
      worker.terminate()
      worker = startWorker()
      return []
    },
    close: () => worker.terminate(),
  }
}

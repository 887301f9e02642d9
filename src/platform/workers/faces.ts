// Finds faces in pictures, on this device and without a graphics card.
import { ofDevice, sleep } from '../../core/clock.ts'
import { loadPicture } from '../pictures.ts'

/** A square around a face. Places and sizes are parts of the picture's, from 0 to 1. */
export type Face = { left: number; top: number; width: number; height: number }

/** It takes less than a second: on a busy machine, several times as much. */
const LONGEST_SEARCH = 30_000

/** The surest ones first. None when the picture can't be read, or nobody answers. */
export async function detectFaces(path: string): Promise<readonly Face[]> {
  const picture = await loadPicture(path)
  if (!picture) return []
  // There is one photo for each guest: between them, nothing of it stays in memory.
  const worker = new Worker(new URL('./faces.worker.ts', import.meta.url), { type: 'module' })
  const answer = new Promise<Face[]>((resolve) => {
    worker.onmessage = ({ data }) => resolve(data)
    worker.onerror = () => resolve([])
  })
  worker.postMessage(picture, [picture])
  const faces = await Promise.race([answer, sleep(ofDevice(LONGEST_SEARCH))])
  worker.terminate()
  return faces ?? []
}

import { getFilePathForSharing, getGalleryUrl } from '../../core/addresses.ts'
import { debugLog } from '../../core/debugLog.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import type { Flow, Job } from '../job.ts'
import { compose } from '../photo/compose.ts'
import type { Photo } from '../photo/layers.ts'
import { keepOriginals, processPhoto } from '../photo/outputFiles.ts'
import { changePhotos, hasBackground } from '../steps.ts'

/** Photos become one picture. */
export const photos: Flow = ({ fileArray }) => {
  const taken = fileArray?.flatMap(({ path }) => (path ? [{ path }] : []))
  // What is still on its camera comes another way.
  if (!taken?.length || taken.length < (fileArray?.length ?? 0)) return undefined
  return async (job) => {
    const originals = hasBackground(job.preferences) ? undefined : keepOriginals(job.fileName, taken)
    try {
      return await makePicture(taken, job)
    } finally {
      // When nobody wants the result, these copies are looked for: by then they must be whole.
      await originals
    }
  }
}

async function makePicture(taken: readonly Photo[], job: Job) {
  const { params, preferences, fileName } = job
  const { template, sessionType, overlayURL, backgroundURL, isMosaic } = params
  if (!template?.photos?.length) return false
  if (isMosaic) notBuilt('The tile for the mosaic')
  const photos = await changePhotos(taken, job)
  if (job.signal.aborted) return false
  const links = template.positionQR?.length
    ? { file: getFilePathForSharing(fileName), gallery: await getGalleryUrl() }
    : undefined
  const composition = { purpose: 'picture', template, sessionType, photos, overlayURL, backgroundURL, links } as const
  const finished = await compose(composition, preferences).catch((error) =>
    debugLog(`Processing photo : Couldn't create snapshot of view - Error: ${error}`),
  )
  return !!finished && processPhoto(finished.picture, finished.isStrip, template, fileName)
}

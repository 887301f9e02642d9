import { getFilePathForSharing, getGalleryUrl } from '../../core/addresses.ts'
import { debugLog } from '../../core/debugLog.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import { compose } from '../compose.ts'
import type { Flow, Job } from '../job.ts'
import type { Photo } from '../layers.ts'
import { keepOriginals, processPhoto } from '../outputFiles.ts'
import { changePhotos, hasBackground } from '../steps.ts'

/** Photos become one picture. */
export const photos: Flow = ({ fileArray }) => {
  const taken = fileArray?.flatMap(({ path }) => (path ? [{ path }] : []))
  // What is still on its camera comes another way.
  if (!taken?.length || taken.length < (fileArray?.length ?? 0)) return undefined
  return (job) => makePicture(taken, job)
}

async function makePicture(taken: readonly Photo[], job: Job) {
  const { params, preferences, fileName } = job
  const { template, sessionType, overlayURL, backgroundURL, isMosaic } = params
  if (!template?.photos?.length) return false
  if (isMosaic) notBuilt('The tile for the mosaic')
  const paths = taken.map(({ path }) => path)
  const originals = hasBackground(preferences) ? undefined : keepOriginals(fileName, paths)
  const photos = await changePhotos(taken, job)
  if (job.signal.aborted) return false
  const links = template.positionQR?.length
    ? { file: getFilePathForSharing(fileName), gallery: await getGalleryUrl() }
    : undefined
  const composition = { purpose: 'picture', template, sessionType, photos, overlayURL, backgroundURL, links } as const
  const finished = await compose(composition, preferences).catch((error) =>
    debugLog(`Processing photo : Couldn't create snapshot of view - Error: ${error}`),
  )
  const kept = !!finished && (await processPhoto(finished.picture, finished.isStrip, template, fileName))
  await originals
  return kept
}

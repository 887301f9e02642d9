/*
 * Turns a session's photos into one picture after the template. The originals are copied while
 * changePhotos, the mosaic tile and the composing run one after the other, and besides waits for
 * both sides. The result is true only when processPhoto has kept the picture.
 */
import { debugLog } from '../../core/log/debugLog.ts'
import type { Flow, Job } from '../job.ts'
import { makeTile } from '../mosaic/tile.ts'
import { compose } from '../photo/compose.ts'
import type { Photo } from '../photo/layers.ts'
import { getLinks } from '../photo/links.ts'
import { keepOriginals, processPhoto } from '../photo/outputFiles.ts'
import { changePhotos } from '../steps.ts'
import { besides, getFiles } from './shots.ts'

/** Photos become one picture. */
export const photos: Flow = ({ fileArray }) => {
  const taken = getFiles(fileArray)
  return taken && ((job) => besides(keepOriginals(job.fileName, taken), makePicture(taken, job)))
}

async function makePicture(taken: readonly Photo[], job: Job) {
  // Asked before anything else, so that no long work is spent on photos that have no place to go.
  if (!job.params.template?.photos?.length) return false
  const photos = await changePhotos(taken, job)
  if (job.params.isMosaic) await makeTile(photos, job)
  if (job.signal.aborted) return false
  // The second try takes the photos as they were. It is left out when changePhotos gave back the
  // very same list, since composing that again would change nothing.
  if (await composePicture(photos, job)) return true
  // What was made of them may be a picture that no browser draws.
  return photos !== taken && !job.signal.aborted && composePicture(taken, job)
}

async function composePicture(photos: readonly Photo[], { params, preferences, fileName }: Job) {
  const { template, sessionType, overlayURL, backgroundURL } = params
  const links = await getLinks(template, fileName)
  const composition = { purpose: 'picture', template, sessionType, photos, overlayURL, backgroundURL, links } as const
  // An error while composing is logged and leaves finished empty. It thus counts as false, and
  // makePicture can still make its second try.
  const finished = await compose(composition, preferences).catch((error) =>
    debugLog(`Processing photo : Couldn't create snapshot of view - Error: ${error}`),
  )
  return !!finished && processPhoto(finished.picture, finished.isStrip, template, fileName)
}

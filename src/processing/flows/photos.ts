import { debugLog } from '../../core/debugLog.ts'
import type { Flow, Job } from '../job.ts'
import { makeTile } from '../mosaic/tile.ts'
import { compose } from '../photo/compose.ts'
import type { Photo } from '../photo/layers.ts'
import { getLinks } from '../photo/links.ts'
import { keepOriginals, processPhoto } from '../photo/outputFiles.ts'
import { changePhotos } from '../steps.ts'

/** Photos become one picture. */
export const photos: Flow = ({ fileArray }) => {
  const taken = fileArray?.flatMap(({ path }) => (path ? [{ path }] : []))
  // What is still on its camera comes another way.
  if (!taken?.length || taken.length < (fileArray?.length ?? 0)) return undefined
  return async (job) => {
    const originals = keepOriginals(job.fileName, taken)
    try {
      return await makePicture(taken, job)
    } finally {
      // When nobody wants the result, these copies are looked for: by then they must be whole.
      await originals
    }
  }
}

async function makePicture(taken: readonly Photo[], job: Job) {
  if (!job.params.template?.photos?.length) return false
  const photos = await changePhotos(taken, job)
  if (job.params.isMosaic) await makeTile(photos, job)
  return !job.signal.aborted && composePicture(photos, job)
}

async function composePicture(photos: readonly Photo[], { params, preferences, fileName }: Job) {
  const { template, sessionType, overlayURL, backgroundURL } = params
  const links = await getLinks(template, fileName)
  const composition = { purpose: 'picture', template, sessionType, photos, overlayURL, backgroundURL, links } as const
  const finished = await compose(composition, preferences).catch((error) =>
    debugLog(`Processing photo : Couldn't create snapshot of view - Error: ${error}`),
  )
  return !!finished && processPhoto(finished.picture, finished.isStrip, template, fileName)
}

import { ProcessVideo } from '../../video/pipeline/ProcessVideo.ts'
import { fileFilm } from '../filmFiles.ts'
import type { Flow, Job } from '../job.ts'
import { isPreview } from '../params.ts'
import { drawFrames, drawSheet } from '../photo/burst.ts'
import type { Photo } from '../photo/layers.ts'
import { keepOriginals } from '../photo/outputFiles.ts'
import { changePhotos } from '../steps.ts'
import { besides, getFiles } from './shots.ts'

/** Photos become a film that shows one after the other, and a sheet to print where the event has one. */
export const burst: Flow = ({ fileArray }) => {
  const taken = getFiles(fileArray)
  return taken && ((job) => besides(!isPreview(job.params) && keepOriginals(job.fileName, taken), makeFilm(taken, job)))
}

async function makeFilm(taken: readonly Photo[], job: Job) {
  const photos = await changePhotos(taken, job)
  const frames = await drawFrames(photos, job)
  if (!frames || !(isPreview(job.params) || (await drawSheet(photos, job)))) return false
  return fileFilm(await new ProcessVideo(job).ofPhotos(frames), job)
}

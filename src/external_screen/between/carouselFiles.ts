import { getNameFromPath } from '../../core/media/fileTypes.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { ExScreenCarouselFile } from '../../core/records.ts'
import { isFileOnline } from '../../queue/nextStep.ts'
import type { Queue } from '../../queue/records.ts'
import { isMirrored, readTelevision } from '../modes.ts'

/** Whether the newest photos show with their codes. Until there are any, the whole picture is free. */
export function hasCarousel(now: Readonly<Preferences>) {
  const { carousel, hideCarousel } = readTelevision(now)
  return carousel && !(hideCarousel && isMirrored(now)) && !!now.exScreenCarouselFiles?.length
}

/** The list as it is now that more of its files are online. */
export function noteUploads(files: readonly ExScreenCarouselFile[], queue: Queue) {
  const online = new Set(queue.filter(isFileOnline).map(({ path }) => path))
  return files.map((file) =>
    file.uploaded || !online.has(getNameFromPath(file.path)) ? file : { ...file, uploaded: true },
  )
}

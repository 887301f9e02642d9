import { deleteFile } from '../../core/log/debugLog.ts'
import { getNameFromPath, thumbnailName } from '../../core/media/fileTypes.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { exists, externalFiles, list } from '../../platform/files.ts'
import { readQueue, setQueue } from '../../queue/records.ts'
import { removeFromCarousel } from './carousel.ts'

const gallery = `${externalFiles}/gallery`

/**
 * Deletes files of the gallery with all that belongs to them, and answers whether all are gone. One that can't be deleted
 * keeps the rest. What is online stays there.
 */
export async function removeFiles(paths: readonly string[]) {
  await Promise.all(paths.map(deleteFile))
  const left = new Set((await list(gallery))?.map(({ name }) => name) ?? paths.map(getNameFromPath))
  const removed = new Set(paths.map(getNameFromPath).filter((name) => !left.has(name)))

  const queue = readQueue()
  if (queue) setQueue(queue.filter(({ path }) => !removed.has(path)))
  updatePreferences((now) => removeFromCarousel(now, removed))
  await Promise.all(
    [...removed].map(async (name) => {
      const thumbnail = `${gallery}/thumbnails/${thumbnailName(name)}`
      if (await exists(thumbnail)) await deleteFile(thumbnail)
    }),
  )
  return removed.size === paths.length
}

// The booth's own gallery: the folder with the finished photos and films of the event.
import { debugLog } from '../../core/debugLog.ts'
import { thumbnailName } from '../../core/fileTypes.ts'
import { externalFiles, list } from '../../platform/files.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import { bytesToMegaBytes, type LocalGalleryRecord, sortArray } from './records.ts'

const gallery = `${externalFiles}/gallery`

const isKalvionFile = (name: string) => /\.(mp4|jpg)/.test(name)

/** The photos and films, the newest first. A folder that can't be read has none. */
export async function readGallery(): Promise<{ content: LocalGalleryRecord[] }> {
  const [files, thumbnails] = await Promise.all([
    list(gallery, (reason) => debugLog(`GalleryModule error reading local gallery. Code: 0. Error: ${reason}`)),
    list(`${gallery}/thumbnails`),
  ])
  const small = new Set(thumbnails?.map(({ name }) => name))
  const thumbnailOf = (name: string) =>
    name.includes('.mp4') && small.has(thumbnailName(name)) ? `file://${gallery}/thumbnails/${thumbnailName(name)}` : ''
  const content = (files ?? [])
    .filter(({ name }) => isKalvionFile(name))
    .map(({ name, size }) => ({
      name,
      path: `file://${gallery}/${name}`,
      size: bytesToMegaBytes(size),
      thumbnail: thumbnailOf(name),
    }))
  return { content: sortArray(content) }
}

/** Downloads an object of the event's storage into the gallery, with its thumbnail. */
export async function writeToGallery(_address: string): Promise<{ result: boolean }> {
  notBuilt('writeToGallery')
  return { result: false }
}

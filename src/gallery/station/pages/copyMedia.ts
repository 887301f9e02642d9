// The photos and films that the station shows: the gallery's own files under a second name, and small pictures of them.
import { debugLog } from '../../../core/log/debugLog.ts'
import { thumbnailName } from '../../../core/media/fileTypes.ts'
import { externalFiles, link, list, put, remove } from '../../../platform/files.ts'
import { loadPicture } from '../../../platform/pictures.ts'
import { encodePicture } from '../../../platform/workers/encoder.ts'
import { undecidedFiles } from '../../../queue/results.ts'
import { RetrieveAWSQueue } from '../../files/RetrieveAWSQueue.ts'
import type { LocalGalleryRecord } from '../../files/records.ts'

export const stationFolder = `${externalFiles}/drovana`
const gallery = `${externalFiles}/gallery`

type Media = readonly LocalGalleryRecord[]

/** What guests have decided to keep, the newest first. */
export async function findMedia(): Promise<Media> {
  const before = undecidedFiles()
  const records = await RetrieveAWSQueue.shared.getGalleryFiles()
  // What somebody threw away meanwhile is still being deleted.
  const undecided = new Set([...before, ...undecidedFiles()])
  return records.filter(({ name }) => !undecided.has(name))
}

/** Shows these files, and no longer those that the gallery has lost. `isThere` tells whether phones find one by now. */
export async function openCopies(media: Media, event: AbortSignal) {
  const copies = new Set((await tidy('Gallery', media, event)).keys())
  const missing = media.filter(({ name }) => !copies.has(name))
  return {
    isThere: ({ name }: Media[number]) => copies.has(name),
    /** Copies so many of those that are missing. */
    async copyMissing(count: number) {
      for (const { name } of missing.splice(0, count)) {
        event.throwIfAborted()
        await copyFileToGallery(`${gallery}/${name}`, `${stationFolder}/Gallery/${name}`)
        copies.add(name)
      }
    },
  }
}

/** Shows the new file where the gallery has replaced one. */
export async function renewCopy(name: string) {
  const copy = `${stationFolder}/Gallery/${name}`
  if ((await remove(copy)).ok) await copyFileToGallery(`${gallery}/${name}`, copy)
}

async function copyFileToGallery(from: string, to: string) {
  const copied = await link(from, to)
  if (!copied.ok) debugLog(`Drovana HTML - error copying file to server ${from} - Error: ${copied.reason}`)
}

/**
 * What phones load first: the gallery's own thumbnails weigh twenty times as much. `shapes` tells the size of each that is
 * there, such as "413x615", so that the page keeps its place free.
 */
export async function openSmallPictures(media: Media, event: AbortSignal) {
  const files = await tidy('small', media, event, (file) => file.replace(/-\d+x\d+\.jpg$/, ''))
  const shapes = new Map([...files].map(([name, file]) => [name, /\d+x\d+(?=\.jpg$)/.exec(file)?.[0] ?? '']))
  const missing = media.filter(({ name }) => !files.has(name))

  async function make(name: string) {
    const thumbnail = await loadPicture(`${gallery}/thumbnails/${thumbnailName(name)}`)
    if (!thumbnail) return
    const shape = `${thumbnail.width}x${thumbnail.height}`
    const small = await encodePicture(thumbnail, { type: 'image/jpeg', quality: 0.7 })
    event.throwIfAborted()
    if (small && (await put(`${stationFolder}/small/${name}-${shape}.jpg`, small)).ok) shapes.set(name, shape)
  }

  return {
    shapes,
    /** Makes so many of those that are missing. Answers whether there were any. */
    async makeMissing(count: number, isEnough = () => false) {
      const next = missing.splice(0, count)
      for (const { name } of next) if (!isEnough()) await make(name)
      return next.length > 0
    },
  }
}

/** Removes from one of the station's folders what belongs to other media. Answers the rest, by the names of its media. */
async function tidy(folder: string, media: Media, event: AbortSignal, nameOf = (file: string) => file) {
  const wanted = new Set(media.map(({ name }) => name))
  const files = new Map<string, string>()
  for (const { name: file, path } of (await list(`${stationFolder}/${folder}`)) ?? []) {
    event.throwIfAborted()
    if (wanted.has(nameOf(file))) files.set(nameOf(file), file)
    else if (file !== 'index.html') await remove(path)
  }
  return files
}

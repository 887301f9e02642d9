// The booth's own gallery: the folder with the finished photos and films of the event.
import { debugLog } from '../../core/log/debugLog.ts'
import { thumbnailName } from '../../core/media/fileTypes.ts'
import { copy, download, externalCache, externalFiles, list, listNames, remove } from '../../platform/files.ts'
import { arrive, getEvent } from './arrivals.ts'
import { bytesToMegaBytes, type LocalGalleryRecord, sortArray } from './records.ts'

const gallery = `${externalFiles}/gallery`

const isKalvionFile = (name: string) => /\.(mp4|jpg)/.test(name)

/** The photos and films, the newest first. A folder that can't be read has none. */
export async function readGallery(): Promise<{ content: LocalGalleryRecord[] }> {
  const [files, thumbnails] = await Promise.all([list(gallery, noteUnreadable), listNames(`${gallery}/thumbnails`)])
  if (files) debugLog(`Readed successfully: ${gallery}`)
  const small = new Set(thumbnails)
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

function noteUnreadable(reason: string) {
  const [code = 0] = /^E[A-Z]+/.exec(reason) ?? []
  debugLog(`GalleryModule error reading local gallery. Code: ${code}. Error: ${reason}`)
}

/** Older booths call two types of films otherwise. */
export const toLocalName = (onlineName: string) =>
  onlineName.replace('photoburst', 'gif_animated').replace('boomeranggif', 'boomerang')

/** The folder and the name in a web address. What follows the name is none of it. */
const objectAddress = /^(https?:\/\/[^?#]*\/)([^/\\?#]+)(?:[?#]|$)/i

/**
 * Downloads an object of the event's storage into the gallery, with its thumbnail. Answers whether both are there. What
 * comes after the event's end never leaves the cache: the gallery may be the next one's by then.
 */
export async function writeToGallery(address: string, event = getEvent()): Promise<{ result: boolean }> {
  const [, folder = '', name = ''] = objectAddress.exec(address) ?? []
  if (!isKalvionFile(name)) return fail(address, 'no photo or film')
  const small = thumbnailName(name)
  const staged = `${externalCache}/${crypto.randomUUID()}`
  try {
    const [file, thumbnail] = await Promise.all([
      download(address, `${staged}/${name}`),
      download(`${folder}thumbs/${small}`, `${staged}/${small}`),
    ])
    if (event.signal.aborted) return { result: false }
    if (!file.ok) return fail(name, file.reason)

    const saved = `${gallery}/thumbnails/${toLocalName(small)}`
    // The file comes last: once it is there, nobody asks for its thumbnail again.
    const arrived = await arrive(async () => [
      thumbnail.ok ? await copy(`${staged}/${small}`, saved) : thumbnail,
      await copy(`${staged}/${name}`, `${gallery}/${toLocalName(name)}`),
    ])
    const fault = arrived.find(({ ok }) => !ok)
    if (fault) return fail(name, 'reason' in fault ? fault.reason : undefined)
    debugLog(`GalleryModule success - The file saved to: ${saved}`)
    return { result: true }
  } finally {
    remove(staged)
  }
}

function fail(name: string, reason = '') {
  debugLog(`GalleryModule error - Couldnt write file: ${name}. To: ${gallery}. Error: ${reason}`)
  return { result: false }
}

// What the station's folder shows of the event.
import { brandingFile } from '../../../branding/backgrounds/chooseBackground.ts'
import { debugLog, deleteFile } from '../../../core/log/debugLog.ts'
import { getNameFromPath } from '../../../core/media/fileTypes.ts'
import { type Preferences, readPreferences } from '../../../core/preferences.ts'
import { unzip } from '../../../platform/archives.ts'
import { copy, copyAsset, exists, isSame, read, remove, write } from '../../../platform/files.ts'
import { findMedia, openCopies, openSmallPictures, stationFolder } from './copyMedia.ts'
import { contactCard, fileLink, fillTemplate, mediaList } from './pageTexts.ts'

/** As many as a phone shows at first. The page doesn't wait for more: an event may have thousands of photos. */
const FIRST_PICTURES = 20

/**
 * Brings pages and media up to date. Throws as soon as `event` is aborted: the folder is the next event's then. `isStale`
 * tells that there is something newer to write.
 */
export async function writePages(event: AbortSignal, isStale: () => boolean) {
  event.throwIfAborted()
  if (!(await exists(`${stationFolder}/index.html`))) await unZipDrovanaAssets()
  event.throwIfAborted()
  const template = await read(`${stationFolder}/base.txt`, (reason) =>
    debugLog(`Drovana HTML - base HTML file not found: ${reason}`),
  )
  if (template === undefined) return
  const preferences = readPreferences()
  const logo = await copyBranding(preferences, preferences.appBrandingEventLogo)
  // Other booths find it through the station's QR code.
  await copyBranding(preferences, preferences.appBrandingAppBackgroundImage)
  await writeContact(preferences)

  const all = await findMedia()
  const { activatePhotoLimit, showNumberOfRecentFiles } = preferences
  const media = activatePhotoLimit === false ? all : all.slice(0, showNumberOfRecentFiles ?? 10)
  const copies = await openCopies(all, event)
  const small = await openSmallPictures(media, event)
  const writeStartPage = () => {
    event.throwIfAborted()
    const page = { preferences, logo, media: media.filter(copies.isThere), ...small }
    return write(`${stationFolder}/index.html`, fillTemplate(template, page))
  }
  await copies.copyMissing(FIRST_PICTURES)
  await small.makeMissing(FIRST_PICTURES)
  await writeStartPage()
  const isWhole = media.every(copies.isThere)
  await copies.copyMissing(all.length)
  event.throwIfAborted()
  await write(`${stationFolder}/Gallery/index.html`, mediaList(all))
  debugLog('Drovana HTML - succesfully wrote new HTML file')
  if ((await small.makeMissing(media.length, isStale)) || !isWhole) await writeStartPage()
}

async function unZipDrovanaAssets() {
  const archive = `${stationFolder}/assets.zip`
  const copied = await copyAsset('drovana/assets.zip', archive)
  debugLog(copied.ok ? 'Drovana copy server assets - success' : `Drovana copy server assets - error - ${copied.reason}`)
  const unpacked = await unzip(archive, stationFolder)
  if (unpacked.ok) await deleteFile(archive)
  else debugLog(`Drovana unzip HTML - ${unpacked.reason}`)
}

/** Shows a file of the event's branding under its own name. Answers its address; undefined when there is none. */
async function copyBranding(preferences: Readonly<Preferences>, own?: string | null) {
  if (!own) return undefined
  const source = brandingFile(preferences, own)
  const name = getNameFromPath(own)
  const target = `${stationFolder}/${name}`
  // Phones keep a picture that hasn't changed.
  const isThere = (await isSame(source, target)) || (await copy(source, target)).ok
  return isThere ? fileLink(name) : undefined
}

/** For the address books of phones. */
async function writeContact(preferences: Readonly<Preferences>) {
  const path = `${stationFolder}/contact.vcf`
  const card = contactCard(preferences)
  if (card) await write(path, card)
  else if (await exists(path)) await remove(path)
}

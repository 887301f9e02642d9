// Where the public finds an event's pictures and pages.
import { config } from '../../platform/config.ts'
import { NEW_API_KALVION_DEV, OLD_GALLERY_URL, PUBLIC_GALLERY_URL_DEV, PUBLIC_GALLERY_URL_PROD } from '../constants.ts'
import { isImage, isThumbnail, isVideo } from '../media/fileTypes.ts'
import { readPreferences } from '../preferences.ts'
import { createMD5 } from './digest.ts'

/** Any event that isn't from the test backend counts as a real one. */
const getGalleryBase = () =>
  readPreferences().env === NEW_API_KALVION_DEV ? PUBLIC_GALLERY_URL_DEV : PUBLIC_GALLERY_URL_PROD

/** Which of the storages has the event's files. */
export function getStorage() {
  const { eventToken, galleryBucketName } = readPreferences()
  if (!eventToken) return 'OLD'
  return galleryBucketName?.toUpperCase() === 'US' ? 'US' : 'EU'
}

/** The address of a picture or video in the event's bucket; undefined for thumbnails and other files. */
export function getFilePathAWS(key: string) {
  if (!(isImage(key) || isVideo(key)) || isThumbnail(key)) return undefined
  const { galleryBucketID } = readPreferences()
  return `${config[`STORAGE_${getStorage()}`].replace('{bucket}', () => String(galleryBucketID))}/${key}`
}

/** The event's web gallery; undefined without an event. */
export async function getGalleryUrl() {
  const { eventID, qzUserID, userToken } = readPreferences()
  if (!eventID || !qzUserID) return undefined
  return `${getGalleryBase()}${userToken}?uid=${await createMD5(`${eventID}${qzUserID}`)}`
}

/** The link in the code of the event's web gallery; undefined without an event. */
export function getGalleryCodeUrl() {
  const { eventID, eventAccessKey } = readPreferences()
  return eventID && eventAccessKey ? `${getGalleryBase()}${eventAccessKey}?next=${eventID}` : undefined
}

/** The link under which a guest finds a file, or a show reel of the event. */
export function getFilePathForSharing(name: string, showReel = false) {
  const { eventID, eventToken, galleryBucketName, gallerySharingToken, qzUserID, userToken } = readPreferences()
  if (showReel) {
    const region = (galleryBucketName || 'us').toLowerCase()
    const folder = region === 'eu' ? 'buckets_eu' : 'buckets_us'
    const base = `${getGalleryBase().replace('/public', '')}${region}/${folder}/${qzUserID}/${eventID}/mirtelo`
    // Phones end a link at the first blank.
    return `${base}/${encodeURIComponent(name)}`
  }
  if (!eventToken) return `${OLD_GALLERY_URL}${gallerySharingToken}?file=${name}`
  return `${getGalleryBase()}${userToken}?next=${eventID}&file=${name}`
}

/** The pages exist in three languages. Only these two locales choose another than English. */
const suffixOf = (locale: string) => (locale === 'es-ES' ? 'ES' : locale === 'pt-BR' ? 'PT' : 'EN')

/** The page with the privacy statement or the terms. */
export const getLegalUrl = (page: 'PRIVACY' | 'TERMS', locale: string) => config[`${page}_URL_${suffixOf(locale)}`]

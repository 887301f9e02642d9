// Where the event's files lie online, and which are there.
import { getStorage } from '../core/internet/addresses.ts'
import { debugLog } from '../core/log/debugLog.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import { type Bucket, listObjects, type StoredObject } from '../platform/internet/objectStorage.ts'

export type BucketConfig = {
  /** The folder of the event's region in the bucket. */
  bucketName: string
  /** How the keys of the event's files begin. */
  prefix: string
  /** The bucket's name. */
  bucketID: string
  region: string
}

/** Without one, nothing goes online. Only events of the older backend have this token, and null when they have no gallery. */
export const hasGallery = ({ gallerySharingToken }: Readonly<Preferences>) => gallerySharingToken !== null

const folders = new Map([
  ['EU', 'buckets_eu'],
  ['US', 'buckets_us'],
])

/** Nothing while the event names no bucket. */
export function getAWSConfig(): BucketConfig | undefined {
  const event = readPreferences()
  const bucketName = folders.get(event.galleryBucketName?.toUpperCase() ?? '') ?? ''
  const prefix = event.eventToken ? `${bucketName}/${event.qzUserID}/${event.eventID}/` : event.galleryAmazonPrefix
  const { galleryBucketID: bucketID, galleryAmazonRegion: region } = event
  if (prefix && bucketID && region) return { bucketName, prefix, bucketID, region }
  debugLog('Error loading prefix or bucket id')
  return undefined
}

type Client = Omit<Bucket, 'id'>

/** Events of the older backend have none. */
export const createAWSClient = (region: string): Client | null =>
  readPreferences().eventToken ? { storage: getStorage(), region } : null

/** The photos and videos below a prefix, without thumbnails and deleted ones. Nothing when the storage doesn't answer. */
export async function listAWSObjects(
  client: Client,
  Bucket: string,
  Prefix: string,
): Promise<StoredObject[] | undefined> {
  const answer = await listObjects({ ...client, id: Bucket }, Prefix)
  if ('objects' in answer) return answer.objects.filter(({ Key }) => !/deleted|thumbs/.test(Key))
  const failed = answer.code === '0' ? 'Sync bucket error' : 'Sync items error'
  debugLog(`${failed}. Code: ${answer.code}. Error: ${answer.reason}`)
  return undefined
}

/** The event's photos and videos that are online; none when that can't be found out. */
export async function getAWSFiles() {
  const bucket = getAWSConfig()
  const client = bucket && createAWSClient(bucket.region)
  const objects = client && (await listAWSObjects(client, bucket.bucketID, bucket.prefix))
  return (objects ?? []).filter(({ Key }) => /jpg|mp4/.test(Key))
}

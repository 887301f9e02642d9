import { SharingAction } from '../core/enums.ts'
import { emit } from '../core/events.ts'
import { getStorage } from '../core/internet/addresses.ts'
import { debugLog } from '../core/log/debugLog.ts'
import { MMKV_UPLOAD_CREDS } from '../core/storageKeys.ts'
import { storageDel, storageGet } from '../core/store.ts'
import { exists } from '../platform/files.ts'
import { upload } from '../platform/internet/objectStorage.ts'
import type { BucketConfig } from './bucket.ts'
import { leaveAlone } from './patience.ts'

type File = { key: string; path: string }

/**
 * Uploads a file and its thumbnail: 404 when one of the two is missing on the device, 500 when anything else fails. A
 * storage that keeps silent is left alone for a while.
 */
export async function putAWSObject(
  file: File,
  thumbnail: File,
  { bucketID, region }: BucketConfig,
): Promise<200 | 404 | 500> {
  const credentials = storageGet(MMKV_UPLOAD_CREDS)
  if (!credentials) {
    debugLog('Error uploading file in queue: there are no upload credentials')
    return 500
  }
  if (!(await exists(file.path)) || !(await exists(thumbnail.path))) return 404

  const bucket = { storage: getStorage(), id: bucketID, region } as const
  async function uploadFile({ key, path }: File, credentials: string) {
    const onProgress = (data: number) => emit('putAWSObjectProgress', { data, path: file.path })
    const sent = await upload(credentials, path, bucket, key, onProgress)
    if (!sent.ok) debugLog(`Error uploading file in queue: ${sent.reason}`)
    if (!sent.ok && sent.silent) leaveAlone(SharingAction.aws)
    // The storage may have got new keys since the event was opened: the next try asks for them.
    if (!sent.ok && /^403|credentials/.test(sent.reason)) storageDel(MMKV_UPLOAD_CREDS)
    return sent.ok
  }
  return (await uploadFile(file, credentials)) && (await uploadFile(thumbnail, credentials)) ? 200 : 500
}

// The storage in which the web gallery finds the event's files. The host signs what is sent there.
import type { Bucket, Listing, StoredObject } from '../../../host/internet/objectStorage.ts'
import type { Done } from '../../../host/results.ts'
import { ask, gone, host } from '../host.ts'

export type { Bucket, StoredObject }

/** An event's upload credentials, enciphered, as only the host can read them. Nothing when the backend gives none. */
export const fetchCredentials = (backend: 'PROD' | 'DEV', eventID: string, userToken?: string) =>
  ask(() => host.objectStorage.fetchCredentials(backend, eventID, userToken), undefined, true)

/** Stores a file of the booth. The same file twice does no harm. `onProgress` learns each new percent. */
export const upload = (
  credentials: string,
  file: string,
  bucket: Bucket,
  key: string,
  onProgress?: (percent: number) => void,
): Promise<Done> => ask(() => host.objectStorage.upload(credentials, file, bucket, key, onProgress), gone, true)

export const listObjects = (bucket: Bucket, prefix: string): Promise<Listing> =>
  ask<Listing>(() => host.objectStorage.list(bucket, prefix), { code: '0', reason: gone.reason }, true)

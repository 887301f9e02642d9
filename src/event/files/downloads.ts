import { getNameFromPath } from '../../core/fileTypes.ts'
import { safeName } from '../../core/texts.ts'
import { download } from '../../platform/files.ts'
import { type BackendAccess, backendAddress, bearer } from '../backend.ts'

/** Loads one of the event's files. Only 200 means that it is there; 404 stands for a download that broke off, too. */
export async function downloadAsset({ env, eventToken }: BackendAccess, fileID: number | string, path: string) {
  const headers = { ...bearer(eventToken), responseType: 'blob' }
  const { status } = await download(backendAddress(env, 'assets', fileID), path, undefined, headers)
  return status || 404
}

/** What one of the event's files is called on this device. */
export const nameOnDevice = (filename = '') => safeName(getNameFromPath(filename))

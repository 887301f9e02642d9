import { getNameFromPath } from '../core/fileTypes.ts'
import { download } from '../platform/files.ts'
import { type BackendAccess, backendAddress, bearer } from './backend.ts'

/** Loads one of the event's files. Only 200 means that it is there; 404 stands for a download that broke off, too. */
export async function downloadAsset({ env, eventToken }: BackendAccess, fileID: number | string, path: string) {
  const headers = { ...bearer(eventToken), responseType: 'blob' }
  const { status } = await download(backendAddress(env, 'assets', fileID), path, undefined, headers)
  return status || 404
}

/** The last part of a name that came from outside, fit to be a file of its own in any folder. */
export function safeName(name: number | string) {
  const last = getNameFromPath(String(name))
  return ['', '.', '..'].includes(last) ? '_' : last
}

// The device's photo library: albums that outlive an event.
import type { Done } from '../../host/results.ts'
import { getNameFromPath } from '../core/fileTypes.ts'
import { safeName } from '../core/texts.ts'
import { copy, exists, remove } from './files.ts'

const folder = '/kalvion/album'

/** Copies a file into an album, which is made when it is new. */
export const saveToAlbum = (file: string, album: string): Promise<Done> =>
  copy(file, `${folder}/${safeName(album)}/${safeName(getNameFromPath(file))}`)

/** Removes an album with everything in it. One that doesn't exist counts as removed. */
export async function removeAlbum(album: string): Promise<Done> {
  const path = `${folder}/${safeName(album)}`
  return (await exists(path)) ? remove(path) : { ok: true }
}

// The device's photo library: albums that outlive an event.
import type { Done } from '../../host/results.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import { safeName } from '../core/values/texts.ts'
import { copy, exists, put, remove } from './files.ts'

const folder = '/kalvion/album'
const place = (album: string, name: string) => `${folder}/${safeName(album)}/${safeName(name)}`

/** Copies a file into an album, which is made when it is new. */
export const saveToAlbum = (file: string, album: string): Promise<Done> =>
  copy(file, place(album, getNameFromPath(file)))

/** The same with a picture that the page has made. */
export const putInAlbum = (picture: Blob, name: string, album: string): Promise<Done> =>
  put(place(album, name), picture)

/** Removes an album with everything in it. One that doesn't exist counts as removed. */
export async function removeAlbum(album: string): Promise<Done> {
  const path = `${folder}/${safeName(album)}`
  return (await exists(path)) ? remove(path) : { ok: true }
}

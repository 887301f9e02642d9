// The device's photo library: albums that outlive an event.
import type { Done } from '../../host/results.ts'
import { copy, exists, remove } from './files.ts'

const folder = '/kalvion/album'

/** Copies a file into an album, which is made when it is new. */
export const saveToAlbum = (file: string, album: string): Promise<Done> =>
  copy(file, `${folder}/${safeName(album)}/${safeName(file.slice(file.lastIndexOf('/') + 1))}`)

/** Removes an album with everything in it. One that doesn't exist counts as removed. */
export async function removeAlbum(album: string): Promise<Done> {
  const path = `${folder}/${safeName(album)}`
  return (await exists(path)) ? remove(path) : { ok: true }
}

/** Names may come from a scanned code: one name is one folder, whatever it holds. */
const safeName = (name: string) => name.replace(/[/\\\0]/g, '_').replace(/^\.{0,2}$/, '_')

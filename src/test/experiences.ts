import { folderOfExperience } from '../booth/experience/paths.ts'
import { write } from '../platform/files.ts'

/** Adds an experience that guests can start, or one with another text in its info file. */
export function addExperience(title: string, info?: string) {
  const template = { width: 600, height: 800, numberOfPhotos: 1, photos: [] }
  const session = { key: title.toLowerCase().replaceAll(' ', '_'), type: 'photo', template }
  return write(`${folderOfExperience(title)}/info.json`, info ?? JSON.stringify({ title, session }))
}

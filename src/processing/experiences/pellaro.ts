import { scenes } from '../../booth/experience/paths.ts'
import { posterizePhoto, replaceDarkLightColorInPhoto } from '../../core/media/photoFilters.ts'
import { lightDarkFaces } from './darkFaces.ts'
import { putIntoScene, type Task } from './experience.ts'

/** The dark and the light colour of each print. */
const inks = [
  ['#212969', '#6d913c'],
  ['#921740', '#d7921b'],
  ['#60448a', '#3580b1'],
  ['#191718', '#FFFFFF'],
] as const

/** Prints the guests in two colours, and each time in others. Further places get them in shades of grey. */
export async function pellaroExperience(photo: string, task: Task) {
  const { key, template } = task.experience
  const path = await putIntoScene(`${scenes(key)}/bg-1.png`, [{ path: photo }], 0, task)
  if (!path) return []
  await lightDarkFaces(path)
  const grey = await posterizePhoto(path, task)
  const prints = await Promise.all(
    inks.map(([dark, light], index) => replaceDarkLightColorInPhoto(grey, index, dark, light, task)),
  )
  return [...prints, ...template.photos.slice(prints.length).map(() => grey)]
}

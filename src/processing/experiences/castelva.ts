import { scenes } from '../../booth/experience/paths.ts'
import { beautifyPhoto } from '../../core/media/photoFilters.ts'
import { putIntoScene, type Task } from './experience.ts'

/** Puts the guests into the experience's studio, with smooth skin. */
export async function castelvaExperience(photo: string, task: Task) {
  const studio = `${scenes(task.experience.key)}/bg-1.png`
  const path = await putIntoScene(studio, [{ path: photo }], 0, task)
  return path && beautifyPhoto(path, 1, task)
}

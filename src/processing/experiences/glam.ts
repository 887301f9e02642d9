import { removeBgWithLightPreservation } from '../../ai/pictures.ts'
import { beautifyPhoto } from '../../core/media/photoFilters.ts'
import { type Task, workingSize } from './experience.ts'
import { listChosenScenes, listScenes } from './scenePictures.ts'

/** Puts the guests into the light of a scene, with smooth skin. */
export async function glamExperience(photo: string, task: Task) {
  const { key, prompt = '' } = task.experience
  const chosen = await listChosenScenes(task.experience)
  // Not every pack sorts them by choice.
  const scenes = chosen.length > 0 ? chosen : ((await listScenes(key)) ?? [])
  const lit = await removeBgWithLightPreservation(photo, scenes, workingSize, prompt, task.folder)
  const { image } = lit || { image: '' }
  return image && beautifyPhoto(image, 1, task)
}

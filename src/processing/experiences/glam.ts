import { removeBgWithLightPreservation } from '../../ai/pictures.ts'
import { waitForPicture } from '../../core/internet/aiService.ts'
import { beautifyPhoto } from '../../core/media/photoFilters.ts'
import { type Task, workingSize } from './experience.ts'
import { listChosenScenes, listScenes } from './scenePictures.ts'

/** Puts the guests into the light of a scene, with smooth skin. */
export async function glamExperience(photo: string, task: Task) {
  const { key, prompt = '' } = task.experience
  const chosen = await listChosenScenes(task.experience)
  // Not every pack sorts them by choice.
  const scenes = chosen.length > 0 ? chosen : ((await listScenes(key)) ?? [])
  const asked = removeBgWithLightPreservation(photo, scenes, workingSize, prompt, task.folder)
  const lit = await waitForPicture(asked, task.signal)
  return lit?.image ? beautifyPhoto(lit.image, 1, task) : ''
}

import { type ExperienceAIOptions, generateAIImage } from '../../ai/generateAIImage.ts'
import { AICategory } from '../../core/internet/aiService.ts'
import { pickOne } from '../../core/values/random.ts'
import { type Task, workingSize } from './experience.ts'
import { listChosenScenes } from './scenePictures.ts'

/** Gives the guests' faces to the people in a scene, which belongs to their choice where there is one. */
export async function faceSwapExperience(photo: string, task: Task) {
  const image = pickOne(await listChosenScenes(task.experience))
  return image ? swap(photo, { sceneCat: AICategory.FACESWAP, image }, task) : ''
}

/** Puts the guests into the world that the experience describes. */
export const worldSwapExperience = (photo: string, task: Task) =>
  swap(photo, { sceneCat: AICategory.WORLDSWAP, prompt: task.experience.prompt ?? '' }, task)

const swap = (path: string, experience: ExperienceAIOptions, { preferences, folder, signal }: Task) =>
  generateAIImage({ photo: { path }, slot: workingSize, preferences, folder, signal, experience })

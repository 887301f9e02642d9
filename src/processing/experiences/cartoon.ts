/*
 * Sends a photo to the AI service with the prompt of a style, waits for the picture and fetches it
 * into the job's folder.
 */
import { generateCartoon } from '../../ai/pictures.ts'
import { fetchPicture, waitForPicture } from '../../core/internet/aiService.ts'
import { type Task, workingSize } from './experience.ts'

const prompts = { marble: 'in marblesh', toon: '' }

/** Turns the guests into a cartoon, or into marble. */
export const cartoonExperience =
  (style: keyof typeof prompts) =>
  async (photo: string, { folder, signal }: Task) => {
    const { width, height } = workingSize
    // The height goes before the width here.
    const asked = generateCartoon(prompts[style], height, width, true, style, photo)
    const made = await waitForPicture(
      asked.then((result) => result.status === 200 && result),
      signal,
    )
    // A picture that is ready after an abort isn't fetched.
    return made?.image && !signal.aborted ? fetchPicture(made.image, folder, 'Cannot fetch the cartoon') : ''
  }

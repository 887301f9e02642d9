import { generateCartoon } from '../../ai/pictures.ts'
import { fetchPicture } from '../../core/internet/aiService.ts'
import { type Task, workingSize } from './experience.ts'

const prompts = { marble: 'in marblesh', toon: '' }

/** Turns the guests into a cartoon, or into marble. */
export const cartoonExperience =
  (style: keyof typeof prompts) =>
  async (photo: string, { folder, signal }: Task) => {
    const { width, height } = workingSize
    const { image } = await generateCartoon(prompts[style], height, width, true, style, photo)
    return image && !signal.aborted ? fetchPicture(image, folder, 'Cannot fetch the cartoon') : ''
  }

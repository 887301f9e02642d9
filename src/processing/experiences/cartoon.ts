import { generateCartoon } from '../../ai/pictures.ts'
import { fetchPicture } from '../../core/internet/aiService.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { type Task, workingSize } from './experience.ts'

const prompts = { marble: 'in marblesh', toon: '' }

/** Turns the guests into a cartoon, or into marble. */
export const cartoonExperience =
  (style: keyof typeof prompts) =>
  async (photo: string, { folder, signal }: Task) => {
    const { width, height } = workingSize
    const { image } = await generateCartoon(prompts[style], height, width, true, style, photo)
    if (!image || signal.aborted) return ''
    const fetched = await fetchPicture(image, folder)
    if (fetched.ok) return fetched.path
    debugLog(`Cannot fetch the cartoon: ${fetched.reason}`)
    return ''
  }

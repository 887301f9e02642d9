// What the booth decides of the backgrounds behind a session's photos.
import { getRandomNumber } from '../../../core/random.ts'
import { checkIfAssetsExist, getFiles } from '../../../processing/background/gallery.ts'
import { canReplaceBackground } from '../../../processing/start.ts'
import type { SessionChoices } from '../../choices.ts'

type Answer = Partial<SessionChoices> | undefined

/** Nobody chooses a background that the photo won't have. */
export const skipUnlessBuilt = (): Answer => (canReplaceBackground() ? undefined : {})

/** Without pictures there is no choice. */
export const findBackgrounds = async (): Promise<Answer> =>
  canReplaceBackground() && (await checkIfAssetsExist(true)) ? undefined : {}

export async function drawBackground(): Promise<Answer> {
  const files = canReplaceBackground() && (await checkIfAssetsExist(true)) ? await getFiles() : []
  return {
    backgrounds: files
      .slice(getRandomNumber(0, files.length))
      .slice(0, 1)
      .map(({ path }) => path),
  }
}

// What the booth decides of the backgrounds behind a session's photos.
import { pickOne } from '../../../core/values/random.ts'
import { exists } from '../../../platform/files.ts'
import { listBackgrounds } from '../../../processing/background/backgroundFiles.ts'
import { checkIfAssetsExist, getFiles } from '../../../processing/background/gallery.ts'
import { canReplaceBackground } from '../../../processing/start.ts'
import type { SessionChoices } from '../../choices.ts'

type Answer = Partial<SessionChoices> | undefined

/** Those that guests can choose from. The operator's own may have failed to arrive. */
export async function loadBackgroundFiles() {
  const files = await listBackgrounds()
  const areThere = await Promise.all(files.map(({ path }) => exists(path)))
  return files.filter((_, position) => areThere[position])
}

/** Nobody chooses without pictures, nor a background that the photo won't have. */
export const findBackgrounds = async (): Promise<Answer> =>
  canReplaceBackground() && (await loadBackgroundFiles()).length > 0 ? undefined : {}

export async function drawBackground(): Promise<Answer> {
  const file = canReplaceBackground() && (await checkIfAssetsExist(true)) && pickOne(await getFiles())
  return { backgrounds: file ? [file.path] : [] }
}

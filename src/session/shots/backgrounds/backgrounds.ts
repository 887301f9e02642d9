// What the booth decides of the backgrounds behind a session's photos.
import { readPreferences } from '../../../core/preferences.ts'
import { drawBackground, listPresent } from '../../../processing/background/backgroundFiles.ts'
import { canReplaceBackground } from '../../../processing/start.ts'
import type { SessionChoices } from '../../choices.ts'

/** Nobody chooses without pictures, nor a background that the photo won't have. */
export const findBackgrounds = async (): Promise<Partial<SessionChoices> | undefined> =>
  canReplaceBackground(readPreferences()) && (await listPresent()).length > 0 ? undefined : {}

export async function drawForAll(): Promise<Partial<SessionChoices>> {
  const path = canReplaceBackground(readPreferences()) && (await drawBackground())
  return { backgrounds: path ? [path] : [] }
}

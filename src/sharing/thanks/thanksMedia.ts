import { isTheme, thankyouImage } from '../../branding/themes/paths.ts'
import { drawFile } from '../../core/ownFiles.ts'
import type { OwnFiles } from '../../core/records.ts'
import { exists } from '../../platform/files.ts'
import { getLayoutVariant } from '../../ui/layout.ts'

/** What the thank-you screen shows: the operator's file, or the theme's; empty for the booth's own scene. */
export async function findThanksMedia(files: OwnFiles, theme: string | null) {
  const own = drawFile(files)
  if (own || !isTheme(theme)) return own ?? ''
  const path = thankyouImage(theme, getLayoutVariant().includes('landscape'))
  return (await exists(path)) ? path : ''
}

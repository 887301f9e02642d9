import { isTheme, thankyouImage } from '../branding/themes/paths.ts'
import { exists } from '../platform/files.ts'
import { getLayoutVariant } from '../ui/layout.ts'

/** What the thank-you screen shows: the operator's file, or the theme's; empty for the booth's own scene. */
export async function findThanksMedia(own: string | null, theme: string | null) {
  if (own || !isTheme(theme)) return own || ''
  const path = thankyouImage(theme, getLayoutVariant().includes('landscape'))
  return (await exists(path)) ? path : ''
}

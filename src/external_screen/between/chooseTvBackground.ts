import { brandingFile } from '../../branding/backgrounds/chooseBackground.ts'
import { getOwnFiles } from '../../core/media/ownFiles.ts'
import type { Preferences } from '../../core/preferences.ts'
import { assetPath } from '../../platform/files.ts'
import { isMirrored, readTelevision } from '../modes.ts'

export type TvBackground = {
  /** Of several, one is drawn. Without any, the ground is black. */
  files: readonly string[]
  /** What lies on it stands out. */
  look: 'sharp' | 'blurred' | 'stretched'
}

/** What comes with the booth. */
export const builtIn = (isUpright: boolean) => picture(`background_${isUpright ? 'vertical' : 'horizontal'}`)
const picture = (name: string) => assetPath(`externalScreen/${name}.svg`)

/** The film that comes with the booth is for the booth's own screen. */
export const hasAttractPicture = (now: Readonly<Preferences>) =>
  getOwnFiles(now.appBrandingAttractScreenImage).length > 0

/** What lies behind everything else on the television, while it calls guests, follows them, or neither. */
export function chooseTvBackground(now: Readonly<Preferences>, calls: boolean, isUpright: boolean): TvBackground {
  const branded = (setting: string | null) => getOwnFiles(setting).map((file) => brandingFile(now, file))
  if (calls) return { files: branded(now.appBrandingAttractScreenImage), look: 'sharp' }

  const { mode, background } = readTelevision(now)
  // Here it belongs to the guests' session, whose views draw it.
  const own = background && mode !== 'showSession' ? [background] : undefined
  if (isMirrored(now)) return { files: own ?? [picture('rays')], look: 'stretched' }
  if (own) return { files: own, look: 'sharp' }

  const event = branded(now.appBrandingAppBackgroundImage)
  const files = event.length > 0 ? event : [builtIn(isUpright)]
  return { files, look: mode === 'slideshow' || mode === 'showBoth' ? 'blurred' : 'sharp' }
}

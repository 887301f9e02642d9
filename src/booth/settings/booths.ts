// The two kinds of booth that an operator can switch on: never both at once.
import { type Preferences, updatePreferences } from '../../core/preferences.ts'
import type { TextKey } from '../../i18n/i18n.ts'
import { checkIfExperienceBoothFilesAssetsExist, downloadExperienceBoothFiles } from '../experience/pack.ts'
import { checkIfMirrorBoothAssetsExist, downloadMirrorBoothFiles } from '../mirror/packs.ts'

export type Booth = {
  field: 'mirrorBoothEnabled' | 'experienceBoothEnabled'
  title: TextKey
  /** Why the first time takes a moment. */
  setUpText: TextKey
  brandingText: TextKey
  /** Its rows that are settings of the event. */
  settings: readonly string[]
  /** The operator waits while the mirror box is activated, and can try again. */
  showsActivation?: boolean
  /** What begins anew whenever the operator chooses. */
  fresh?: Partial<Preferences>
  isInstalled: () => Promise<boolean>
  install: () => Promise<boolean>
  /** Runs each time that all of its files are found. */
  refresh?: () => void
}

export const mirrorBooth: Booth = {
  field: 'mirrorBoothEnabled',
  title: 'SETTINGS_MIRROR_BOOTH',
  setUpText: 'SETTINGS_MIRROR_BOOTH_SETUP_TEXT',
  brandingText: 'SETTINGS_MIRROR_BOOTH_INSTRUCTIONS_APPEAREANCE_BTN_DESCRIPTION',
  settings: ['mirror_booth_game_centre_enabled'],
  showsActivation: true,
  isInstalled: async () => (await checkIfMirrorBoothAssetsExist(false)) && checkIfMirrorBoothAssetsExist(true),
  async install() {
    const hasThemes = await downloadMirrorBoothFiles(false)
    return (await downloadMirrorBoothFiles(true)) && hasThemes
  },
}

/** Guests' home builds its tiles anew when there are none. */
export const noTiles = { experienceBoothItems: [] }

/** Its sessions show the mirror booth's animations, too. */
export const experienceBooth: Booth = {
  field: 'experienceBoothEnabled',
  title: 'SETTINGS_EXPERIENCE_BOOTH',
  setUpText: 'SETTINGS_EXPERIENCE_BOOTH_SETUP_TEXT',
  brandingText: 'SETTINGS_EXPERIENCE_BOOTH_BRANDING_TEXT',
  settings: ['experience_booth_experiences_only', 'experience_session_show_outline'],
  fresh: noTiles,
  isInstalled: async () => (await mirrorBooth.isInstalled()) && checkIfExperienceBoothFilesAssetsExist(),
  install: async () =>
    (await mirrorBooth.install()) &&
    (await downloadExperienceBoothFiles()) &&
    // An archive can be whole and hold no experience.
    checkIfExperienceBoothFilesAssetsExist(),
  refresh() {
    updatePreferences({ ...noTiles, appTheme: 'dark' })
    downloadExperienceBoothFiles()
  },
}

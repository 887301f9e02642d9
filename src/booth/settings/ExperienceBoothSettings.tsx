/*
 * Fills the shared booth page with what the experience booth has alone: a row that opens the
 * choice of experiences, the sheet for it, and the edit behind the switch for showing experiences
 * only.
 */
import { updatePreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { t, useTranslation } from '../../i18n/i18n.ts'
import { type Edits, set } from '../../settings/page/editors.ts'
import type { PageProps } from '../../settings/registry.ts'
import { BoothSettings } from './BoothSettings.tsx'
import { experienceBooth, noTiles } from './booths.ts'
import { useExperienceChoice } from './useExperienceChoice.tsx'

/** Which experiences and games guests find, besides what both booths have. */
export function ExperienceBoothSettings(props: PageProps) {
  useTranslation()
  const { choose, sheet } = useExperienceChoice()
  const edits: Edits = {
    // Takes the row with its present value and returns the action that flips it. The stored tiles
    // were made under the old setting, so the same action empties them.
    experience_booth_experiences_only: (row, value) => () => {
      dataUploader(set(row, !value))
      updatePreferences(noTiles)
    },
    experience_booth_manage: () => choose,
  }
  // The key ties the row to its edit above, so the two must change together.
  const manage = {
    key: 'experience_booth_manage',
    option: 'modal',
    title: t('SETTINGS_EXPERIENCE_BOOTH_CHOOSE_EXPERIENCES'),
    description: t('SETTINGS_EXPERIENCE_BOOTH_CHOOSE_EXPERIENCES_DESCRIPTION'),
  }
  return (
    <BoothSettings {...props} booth={experienceBooth} more={[manage]} edits={edits}>
      {sheet}
    </BoothSettings>
  )
}

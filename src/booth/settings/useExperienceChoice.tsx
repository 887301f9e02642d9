/*
 * Lets the operator mark the experiences that guests can see. `choose` reads the experiences and
 * the stored choice afresh each time before it opens the sheet, so nothing remains of a choice
 * that was not confirmed. `save` stores the confirmed list and empties the tiles made from the old
 * one.
 */
import { useState } from 'react'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { showBanner } from '../../shell/banner.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { SheetOption } from '../../ui/sheet/types.ts'
import { getExperiences } from '../experience/pack.ts'
import { noTiles } from './booths.ts'

type Experience = { value: string; label: string }

/** Which experiences guests can choose from. The page draws the sheet that `choose` opens. */
export function useExperienceChoice() {
  const { t } = useTranslation()
  const [experiences, setExperiences] = useState<readonly Experience[]>([])
  const [chosen, setChosen] = useState<readonly Experience[]>([])
  const [isOpen, setOpen] = useState(false)

  async function choose() {
    const found = (await getExperiences())
      .map(({ key, name }) => ({ value: key, label: name }))
      .sort((one, other) => one.label.localeCompare(other.label))
    // Without a choice guests have them all.
    const { experienceBoothItemsVisible: visible } = readPreferences()
    // Set after the wait and before the sheet opens, so it never opens with the options of an
    // earlier time.
    setExperiences(found)
    // Compared by `value`, because the stored items are other objects. With a, b and c found and b
    // and x stored, b alone is marked: x is dropped, as it is no longer among the experiences.
    setChosen(visible.length ? found.filter(({ value }) => visible.some((item) => item.value === value)) : found)
    setOpen(true)
  }

  function save(next: readonly SheetOption[]) {
    // An empty choice must not be stored, since `choose` would read it as all of them.
    if (!next.length) return showBanner('SETTINGS_EXPERIENCE_BOOTH_CHOOSE_EXPERIENCES_MINIMUM', 'error', 3000)
    // `choose` compares with `===` against string keys, so the value is stored as a string.
    const values = next.map(({ value, label }) => ({ value: String(value), label }))
    // One update for both, so the new choice is never stored beside the old tiles.
    updatePreferences({ experienceBoothItemsVisible: values, ...noTiles })
  }

  const sheet = (
    <SettingsBottomSheet
      multiSelect
      title={t('SETTINGS_EXPERIENCE_BOOTH_CHOOSE_EXPERIENCES')}
      subtitle={t('SETTINGS_EXPERIENCE_BOOTH_CHOOSE_EXPERIENCES_DESCRIPTION')}
      options={experiences}
      value={chosen}
      show={isOpen}
      onClose={() => setOpen(false)}
      onConfirm={save}
    />
  )
  return { choose, sheet }
}

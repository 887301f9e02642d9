/*
 * Lets an operator replace the timeline's effects with a preset and save the current ones as a new
 * preset. A single state says which sheet is open, so two can't show together. Loading reads the
 * preset files first and opens either the list or, when there are none, the offer to download
 * them; a download ends in the same reading.
 */
import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { showBanner } from '../../../shell/banner.ts'
import { CapsuleButton } from '../../../ui/page/CapsuleButton.tsx'
import { DownloadSheets } from '../../../ui/sheet/DownloadSheets.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { chosenValue } from '../../../ui/sheet/selection.ts'
import type { FilmType, Filters } from '../editor/filters.ts'
import { loadPreset } from '../lists.ts'
import { copyPresets, type PresetListItem, readPresets, savePreset, unzipPresets } from './files.ts'

type Props = {
  sessionType: FilmType
  filters: Pick<Filters, 'currentEffects' | 'musicFilters'>
}

/** Fills the timeline with an effect list that was kept, and keeps the one that stands there. */
export function PresetComponent({ sessionType, filters: { currentEffects, musicFilters } }: Props) {
  const { t } = useTranslation()
  // Undefined means that no sheet is open. The question and the loading are two steps of the same
  // download sheet.
  const [sheet, setSheet] = useState<'presets' | 'question' | 'loading' | 'save'>()
  const [presets, setPresets] = useState<readonly PresetListItem[]>([])
  const [name, setName] = useState('Custom preset')
  const closeSheet = () => setSheet(undefined)

  async function listPresets() {
    const found = await readPresets(sessionType)
    setPresets(found)
    // After a download that brought nothing, this leads back to the question, so the operator can
    // try again.
    setSheet(found.length ? 'presets' : 'question')
  }

  async function downloadPresets() {
    setSheet('loading')
    const isCopied = await copyPresets()
    // Runs after a failed copy too, and the list is read in either case, so presets that are
    // already in the folder still appear behind the banner.
    await unzipPresets()
    if (!isCopied) showBanner('SETTING_VIDEO_ERROR_UNDEFINED')
    await listPresets()
  }

  async function save(typed: string) {
    setName(typed)
    // Effects and music go into one list, effects first. The button is disabled without a current
    // effect, so music alone can't be saved.
    const isSaved = await savePreset(sessionType, typed, [...currentEffects, ...musicFilters])
    if (!isSaved) showBanner('SETTING_VIDEO_ERROR_UNDEFINED')
  }

  return (
    <>
      <CapsuleButton icon="folder" text={t('VIDEO_EFFECTS_LOAD_PRESET')} onPress={listPresets} />
      <CapsuleButton
        icon="preset"
        text={t('VIDEO_EFFECTS_SAVE_PRESET')}
        disabled={!currentEffects.length}
        onPress={() => setSheet('save')}
      />
      <SettingsBottomSheet
        title={t('VIDEO_EFFECTS_LOAD_PRESET')}
        subtitle={t('VIDEO_EFFECTS_CHOOSE_PRESET')}
        options={presets.map(({ name, fileName }) => ({ label: name, value: fileName }))}
        resetValue
        show={sheet === 'presets'}
        onClose={closeSheet}
        onConfirm={(choice) => {
          // Presets may share a name, so the file name identifies the choice. Without a match the
          // timeline stays as it is.
          const preset = presets.find(({ fileName }) => fileName === chosenValue(choice))
          if (preset) loadPreset(sessionType, preset.contents)
        }}
      />
      <DownloadSheets
        step={sheet === 'question' || sheet === 'loading' ? sheet : undefined}
        title={t('VIDEO_EFFECTS_DOWNLOAD_PRESETS_TITLE')}
        value={t('VIDEO_EFFECTS_DOWNLOAD_PRESETS_TEXT')}
        onDownload={downloadPresets}
        onClose={closeSheet}
      />
      <SettingsBottomSheet
        inputField
        title={t('VIDEO_EFFECTS_SAVE_AS_PRESET_TITLE')}
        subtitle={t('VIDEO_EFFECTS_SAVE_AS_PRESET_TEXT')}
        buttonText={t('VIDEO_EFFECTS_SAVE_PRESET')}
        value={name}
        valueRegExRequirements={/\S/}
        show={sheet === 'save'}
        onClose={closeSheet}
        onConfirm={save}
      />
    </>
  )
}

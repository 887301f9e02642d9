/*
 * Two sheets that decide where a session's backgrounds come from. Both read the stored gallery
 * settings, and on confirmation have `choices.ts` turn the ticks into changes for `dataUploader`.
 * The first offers a single choice and keeps no state. The second holds unconfirmed ticks of its
 * own, because ticking one option can change others, and it can lead on to the page where a strip
 * is defined.
 */
import { useState } from 'react'
import { readPreferences, useFromPreferences } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsBottomSheet, type SheetOption } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { chosenValue } from '../../../ui/sheet/selection.ts'
import {
  type BackgroundOption,
  backgroundOptions,
  isExclusive,
  loadBackgroundOptions,
  type RandomChoice,
  saveBackgroundOptions,
  saveRandom,
  updateBackgroundOptions,
} from './choices.ts'

type Props = { show: boolean; onClose: () => void }

/**
 * Called without an argument it reads the preferences of that moment; the hooks pass in theirs.
 */
const readGallery = (preferences = readPreferences()) => preferences.selectedPhotoFilters.backgroundGallery

/** Whether the booth draws the backgrounds. */
export function RandomSheet(props: Props) {
  const { t } = useTranslation()
  // `random` goes before `randomFixed` if both are set. With neither, no option is marked, not
  // even "none".
  const { random, randomFixed } = useFromPreferences(readGallery)
  return (
    <SettingsBottomSheet
      {...props}
      title={t('BACKGROUND_GALLERY_RANDOM_SHEET_TITLE')}
      subtitle={t('BACKGROUND_GALLERY_RANDOM_SHEET_TEXT')}
      buttonText={t('BTN_DONE')}
      options={[
        { label: t('BACKGROUND_GALLERY_RANDOM'), value: 'random' },
        { label: t('BACKGROUND_GALLERY_RANDOM_FIXED'), value: 'randomFixed' },
        { label: t('BACKGROUND_GALLERY_RANDOM_DISABLE'), value: 'none' },
      ]}
      value={random ? 'random' : randomFixed ? 'randomFixed' : undefined}
      onConfirm={(choice) => {
        // Confirming without a choice saves nothing.
        const chosen = chosenValue(choice)
        if (chosen) dataUploader(saveRandom(chosen as RandomChoice))
      }}
    />
  )
}

/**
 * The cast holds because `describe` fills each `value` with a key of `backgroundOptions`.
 */
const toOptions = (options: readonly SheetOption[] = []) => options.map(({ value }) => value as BackgroundOption)

/** How sessions come to their backgrounds. Those of a strip are chosen on the page. */
export function OptionsSheet({ show, onClose, onDefineStrip }: Props & { onDefineStrip: () => void }) {
  const { t } = useTranslation()
  const stored = useFromPreferences((preferences) => loadBackgroundOptions(readGallery(preferences)))
  // Undefined until the first change of a tick, and `stored` is shown until then. An empty list is
  // different: it means that all ticks were taken away, and `??` keeps it.
  const [ticked, setTicked] = useState<readonly BackgroundOption[]>()

  // The strip has a menu of its own and may be switched off. For the others, `conditional` has the
  // sheet report exclusive options, so that `updateBackgroundOptions` can work out the ticks that
  // go together.
  const describe = (option: BackgroundOption): SheetOption => ({
    label: t(backgroundOptions[option].text),
    value: option,
    ...(option === 'stripBackgrounds'
      ? { extraMenu: true, toggleOffAllowed: true }
      : { conditional: isExclusive(option) }),
  })

  // Drops the ticks, so that the sheet opens with what is stored the next time.
  function close() {
    setTicked(undefined)
    onClose()
  }

  // Leaves without saving: ticks that were not confirmed are lost.
  function defineStrip() {
    close()
    onDefineStrip()
  }

  function save(chosen: readonly BackgroundOption[]) {
    // Read before the upload, so that the check below sees the strip as it was when the operator
    // confirmed.
    const gallery = readGallery()
    dataUploader(saveBackgroundOptions(chosen, gallery))
    // There are none to keep yet.
    if (chosen.includes('stripBackgrounds') && gallery.stripBackgrounds.length === 0) onDefineStrip()
  }

  return (
    <SettingsBottomSheet
      multiSelect
      show={show}
      onClose={close}
      title={t('PHOTO_BACKGROUND_OPTIONS')}
      subtitle={t('PHOTO_EFFECT_SUBTITLE')}
      buttonText={t('BTN_DONE')}
      options={(Object.keys(backgroundOptions) as BackgroundOption[]).map(describe)}
      value={(ticked ?? stored).map(describe)}
      onConditional={(option, chosen) =>
        setTicked(updateBackgroundOptions(option.value as BackgroundOption, toOptions(chosen)))
      }
      onExtraMenuPress={defineStrip}
      onConfirm={(chosen) => save(toOptions(chosen))}
    />
  )
}

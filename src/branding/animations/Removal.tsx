/*
 * Asks for confirmation in a sheet, then removes one file or all files of a setting behind a
 * loader. The parent owns the request: setting `removed` opens the sheet, and onClose has to clear
 * it again. An answer of false from the removal ends in an error banner.
 */
import { useState } from 'react'
import type { UploadedFileEntry } from '../../event/files/fileLists.ts'
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import { showBanner } from '../../shell/banner.ts'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { removeAllAnimations, removeAnimation } from './changeAnimations.ts'

/** One file of a setting, or all of them. */
export type Removed = { id: UploadedFileEntry['id'] } | 'all'

type Props = {
  /** The setting's key. */
  setting: string
  /** What the operator wants to be rid of. */
  removed: Removed | undefined
  onClose: () => void
}

type Texts = Record<'title' | 'value' | 'button', TextKey>

const aboutOne: Texts = {
  title: 'SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_BUTTON_DELETE',
  value: 'SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_BUTTON_DELETE_DESCRIPTION',
  button: 'SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_BUTTON_DELETE',
}
const aboutAll: Texts = {
  title: 'SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_RESET_TO_DEFAULT',
  value: 'SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_RESET_TO_DEFAULT_DESCRIPTION',
  button: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_BUTTON',
}

/** Asks before files go, and shows that they are going. */
export function Removal({ setting, removed, onClose }: Props) {
  const { t } = useTranslation()
  const [isBusy, setBusy] = useState(false)
  const texts = removed === 'all' ? aboutAll : aboutOne

  async function remove() {
    // Closes the sheet before the loader shows. The parent clears its state here, but `removed`
    // keeps the value of this render, so the steps below still know what to remove.
    onClose()
    if (!removed) return
    setBusy(true)
    try {
      // A file that is already gone counts as done, so it brings no banner.
      const isDone = await (removed === 'all' ? removeAllAnimations(setting) : removeAnimation(setting, removed.id))
      if (!isDone) showBanner('ERROR_GENERIC')
    } finally {
      // Also runs when the removal throws; otherwise the loader would stay over the page.
      setBusy(false)
    }
  }

  return (
    <>
      <SettingsBottomSheet
        infoWindow
        show={!!removed}
        title={t(texts.title)}
        value={t(texts.value)}
        infoButtons={[{ title: t(texts.button), alertStyle: true, onPress: remove }]}
        onClose={onClose}
      />
      <LoaderSheet title={t('DELETING_FILE')} show={isBusy} />
    </>
  )
}

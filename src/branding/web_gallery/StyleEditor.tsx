import { useState } from 'react'
import { ofDevice, sleep } from '../../core/clock.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/browser/keyboard.ts'
import { set } from '../../settings/page/editors.ts'
import { getValue, type SettingsItem } from '../../settings/page/sections.ts'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { checkStyles } from './checkStyles.ts'

type Props = {
  /** The pressed row. Without one the sheet is closed. */
  row?: SettingsItem
  onClose: () => void
}

/** Nobody can close the sheet that waits for the check. */
const LONGEST_CHECK = 20_000

/** Where operators write style rules of their own. Only what browsers understand is stored. */
export function StyleEditor({ row, onClose }: Props) {
  const { t } = useTranslation()
  const [checking, setChecking] = useState(false)
  const [error, setError] = useState('')

  function close() {
    setError('')
    onClose()
  }

  async function save(text: string) {
    // A second save during a check would start another one beside it.
    if (!row || checking) return
    hideKeyboard()
    if (text) {
      setChecking(true)
      const fault = await findFault(text)
      setChecking(false)
      if (fault !== undefined) return setError(fault)
    }
    // Closing first is possible because this call still holds the row, even when onClose empties
    // it in the owner.
    close()
    dataUploader(set(row, text))
  }

  async function findFault(text: string) {
    const limit = sleep(ofDevice(LONGEST_CHECK))
    // A check that takes too long or throws leaves no answer, which ends in the general error
    // instead of a loader that stays for good.
    const answer = await Promise.race([checkStyles(text), limit]).catch(() => undefined)
    if (!answer) return t('ERROR_GENERIC')
    if (answer.valid) return undefined
    return answer.errors.map(({ line }) => `${t('WEB_GALLERY_ERROR_IN_LINE')} ${line}`).join(', ')
  }

  return (
    <>
      <SettingsBottomSheet
        inputField
        textArea
        allowEmpty
        title={row?.title}
        subtitle={row?.description}
        buttonText={t('BTN_SAVE')}
        value={row && String(getValue(row) ?? '')}
        showError={error}
        onSpecialAction={save}
        show={!!row}
        onClose={close}
      />
      <LoaderSheet title={t('WEB_GALLERY_CSS_VALIDATING')} show={checking} />
    </>
  )
}

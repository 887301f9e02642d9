import { useState } from 'react'
import { readPreferences, useFromPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { push } from '../../shell/navigation.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { Sheet } from '../../ui/sheet/types.ts'
import { FileEditor } from '../files/FileEditor.tsx'
import type { RowContext } from '../rules/context.ts'
import { getDisabled } from '../rules/rowRules.ts'
import { type Answer, type Edits, type Outcome, usual } from './editors.ts'
import type { RowPress } from './PageSections.tsx'

type Opened<Kind extends string> = Extract<Answer, Record<Kind, unknown>>

/** Does what a tap leads to: on a row, or on anything else whose answer the page gives to `follow`. It draws the sheets. */
export function useEditors(edits: Edits = {}, pageTitle?: string, context: RowContext = {}) {
  const { t } = useTranslation()
  const [editor, setEditor] = useState<Opened<'sheet'>>()
  const [file, setFile] = useState<Opened<'file'>>()
  const [shown, setShown] = useState<'editor' | 'file'>()
  const hide = () => setShown(undefined)
  const [storing, setStoring] = useState(false)
  const [pressed, setPressed] = useState('')
  // Another booth, or the backend, may have closed the setting while its sheet was open.
  const isClosed = useFromPreferences((preferences) => getDisabled(pressed, context, preferences))
  if (shown && isClosed) hide()

  const press: RowPress = (row, value) => {
    const { key = '', option = '' } = row
    const answer = (edits[key] ?? edits[option] ?? usual[option])?.(row, value, readPreferences())
    if (answer) follow(answer, key)
  }

  function follow(answer: Answer, key = '') {
    setPressed(key)
    if ('sheet' in answer) {
      setEditor(answer)
      setShown('editor')
    } else if ('file' in answer) {
      setFile(answer)
      setShown('file')
    } else carryOut(answer)
  }

  function carryOut(outcome: Outcome) {
    if (typeof outcome === 'function') outcome()
    else if ('page' in outcome) {
      const { page: activePage, title, section = pageTitle } = outcome
      push('SettingsPage', { activePage, pageTitle: title, pageSection: section, enableBack: true })
    } else dataUploader(outcome)
  }

  function confirm(result: never) {
    hide()
    // This may open the next sheet.
    if (editor) carryOut(editor.save(result))
  }

  const infoButtons = editor?.sheet.infoWindow && [{ title: t('BTN_OK'), onPress: hide }]
  const sheets = (
    <>
      {editor && (
        // `save` takes what a sheet of this mode gives: both came together.
        <SettingsBottomSheet
          {...({ infoButtons, ...editor.sheet, onConfirm: confirm } as Sheet)}
          show={shown === 'editor'}
          onClose={hide}
        />
      )}
      {file && <FileEditor setting={file.file} show={shown === 'file'} onClose={hide} onBusy={setStoring} />}
    </>
  )
  return { press, follow, sheets, isEditing: !!shown || storing }
}

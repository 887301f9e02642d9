import { useState } from 'react'
import { readPreferences, useFromPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { push } from '../../shell/navigation.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { Sheet } from '../../ui/sheet/types.ts'
import { FileEditor } from '../files/FileEditor.tsx'
import type { RowContext } from '../rules/context.ts'
import { getDisabled } from '../rules/rowRules.ts'
import { type Action, type Answer, type Changes, type Edits, usual } from './editors.ts'
import type { RowPress } from './PageSections.tsx'

type Opened<Kind extends string> = Extract<Answer, Record<Kind, unknown>>

const carryOut = (answer: Changes | Action) => (typeof answer === 'function' ? answer() : dataUploader(answer))

/** Does what a tap on a row leads to. The page draws the sheets. */
export function useEditors(edits: Edits, pageTitle?: string, context: RowContext = {}) {
  const [editor, setEditor] = useState<Opened<'sheet'>>()
  const [file, setFile] = useState<Opened<'file'>>()
  const [shown, setShown] = useState<'editor' | 'file'>()
  const hide = () => setShown(undefined)
  const [pressed, setPressed] = useState('')
  // Another booth, or the backend, may have closed the setting while its sheet was open.
  const isClosed = useFromPreferences((preferences) => getDisabled(pressed, context, preferences))
  if (shown && isClosed) hide()

  const press: RowPress = (row, value) => {
    const { key = '', option = '' } = row
    setPressed(key)
    const answer = (edits[key] ?? edits[option] ?? usual[option])?.(row, value, readPreferences())
    if (!answer) return
    if ('sheet' in answer) {
      setEditor(answer)
      setShown('editor')
    } else if ('file' in answer) {
      setFile(answer)
      setShown('file')
    } else if ('page' in answer) {
      const { page: activePage, title } = answer
      push('SettingsPage', { activePage, pageTitle: title, pageSection: pageTitle, enableBack: true })
    } else carryOut(answer)
  }

  function confirm(result: never) {
    if (editor) carryOut(editor.save(result))
    hide()
  }

  const sheets = (
    <>
      {editor && (
        // `save` takes what a sheet of this mode gives: both came together.
        <SettingsBottomSheet
          {...({ ...editor.sheet, onConfirm: confirm } as Sheet)}
          show={shown === 'editor'}
          onClose={hide}
        />
      )}
      {file && <FileEditor setting={file.file} show={shown === 'file'} onClose={hide} />}
    </>
  )
  return { press, sheets }
}

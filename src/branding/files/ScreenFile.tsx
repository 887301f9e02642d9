/*
 * Joins the picker of a branding page with the sheets that change its file. The table supplies the
 * setting's key, texts and look, and the preferences supply the path of the current file. A press
 * in the picker only sets which sheet is open; the editor and the removal question do the rest,
 * and the new path comes back through the preferences.
 */
import { useEffect, useState } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { FileEditor } from '../../settings/files/FileEditor.tsx'
import { fileSettingOf } from '../../settings/files/fileSetting.ts'
import { RemovalQuestion } from '../../settings/files/RemovalQuestion.tsx'
import { startingFiles } from '../../settings/files/storedFiles.ts'
import type { PageProps } from '../../settings/registry.ts'
import { BrandingPage } from '../preview/BrandingPage.tsx'
import { BackgroundPicker } from './BackgroundPicker.tsx'
import type { ScreenFileTable } from './screenFiles.ts'

type Props = PageProps & { table: ScreenFileTable }

/** Gives a screen of the guests a file of the operator's, and takes it away again. */
export function ScreenFile({ table, pageTitle, pageSubtitle }: Props) {
  const { t } = useTranslation()
  const { key, title, sheet: texts = {}, gallery, example, ...look } = table
  // Translated texts are spread over the setting, so only the given parts are replaced. For
  // 'in_between_screen' that is the advice, while title and subtitle stay.
  const words = Object.entries(texts).map(([part, text]) => [part, t(text)])
  const setting = { ...fileSettingOf({ key }), ...Object.fromEntries(words) }
  // An empty string means no file. Being plain text, it is compared by value in the effect below.
  const stored = useFromPreferences((preferences) => startingFiles(setting, preferences)[0]?.uri ?? '')
  // One state for all sheets, so two can't be open at once.
  const [sheet, setSheet] = useState<'files' | 'gallery' | 'removal'>()
  const close = () => setSheet(undefined)

  // Closes whatever sheet is open when a new path arrives. A removal leaves the path empty and
  // does nothing here, so the question closes through `onClose`.
  useEffect(() => {
    // Another booth, or the backend, may have set it meanwhile.
    if (stored) setSheet(undefined)
  }, [stored])

  // Types may be missing, a single one or a list; flattening makes a list of each, and an empty
  // one when missing.
  const all = [setting.types ?? []].flat()
  // The table's own list wins for the gallery. Otherwise it gets all types except those with
  // 'json' in their name.
  const types = sheet === 'gallery' ? (gallery ?? all.filter((type) => !type.includes('json'))) : all
  return (
    <BrandingPage
      title={pageTitle}
      subtitle={pageSubtitle}
      example={example}
      panel={
        <BackgroundPicker
          {...look}
          title={t(title)}
          usedFile={stored}
          resetToDefault={() => setSheet('removal')}
          showUploader={(fromGallery) => setSheet(fromGallery ? 'gallery' : 'files')}
        />
      }
    >
      <FileEditor setting={{ ...setting, types }} show={sheet === 'files' || sheet === 'gallery'} onClose={close} />
      <RemovalQuestion setting={setting} show={sheet === 'removal'} onClose={close} />
    </BrandingPage>
  )
}

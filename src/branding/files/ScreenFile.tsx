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
  const { key, title, example, ...look } = table
  const setting = fileSettingOf({ key })
  const stored = useFromPreferences((preferences) => startingFiles(setting, preferences)[0]?.uri ?? '')
  const [sheet, setSheet] = useState<'files' | 'gallery' | 'removal'>()
  const close = () => setSheet(undefined)

  useEffect(() => {
    // Another booth, or the backend, may have set it meanwhile.
    if (stored) setSheet(undefined)
  }, [stored])

  const types = [setting.types ?? []].flat()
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
      <FileEditor
        setting={{ ...setting, types: sheet === 'gallery' ? types.filter((type) => !type.includes('json')) : types }}
        show={sheet === 'files' || sheet === 'gallery'}
        onClose={close}
      />
      <RemovalQuestion setting={setting} show={sheet === 'removal'} onClose={close} />
    </BrandingPage>
  )
}

import { useState } from 'react'
import { date } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { externalCache, link, remove } from '../../platform/files.ts'
import { isConnected } from '../../platform/internet/network.ts'
import { useUpload } from '../../settings/files/useUpload.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { useBanner } from '../../shell/banner.ts'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import { SettingsRowSelector } from '../../ui/rows/SettingsRowSelector.tsx'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { SettingsBottomSheet, type SheetFile } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { addPictures } from '../addPictures.ts'
import { MakerPage } from '../maker/MakerPage.tsx'
import { PromptField } from '../maker/PromptField.tsx'
import { Picture } from '../Picture.tsx'
import { Example } from '../uploads.tsx'
import css from './PhotoAICustomComposition.module.css'

/** Makes a style from up to four pictures, and words that tell how guests join them. */
export function PhotoAICustomComposition(props: PageProps) {
  const { t } = useTranslation()
  const { notice, follow } = useUpload('UPLOADING')
  const { visible: hasBanner } = useBanner()
  const [pictures, setPictures] = useState<readonly SheetFile[]>([])
  const [prompt, setPrompt] = useState('')
  const [sheet, setSheet] = useState<'pictures' | 'name' | 'offline' | undefined>(isConnected() ? undefined : 'offline')
  const close = () => setSheet(undefined)

  async function add(name: string) {
    const upload = addComposition(pictures, { name, prompt })
    if (!(await follow(upload, 'SETTING_CLOUD_UPLOAD_SUCCESS', 'ERROR_GENERIC'))) return
    for (const { uri } of pictures) if (uri) remove(uri)
    setPictures([])
    setPrompt('')
  }

  return (
    <MakerPage
      {...props}
      footer={
        !hasBanner && (
          <SettingsFooter
            topButtonText={t('SETTINGS_AI_ADD_COMP')}
            topButtonPress={() => setSheet('name')}
            topButtonDisabled={!pictures.length || !prompt}
            topbuttonAltStyle
          />
        )
      }
      sheets={
        <>
          <SettingsBottomSheet
            uploader
            title={t('BTN_UPLOAD')}
            subtitle={t('SETTINGS_AI_SELECT_UPTO_4_FILES')}
            infoComponent={<Example picture="composition.png" />}
            value={pictures}
            uploadAmount={4}
            minUploadAmount={1}
            uploaderType="photo"
            show={sheet === 'pictures'}
            onConfirm={(chosen) => setPictures(chosen.filter((file) => !!file))}
            onClose={close}
          />
          <SettingsBottomSheet
            inputField
            value=""
            title={t('SETTINGS_AI_NAME_COMP')}
            buttonText={t('BTN_DONE')}
            show={sheet === 'name'}
            onConfirm={add}
            onClose={close}
          />
          <ErrorSheet text={t('ALERT_NO_INTERNET_ALT')} show={sheet === 'offline'} onClose={close} />
          {notice}
        </>
      }
    >
      <div className={css.upload}>
        <SettingsRowSelector
          title={t('SETTINGS_AI_COMP_UPLOAD_TITLE')}
          description={t('SETTINGS_AI_COMP_UPLOAD_TEXT')}
          value=""
          onPress={() => setSheet('pictures')}
        />
        {pictures.length > 0 && (
          <div className={css.pictures}>
            {pictures.map(({ uri = '' }) => (
              <Picture key={uri} address={uri} longest={40} />
            ))}
          </div>
        )}
      </div>
      <PromptField
        title={t('SETTINGS_AI_DESC_TITLE')}
        help={t('SETTINGS_AI_DESCRIPTION')}
        value={prompt}
        onChange={setPrompt}
      />
    </MakerPage>
  )
}

type Composition = { name: string; prompt: string }

async function addComposition(pictures: readonly SheetFile[], { name, prompt }: Composition) {
  const time = date().getTime()
  const files = pictures.map(({ name = '' }, position) => ({
    key: 'customize_filters_custom_composition_files',
    file: {
      uri: `${externalCache}/picked/${crypto.randomUUID()}`,
      name: `comp_${time + position}.${name.split('.').at(-1)}`,
    },
  }))
  // An upload removes what was picked, also when it fails. It gets copies, so that all stays for another attempt.
  await Promise.all(files.map(({ file }, position) => link(pictures[position]?.uri ?? '', file.uri)))
  return addPictures(files, {
    list: 'customize_filters_custom_composition_relation',
    describe: (ids) => ({ id: `${readPreferences().eventID}_${time}`, files: ids, name, prompt }),
  }).finally(() => {
    for (const { file } of files) remove(file.uri)
  })
}

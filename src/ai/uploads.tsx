// What operators add to an AI event from files of their own.
import type { ReactNode } from 'react'
import { t } from '../i18n/i18n.ts'
import { assetPath, fileAddress } from '../platform/files.ts'
import { saveFiles } from '../settings/files/changeFiles.ts'
import type { FileSetting } from '../settings/files/fileSetting.ts'
import type { UploadSlot } from '../ui/sheet/types.ts'
import { addPictures } from './addPictures.ts'
import css from './uploads.module.css'

export type UploadKind = 'scene' | 'clothes' | 'background'

type Upload = {
  setting: FileSetting
  save: (chosen: readonly UploadSlot[]) => ReturnType<typeof saveFiles>
  /** An example of what to choose. */
  example?: ReactNode
}

const joined = { types: 'photo', options: { isPhotoAICustom: true, onlyPictures: true } } as const

/** What the sheet for it says and does. */
export function describeUpload(kind: UploadKind): Upload {
  switch (kind) {
    case 'scene':
      return alone({
        ...joined,
        key: 'pe_ai_upload_files',
        title: t('SETTINGS_AI_CUSTOM_UPLOAD'),
        subtitle: t('SETTINGS_AI_CUSTOM_UPLOAD_DESCRIPTION'),
        success: 'SETTINGS_AI_CUSTOM_UPLOADED',
      })
    case 'clothes':
      return {
        ...alone({
          ...joined,
          key: 'customize_filters_clothes',
          title: t('SETTINGS_AI_IMPORT_CLOTHES'),
          subtitle: t('SETTINGS_AI_CLOTHES_FILEREQ'),
        }),
        example: <Example picture="clothes.png" />,
      }
    case 'background':
      return { setting: background(), save: addBackground, example: <Example picture="background_mask.png" /> }
  }
}

const alone = (setting: FileSetting): Upload => ({ setting, save: (chosen) => saveFiles(setting, chosen) })

const background = (): FileSetting => ({
  ...joined,
  title: t('SETTINGS_AI_IMPORT_BACKGROUND_TITLE'),
  subtitle: t('SETTINGS_AI_BACKGROUND_FILEREQ'),
  places: [
    { key: 'customize_filters_background', title: t('SETTINGS_AI_IMPORT_BACKGROUND') },
    { key: 'customize_filters_background_mask', title: t('SETTINGS_AI_IMPORT_MASK') },
  ],
})

/** Guests stand where the mask is light: the two arrive together or not at all. */
const addBackground = ([background, mask]: readonly UploadSlot[]) =>
  addPictures(
    [
      { key: 'customize_filters_background', file: background ?? {} },
      { key: 'customize_filters_background_mask', file: mask ?? {} },
    ],
    {
      list: 'customize_filters_background_relation',
      describe: ([background, mask]) => ({ background, mask }),
    },
  )

export const Example = ({ picture }: { picture: string }) => (
  <img className={css.example} src={fileAddress(assetPath(`img/ai_preview/${picture}`))} alt="" />
)

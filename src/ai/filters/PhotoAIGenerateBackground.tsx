import { uploadAssets } from '../../event/uploads/fileSettings.ts'
import { placeFiles } from '../../event/uploads/placeFiles.ts'
import { t } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { type Made, type PictureKind, PictureMaker } from '../maker/PictureMaker.tsx'
import { backgroundPromptLibrary } from '../maker/prompts.ts'
import { generateBackground } from '../pictures.ts'
import { nameBackground } from './nameBackground.ts'

const background: PictureKind = {
  label: 'SETTINGS_AI_GENERATE_BG',
  title: 'SETTINGS_AI_GENERATE_BG_DESC',
  help: 'SETTINGS_AI_GENERATE_BG_HELP',
  sample: 'background.png',
  library: backgroundPromptLibrary,
  make: generateBackground,
  add: addBackground,
}

/** Guests read its file's name below it. */
async function addBackground({ file, source }: Made) {
  const name = `${nameBackground(source) || t('SESSION_AI_STYLE_BACKGROUND')}${file.slice(file.lastIndexOf('.'))}`
  const files = await placeFiles([{ key: 'customize_filters_background', file: { uri: file, name } }])
  return uploadAssets(files, { isPhotoAICustom: true, onlyPictures: true })
}

/** Makes places in which guests can stand. */
export const PhotoAIGenerateBackground = (props: PageProps) => (
  <PictureMaker
    {...props}
    kinds={[background]}
    add="SETTINGS_AI_ADD_TO_FILTERS"
    adding="SETTINGS_AI_ADDING_TO_FILTERS"
  />
)

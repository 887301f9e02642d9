import { useTranslation } from '../../i18n/i18n.ts'
import { Pick, PickPicture } from '../../ui/editor/Pick.tsx'
import { Picks } from '../../ui/editor/Picks.tsx'
import { Icon } from '../../ui/Icon.tsx'

export type PickerLook = {
  /** The picture or animation that shows without a file; there may be none. */
  builtIn?: string
  /** The first choice means that nothing shows, not the built-in one. */
  allowNone?: boolean
  /** There is no choice for pictures. */
  fileOnly?: boolean
  /** Pictures come from the choice for files. */
  allowImageSelection?: boolean
}

type Props = PickerLook & {
  title: string
  /** The path of what is chosen; empty without any. */
  usedFile: string
  resetToDefault: () => void
  showUploader: (fromGallery?: boolean) => void
}

/** What a screen shows: the built-in picture, or a file of the operator's. */
export function BackgroundPicker({ title, usedFile, resetToDefault, showUploader, ...look }: Props) {
  const { t } = useTranslation()
  const isPicture = /\.(png|jpe?g)/.test(usedFile) && !look.allowImageSelection
  return (
    <Picks title={title}>
      <Pick
        label={t(look.allowNone ? 'SETTINGS_APP_BRANDING_NONE' : 'SETTINGS_APP_THEME_DEFAULT')}
        selected={!usedFile}
        onPress={resetToDefault}
      >
        {look.builtIn ? <PickPicture file={look.builtIn} /> : <Icon name="none" size={28} />}
      </Pick>
      <Pick label={t('PHOTO_EFFECT_METHODS_FILES')} selected={!!usedFile && !isPicture} onPress={() => showUploader()}>
        <Icon name="folder" size={28} />
      </Pick>
      {!look.fileOnly && (
        <Pick label={t('SETTINGS_APP_THEME_GALLERY')} selected={isPicture} onPress={() => showUploader(true)}>
          <Icon name="gallery" size={28} />
        </Pick>
      )}
    </Picks>
  )
}

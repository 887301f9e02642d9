import { useTranslation } from '../../i18n/i18n.ts'
import { useUpload } from '../../settings/files/useUpload.tsx'
import { Icon } from '../../ui/Icon.tsx'
import { pickFiles } from '../../ui/picker/pickFiles.ts'
import css from './Backgrounds.module.css'
import { BackgroundTile } from './BackgroundTile.tsx'
import { uploadBackgrounds } from './ownBackgrounds.ts'

type Props = {
  isNone: boolean
  isRandom: boolean
  canBeRandom: boolean
  onNone: () => void
  onRandom?: () => void
}

/** What operators can do besides choosing a background: have none, upload some, or let the booth draw one. */
export function BackgroundOptions({ isNone, isRandom, canBeRandom, onNone, onRandom }: Props) {
  const { t } = useTranslation()
  const { notice, follow } = useUpload()

  async function pickCustomFiles() {
    const picked = await pickFiles({ types: ['image/*'], several: true })
    if (picked.length > 0) follow(uploadBackgrounds(picked))
  }

  return (
    <>
      <BackgroundTile label={t('PHOTO_EFFECT_METHODS_NONE')} selected={isNone} onPress={onNone}>
        <Icon name="none" />
      </BackgroundTile>
      <BackgroundTile label={t('PHOTO_EFFECT_METHODS_FILES')} onPress={pickCustomFiles}>
        <Icon name="folder" />
      </BackgroundTile>
      {canBeRandom && (
        <>
          <hr className={css.divider} />
          <BackgroundTile label={t('BACKGROUND_GALLERY_RANDOM_BUTTON')} selected={isRandom} onPress={onRandom}>
            <Icon name="random" />
          </BackgroundTile>
          <hr className={css.divider} />
        </>
      )}
      {notice}
    </>
  )
}

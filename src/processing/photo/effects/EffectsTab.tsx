import { useTranslation } from '../../../i18n/i18n.ts'
import { type Frame, PhotoFrame } from './PhotoFrame.tsx'

export function EffectsTab({ frame }: { frame: Frame }) {
  const { t } = useTranslation()
  return (
    <PhotoFrame
      frame={frame}
      title={t('PHOTO_ADD_PHOTO_EFFECTS')}
      subtitle={t('SETTINGS_PHOTO_EFFECTS')}
      header={{ enableFavorite: true }}
      panel={null}
    />
  )
}

import { useTranslation } from '../../../i18n/i18n.ts'
import { type Frame, PhotoFrame } from '../../photo/effects/PhotoFrame.tsx'

export function BackgroundTab({ frame }: { frame: Frame }) {
  const { t } = useTranslation()
  return (
    <PhotoFrame
      frame={frame}
      title={t('PHOTO_EFFECT_BG_GALLERY')}
      subtitle={t('SETTINGS_PHOTO_EFFECTS')}
      header={{}}
      panel={null}
    />
  )
}

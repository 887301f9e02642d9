import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { getGalleryUrl } from '../../core/internet/addresses.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { copyText } from '../../platform/browser/clipboard.ts'
import { showBanner } from '../../shell/banner.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import css from './EmbedSheet.module.css'

type Props = { show: boolean; onClose: () => void }

/** The code with which a web site shows the event's gallery. */
export function EmbedSheet({ show, onClose }: Props) {
  const { t } = useTranslation()
  const code = useAnswer(getEmbedCode)

  async function copy(code: string) {
    if (await copyText(code)) showBanner('SETTINGS_WEB_GALLERY_EMBED_COPIED', 'success')
    else showBanner('ERROR_GENERIC')
  }

  const close = { title: t('SETTINGS_WEB_GALLERY_EMBED_CLOSE'), onPress: onClose }
  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      onClose={onClose}
      title={t('SETTINGS_WEB_GALLERY_EMBED_GALLERY')}
      subtitle={t('SETTINGS_WEB_GALLERY_EMBED_GALLERY_DESCRIPTION')}
      value={code === '' ? t('WEB_GALLERY_MISSING') : undefined}
      infoComponent={code && <code className={css.code}>{code}</code>}
      infoButtons={code ? [{ title: t('SETTINGS_WEB_GALLERY_EMBED_COPY'), onPress: () => copy(code) }, close] : [close]}
    />
  )
}

/** Empty for an event without a web gallery. */
async function getEmbedCode() {
  const address = await getGalleryUrl()
  return address ? `<iframe src="${address.replaceAll('"', '%22')}"></iframe>` : ''
}

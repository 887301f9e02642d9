import { useState } from 'react'
import { t } from '../../i18n/i18n.ts'
import { type Edits, form, text } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { EmbedSheet } from './EmbedSheet.tsx'

/** How visitors of the event's web gallery share what they find there, and how others find the gallery. */
export function WebGallerySharingMethods(props: PageProps) {
  const [embeds, setEmbeds] = useState(false)
  const edits: Edits = {
    webgallery_sharing_social_share_description: text({
      sheet: () => ({ textArea: true, buttonText: t('BTN_DONE') }),
    }),
    webgallery_add_email_content: form('SETTINGS_WEB_GALLERY_EMAIL_CONTENT_TITLE', {
      webgallery_email_subject: '',
      webgallery_email_message: '',
    }),
    webgallery_iframe_modal: () => () => setEmbeds(true),
  }
  const code = {
    key: 'webgallery_button_generate_qr',
    option: 'submenu',
    title: t('SETTINGS_WEB_GALLERY_SHARE_QR_TITLE'),
    description: t('SETTINGS_WEB_GALLERY_SHARE_QR_DESCRIPTION'),
  }
  return (
    <RowsPage {...props} edits={edits} more={[{ items: [code] }]}>
      <EmbedSheet show={embeds} onClose={() => setEmbeds(false)} />
    </RowsPage>
  )
}

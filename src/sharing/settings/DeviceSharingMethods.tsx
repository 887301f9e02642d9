import { type TextKey, t } from '../../i18n/i18n.ts'
import { type Edits, text } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { listKeys } from '../../settings/rules/existingKeys.ts'

const message = (title: TextKey) =>
  text({
    sheet: () => ({ title: t(title), placeholder: t('SETTING_GDPR_PLACEHOLDER'), buttonText: t('BTN_SAVE') }),
  })

const edits: Edits = {
  input: text({ sheet: () => ({ buttonText: t('BTN_DONE') }) }),
  textarea: text({ sheet: () => ({ placeholder: t('SHARE_SESSION_GDPR_CONSENT'), buttonText: t('BTN_SAVE') }) }),
  sharing_methods_email_subject: text({
    sheet: () => ({ title: t('SHARE_EMAIL_SUBJECT'), buttonText: t('BTN_DONE') }),
  }),
  sharing_method_email_body: message('SHARE_EMAIL_TEXT'),
  sharing_method_sms_text: message('SHARE_TEXTMESSAGE_TEXT'),
}

/** Which ways to share guests have here, what their messages say, and how they are asked for their consent. */
export const DeviceSharingMethods = (props: PageProps) => (
  <RowsPage {...props} edits={edits} withoutTree={listKeys('menu_device_sharing_methods')} />
)

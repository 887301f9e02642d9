import { useEffect } from 'react'
import { SharingAction } from '../../core/enums.ts'
import { getTypeFromPath } from '../../core/media/mediaNames.ts'
import { validateEmail } from '../../core/values/texts.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { getEmailMessage } from '../../queue/messages/messages.ts'
import { newRequest } from '../../queue/records.ts'
import type { Routes } from '../../shell/screens.ts'
import { GuestForm } from '../../ui/guests/GuestForm.tsx'
import { useTyping } from '../../ui/keyboard/useTyping.ts'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import { useConsent } from '../consent/useConsent.ts'
import { getSharedFile } from '../sharedResult.ts'
import { useSending } from '../useSending.ts'
import { EmailField } from './EmailField.tsx'

/** Takes the e-mail address of a guest who wants a file. */
export function OverlayEmail(result: Routes['ShareEmail']) {
  const { t } = useTranslation()
  const typing = useTyping()
  const consent = useConsent('email')
  const { sending, send, close } = useSending('ShareEmail', result)

  useEffect(typing.focus, [])

  function onSend() {
    const url = getSharedFile(result) ?? ''
    const body = getEmailMessage(getTypeFromPath(url))
    send([newRequest({ action: SharingAction.email, body, email: typing.text, url })])
  }

  return (
    <GuestForm
      title={t('SHARING_EMAIL')}
      subtitle={t('SETTINGS_SHARE')}
      button={t('BTN_SEND')}
      disabled={sending || !consent.given || !validateEmail(typing.text)}
      onConfirm={onSend}
      onClose={close}
    >
      <EmailField typing={typing} />
      <ConsentRow consent={consent} />
      {consent.needed && <LegalLinks inEnglish />}
    </GuestForm>
  )
}

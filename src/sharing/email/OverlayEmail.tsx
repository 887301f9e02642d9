import { useEffect, useState } from 'react'
import { showBanner } from '../../app/banner.ts'
import { getRoute, goBack } from '../../app/navigation.ts'
import type { Routes } from '../../app/screens.ts'
import { after } from '../../core/clock.ts'
import { getTypeFromPath } from '../../core/media/mediaNames.ts'
import { validateEmail } from '../../core/texts.ts'
import { updateStats } from '../../event/statistics.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/keyboard.ts'
import { getEmailMessage } from '../../queue/messages.ts'
import { newRequest, SharingAction } from '../../queue/records.ts'
import { GuestForm } from '../../ui/GuestForm.tsx'
import { useTyping } from '../../ui/keyboard/useTyping.ts'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import { useConsent } from '../consent/useConsent.ts'
import { collect } from '../requests.ts'
import { getSharedFile } from '../sharedResult.ts'
import { EmailField } from './EmailField.tsx'

/** So long the page stays, for the guest to see that it has worked. The banner stands over the next one too. */
const SUCCESS = 1000

/** Takes the e-mail address of a guest who wants a file. */
export function OverlayEmail(result: Routes['ShareEmail']) {
  const { t } = useTranslation()
  const typing = useTyping()
  const consent = useConsent('email')
  const [sending, setSending] = useState(false)

  useEffect(typing.focus, [])

  async function send() {
    hideKeyboard()
    setSending(true)
    if (await sendTo(typing.text, result)) {
      showBanner('SHARING_SENT_SUCESS', 'success')
      after(SUCCESS, leave)
    } else {
      showBanner('ERROR_GENERIC')
      setSending(false)
    }
  }

  return (
    <GuestForm
      title={t('SHARING_EMAIL')}
      subtitle={t('SETTINGS_SHARE')}
      button={t('BTN_SEND')}
      disabled={sending || !consent.given || !validateEmail(typing.text)}
      onConfirm={send}
      onClose={() => !sending && leave()}
    >
      <EmailField typing={typing} />
      <ConsentRow consent={consent} />
      {consent.needed && <LegalLinks />}
    </GuestForm>
  )
}

function leave() {
  hideKeyboard()
  // The booth may have gone on to the next guest meanwhile.
  if (getRoute() === 'ShareEmail') goBack()
}

/** Answers whether the message will reach the guest, whatever happens to the booth. */
function sendTo(email: string, result: Routes['ShareEmail']) {
  const url = getSharedFile(result) ?? ''
  const files = result.multiShare ? (result.listFiles ?? []).map(({ path }) => path) : [url]
  for (const path of files) updateStats(path, 'Email', email)
  const body = getEmailMessage(getTypeFromPath(url))
  return collect(result, [newRequest({ action: SharingAction.email, body, email, url })])
}

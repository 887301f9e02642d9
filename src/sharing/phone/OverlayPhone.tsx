import { useState } from 'react'
import { SharingAction } from '../../core/enums.ts'
import { getTypeFromPath } from '../../core/media/mediaNames.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { getSmsOrWhatsappMessage } from '../../queue/messages/messages.ts'
import { newRequest } from '../../queue/records.ts'
import type { Routes } from '../../shell/screens.ts'
import { GuestForm } from '../../ui/guests/GuestForm.tsx'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import { useConsent } from '../consent/useConsent.ts'
import { Recipients } from '../Recipients.tsx'
import { getSharedFile } from '../sharedResult.ts'
import { useSending } from '../useSending.ts'
import { WrongContact } from '../WrongContact.tsx'
import { PhoneField } from './PhoneField.tsx'
import { isPhoneNumber, toPhoneNumber } from './phoneNumber.ts'
import { useDialCode } from './useDialCode.tsx'

export const phoneKinds = {
  sms: { action: SharingAction.sms, title: 'SHARE_SMS', agreement: 'SHARE_SMS_TEXT' },
  whatsapp: { action: SharingAction.whatsapp, title: 'SHARE_WHATSAPP', agreement: 'SHARE_WHATSAPP_TEXT' },
} as const

/** Takes the phone numbers of guests who want a file. */
export function OverlayPhone({ whatsApp, ...result }: Routes['SharePhone']) {
  const { t } = useTranslation()
  const { action, title, agreement } = phoneKinds[whatsApp ? 'whatsapp' : 'sms']
  const dialCode = useDialCode()
  const consent = useConsent('number')
  const [numbers, setNumbers] = useState<readonly string[]>([])
  const [digits, setDigits] = useState('')
  const [isKeypadOpen, showKeypad] = useState(true)
  const [wrong, setWrong] = useState(false)
  const { sending, send, close } = useSending('SharePhone', result)

  const typed = toPhoneNumber(dialCode.code, digits)
  const all = typed ? [...numbers, typed] : numbers

  function sendTo(numbers: readonly string[]) {
    const body = getSmsOrWhatsappMessage(getTypeFromPath(result.mediaPath ?? ''))
    const url = getSharedFile(result) ?? ''
    send(numbers.map((phoneNr) => newRequest({ action, body, phoneNr, url })))
  }

  function onSend() {
    // Its dial code may be another one by now.
    if (typed && !isPhoneNumber(typed)) setWrong(true)
    else sendTo(all)
  }

  function sendLeft() {
    // Who has opened the keypad again was still changing what they had typed.
    const left = isKeypadOpen ? numbers : all.filter(isPhoneNumber)
    if (consent.given && left.length > 0) sendTo(left)
  }
  // The sharing screen ends the visit at the same moment: its result takes these messages along.
  useIdle(!sending, ABANDONED, sendLeft)

  return (
    <>
      <GuestForm
        fromTop
        title={t(title)}
        subtitle={t('SETTINGS_SHARE')}
        button={t('BTN_SEND')}
        disabled={sending || !consent.given || !(digits || numbers.length)}
        onConfirm={onSend}
        onClose={close}
      >
        <PhoneField
          several
          dialCode={dialCode}
          title={t(title)}
          digits={digits}
          onType={setDigits}
          onAdd={(number) => setNumbers([...numbers, number])}
          isKeypadOpen={isKeypadOpen}
          showKeypad={showKeypad}
          // There is nothing to go back to yet.
          onCancel={all.length > 0 ? undefined : close}
        />
        <ConsentRow consent={consent} text={t(agreement)} />
        <LegalLinks />
        <Recipients
          recipients={numbers.map((value, id) => ({ value, id }))}
          onRemove={(id) => setNumbers(numbers.toSpliced(id, 1))}
        />
      </GuestForm>
      {dialCode.sheets}
      <WrongContact show={wrong} onClose={() => setWrong(false)} />
    </>
  )
}

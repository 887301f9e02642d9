import { useRef, useState } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { validateEmail } from '../../core/values/texts.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/browser/keyboard.ts'
import { fileAddress } from '../../platform/files.ts'
import { toInternational } from '../../queue/messages/internationalNumber.ts'
import { showBanner } from '../../shell/banner.ts'
import { getRoute, goBack } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { GuestForm } from '../../ui/guests/GuestForm.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import { useConsent } from '../consent/useConsent.ts'
import { isPhoneNumber, toPhoneNumber } from '../phone/phoneNumber.ts'
import { useDialCode } from '../phone/useDialCode.tsx'
import { getSharedFile } from '../sharedResult.ts'
import { WrongContact } from '../WrongContact.tsx'
import { ContactField } from './ContactField.tsx'
import { cropFace } from './cropFace.ts'
import css from './OverlayFaceDetection.module.css'
import { shareFace } from './shareFace.ts'
import { markShared } from './useFaces.ts'

const nobody = { name: '', email: '', sms: '', whatsApp: '' }

/** Asks who a face belongs to, and where new photos of it are to be announced. */
export function OverlayFaceDetection({ faceInfo, ...result }: Routes['ShareFace']) {
  const { t } = useTranslation()
  const photo = getSharedFile(result) ?? ''
  const picture = useAnswer(cropFace, photo, faceInfo)
  const [guest, setGuest] = useState(nobody)
  const dialCode = useDialCode()
  const consent = useConsent('number')
  const [sending, setSending] = useState(false)
  const [wrong, setWrong] = useState<'address' | 'number'>()
  const closed = useRef(false)
  const top = useRef<HTMLElement>(null)

  function leave() {
    closed.current = true
    hideKeyboard()
    // The booth may have gone on to the next guest meanwhile.
    if (getRoute() === 'ShareFace') goBack()
  }

  const email = guest.email.trim()
  const numberOf = (digits: string) => toPhoneNumber(dialCode.code, digits)

  function confirm() {
    hideKeyboard()
    const { sms, whatsApp } = guest
    if (email && !validateEmail(email)) setWrong('address')
    else if ([sms, whatsApp].some((digits) => digits && !isPhoneNumber(numberOf(digits)))) setWrong('number')
    else send()
  }

  async function send() {
    setSending(true)
    // There guests see that their face is being looked for.
    top.current?.scrollIntoView({ block: 'end' })
    const withCode = (digits: string) => toInternational(numberOf(digits)).replace('+', '')
    const { name, whatsApp, sms } = guest
    const { files, silent } = await shareFace(picture ?? '', name, email, withCode(whatsApp), withCode(sms))
    if (files.length > 0) markShared(photo, faceInfo)
    if (closed.current || getRoute() !== 'ShareFace') return
    if (files.length > 0) showBanner('SETTINGS_WEB_GALLERY_FENDRA_SENT', 'success')
    else showBanner(silent ? 'ALERT_NO_INTERNET_ALT' : 'ERROR_GENERIC')
    leave()
  }

  const field = (key: keyof typeof nobody) => ({
    value: guest[key],
    onType: (text: string) => setGuest({ ...guest, [key]: text }),
  })
  return (
    <GuestForm
      fromTop
      title={t('SETTINGS_WEB_GALLERY_FENDRA')}
      button={t('SETTINGS_BUTTON_CONFIRM')}
      disabled={sending || !consent.given || !guest.name || !(email || guest.sms || guest.whatsApp)}
      onConfirm={confirm}
      onClose={leave}
    >
      <header ref={top} className={css.owner}>
        <figure className={css.picture} aria-busy={sending}>
          {picture && <img src={fileAddress(picture)} alt="" />}
          {sending && <Loader big />}
        </figure>
        <h2>{t('SETTINGS_WEB_GALLERY_FENDRA_INFO')}</h2>
      </header>
      <div className={css.fields}>
        <ContactField {...field('name')} title={t('SETTINGS_WEB_GALLERY_FENDRA_NAME')} />
        <ContactField {...field('email')} title={t('SHARING_EMAIL')} inputMode="email" />
        <ContactField {...field('sms')} title={t('SHARE_SMS')} dialCode={dialCode} />
        <ContactField {...field('whatsApp')} title={t('SHARE_WHATSAPP')} dialCode={dialCode} />
      </div>
      <div>
        <ConsentRow consent={consent} text={t('SETTINGS_WEB_GALLERY_FENDRA_DISCLAIMER')} />
        <LegalLinks />
      </div>
      {dialCode.sheets}
      <WrongContact kind={wrong} show={!!wrong} onClose={() => setWrong(undefined)} />
    </GuestForm>
  )
}

/*
 * Shows the event's consent text and holds back the start until the row is ticked. The text comes
 * from the event's wording, cut into lines by getConsentDescription, while the tick is state of
 * this screen alone. Confirming calls navTo, which the opener passed in, and closing or walking
 * away goes back.
 */
import { useState } from 'react'
import { readPreferences } from '../../../core/preferences.ts'
import { useConsentText } from '../../../event/consentTexts.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { assetPath, fileAddress } from '../../../platform/files.ts'
import { getRoute, goBack, useIsFocused } from '../../../shell/navigation.ts'
import type { Routes } from '../../../shell/screens.ts'
import { GuestForm } from '../../../ui/guests/GuestForm.tsx'
import { ABANDONED, useIdle } from '../../../ui/touch/useIdle.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import { AgreementRow } from './AgreementRow.tsx'
import { getConsentDescription } from './consentText.ts'
import css from './PrivacyConsent.module.css'

/** Guests read what happens to their pictures, and agree before their session starts. */
export function PrivacyConsent({ navTo }: Routes['PrivacyConsent']) {
  const { t } = useTranslation()
  // The preference gives just the first state; after that the guest's taps decide.
  const [ticked, setTicked] = useState(() => readPreferences().gdprDefaultOn)
  const lines = getConsentDescription(useConsentText('gdpr_description_text'))
  // Both buttons share this guard, so a quick double tap can't start a session and go back as
  // well.
  const guard = useTapGuard(1000)
  // It stays beneath the session.
  useIdle(useIsFocused(), ABANDONED, goBack)

  // The route is read right after navTo, so navTo has to navigate before it returns. If this
  // screen is still on top by then, no session has opened.
  function toSession() {
    navTo()
    // The main screen tells why the session can't start.
    if (getRoute() === 'PrivacyConsent') goBack()
  }

  return (
    <GuestForm
      title={t('GDPR_PRE_SESSION_CONSENT_TITLE')}
      titleCentered
      button={t('GDPR_PRE_SESSION_CONSENT_BTN')}
      disabled={!ticked}
      onConfirm={() => guard(toSession)}
      onClose={() => guard(goBack)}
    >
      <div className={css.text}>
        <img src={fileAddress(assetPath('scenes/privacy_consent.svg'))} alt="" />
        {lines.map(({ number, text }, index) => (
          <p key={index} className={number && css.point}>
            {number && <b>{number}</b>}
            <span>{text}</span>
          </p>
        ))}
      </div>
      <div className={css.agreement}>
        <AgreementRow ticked={ticked} onToggle={() => setTicked(!ticked)} />
      </div>
    </GuestForm>
  )
}

import { useState, useSyncExternalStore } from 'react'
import { useBackKey } from '../../app/navigation.ts'
import type { Routes } from '../../app/screens.ts'
import { chooseCustomBackground, ScreenCustomBackground } from '../../branding/backgrounds/ScreenCustomBackground.tsx'
import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { ProcessingRun } from '../../processing/ProcessingRun.ts'
import { getProcessing } from '../../processing/start.ts'
import { ProcessingAlerts } from '../../processing/waiting/ProcessingAlerts.tsx'
import { SettingsHeader } from '../../ui/SettingsHeader.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { ABANDONED } from '../../ui/useIdle.ts'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import { EarlySharingEmail } from '../email/EarlySharingEmail.tsx'
import { getHeaderLook, useSharingLook } from '../look.ts'
import css from './EarlySharingScreen.module.css'
import { chooseKinds, Kinds } from './Kinds.tsx'
import { Progress } from './Progress.tsx'
import { Recipients } from './Recipients.tsx'
import { useLeftAlone } from './useLeftAlone.ts'
import { useRecipients } from './useRecipients.ts'

/** What guests agree to; for e-mail the event's own text. */
const texts = { sms: 'SHARE_SMS_TEXT', whatsapp: 'SHARE_WHATSAPP_TEXT', email: undefined } as const

/** Lets guests name who gets their result while it is being made. */
export function EarlySharingScreen({ run }: Routes['EarlySharing']) {
  const processing = getProcessing(run)
  // Without its run, the screen below leads back.
  return processing ? <OpenScreen processing={processing} /> : null
}

function OpenScreen({ processing }: { processing: ProcessingRun }) {
  const { t } = useTranslation()
  const { stage, status } = useSyncExternalStore(processing.onChange, processing.getState)
  const isDone = stage === 'finished' || stage === 'handedOver'
  const { colors } = useSharingLook(false)
  const headerLook = useFromPreferences(getHeaderLook)
  const isPlain = !useFromPreferences((now) => chooseCustomBackground('sharing', now))
  const { recipients, consents, unsettled, add, remove } = useRecipients(processing)
  const kinds = useFromPreferences(chooseKinds)
  const [kind, choose] = useState(kinds[0]?.key ?? 'email')
  const [isAsking, ask] = useState(false)
  const seconds = usePreference('timeoutEarlySharing') || 30

  function goOn() {
    // Who has left the question open answers no more: the result goes to those who have agreed.
    if (unsettled && !isAsking) ask(true)
    else processing.share()
  }
  function closeQuestion() {
    ask(false)
    // There the box to tick is.
    if (unsettled) choose(unsettled)
  }
  useLeftAlone(isAsking ? ABANDONED : seconds * 1000, isDone, goOn)
  useBackKey(() => true)

  return (
    <main className={`${css.page} ${isPlain ? css.plain : ''}`} style={colors}>
      <ScreenCustomBackground screen="sharing" />
      <SettingsHeader
        {...headerLook}
        transparentHeader
        enableClose
        onClose={() => processing.stopProcessing()}
        enableConfirm
        confirmDisabled={!isDone}
        onConfirm={goOn}
      />
      <div className={css.body}>
        <Progress status={isDone ? undefined : status} />
        <Kinds kinds={kinds} chosen={kind} onChoose={choose} />
        <section className={css.form}>
          {kind === 'email' ? <EarlySharingEmail saveEarlySharingEmail={(email) => add(kind, email)} /> : null}
          <div className={css.agreement}>
            <ConsentRow consent={consents[kind]} text={texts[kind] && t(texts[kind])} />
            {(kind !== 'email' || consents.email.needed) && <LegalLinks />}
          </div>
        </section>
        <Recipients recipients={recipients} onRemove={remove} />
      </div>
      <SettingsBottomSheet
        infoWindow
        show={isAsking}
        title={t('SHARE_SMS_ERROR_TITLE')}
        value={t('EARLY_SHARING_TERMS_ERROR_BOTH')}
        infoButtons={[{ title: t('BTN_OK'), onPress: closeQuestion }]}
        onClose={closeQuestion}
      />
      <ProcessingAlerts processing={processing} />
    </main>
  )
}

import { useState, useSyncExternalStore } from 'react'
import { chooseCustomBackground, ScreenCustomBackground } from '../../branding/backgrounds/ScreenCustomBackground.tsx'
import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { ProcessingRun } from '../../processing/ProcessingRun.ts'
import { getProcessing } from '../../processing/start.ts'
import { ProcessingAlerts } from '../../processing/waiting/ProcessingAlerts.tsx'
import { useBackKey } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { ABANDONED } from '../../ui/touch/useIdle.ts'
import { getHeaderLook, useSharingLook } from '../look.ts'
import { useDialCode } from '../phone/useDialCode.tsx'
import { Recipients } from '../Recipients.tsx'
import css from './EarlySharingScreen.module.css'
import { Entry } from './Entry.tsx'
import { chooseKinds, Kinds } from './Kinds.tsx'
import { Progress } from './Progress.tsx'
import { useEntry } from './useEntry.ts'
import { useLeftAlone } from './useLeftAlone.ts'
import { useRecipients } from './useRecipients.ts'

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
  const [isPickerOpen, setPickerOpen] = useState(false)
  const dialCode = useDialCode({ onOpen: () => setPickerOpen(true), onClose: () => setPickerOpen(false) })
  const entry = useEntry(kinds[0]?.key ?? 'email', dialCode)
  const [isAsking, ask] = useState(false)
  const isBusy = entry.isKeypadOpen || isPickerOpen || isAsking
  const seconds = usePreference('timeoutEarlySharing') || 30

  function goOn() {
    const typed = entry.take()
    const waits = typed ? add(typed) : unsettled
    // Who has left something open answers no more: the result goes to those who have agreed.
    if (waits && !isBusy) ask(true)
    else processing.share()
  }

  function closeQuestion() {
    ask(false)
    // There the box to tick is.
    if (unsettled) entry.choose(unsettled)
  }
  useLeftAlone(isBusy ? ABANDONED : seconds * 1000, isDone, goOn)
  useBackKey(() => true)

  return (
    <main className={`${css.page} ${isPlain ? css.plain : ''}`} style={colors}>
      <ScreenCustomBackground screen="sharing" />
      <SettingsHeader
        {...headerLook}
        transparentHeader
        enableClose
        onClose={() => processing.stopWaiting()}
        enableConfirm
        confirmDisabled={!isDone}
        onConfirm={goOn}
      />
      <div className={css.body}>
        <Progress status={isDone ? undefined : status} />
        <Kinds kinds={kinds} chosen={entry.kind} onChoose={entry.choose} />
        <div className={css.entry}>
          <Entry
            key={entry.kind}
            entry={entry}
            consent={consents[entry.kind]}
            dialCode={dialCode}
            onAdd={(value) => add({ type: entry.kind, value })}
          />
        </div>
        <Recipients recipients={recipients} onRemove={remove} />
      </div>
      {entry.kind !== 'email' && dialCode.sheets}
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

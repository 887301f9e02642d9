import { useState } from 'react'
import { updatePreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { restartBooth } from '../../platform/device.ts'
import { whenNoGuest } from '../../shell/guests.ts'
import { SettingsRowSelector } from '../../ui/rows/SettingsRowSelector.tsx'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsTextRow } from '../../ui/sections/SettingsTextRow.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

type Props = {
  /** Whether the television has something to show. */
  enabled: boolean
  /** Runs what needs the television's animations once they are there. */
  withAnimations: (action: () => void) => void
}

/** Some displays are only found by a booth that starts: this starts it anew. */
export function Connection({ enabled, withAnimations }: Props) {
  const { t } = useTranslation()
  const [step, setStep] = useState<'question' | 'restart'>()
  const close = () => setStep(undefined)
  // The backend may switch the television off while the operator is asked.
  if (step === 'question' && !enabled) close()

  function connect() {
    setStep('restart')
    updatePreferences({ externalScreen: true })
    // The photo of guests who have left may still be in the making.
    whenNoGuest(() => restartBooth().then(close))
  }

  return (
    <>
      <SettingsSectionContainer>
        <SettingsRowSelector
          title={t('EXTERNAL_SCREEN_RECONNECT')}
          description={t('EXTERNAL_SCREEN_RECONNECT_DESCRIPTION')}
          disabled={!enabled}
          onPress={() => withAnimations(() => setStep('question'))}
        />
      </SettingsSectionContainer>
      {!enabled && <SettingsTextRow value={t('EXTERNAL_SCREEN_CHOOSE_MODE')} />}
      <SettingsBottomSheet
        alert
        title={t('EXTERNAL_SCREEN_CONNECTED_SCREEN_CHECK_TITLE')}
        value={t('EXTERNAL_SCREEN_CONNECTED_SCREEN_CHECK_TEXT')}
        buttonText={t('EXTERNAL_SCREEN_RECONNECT_BTN')}
        show={step === 'question'}
        onClose={close}
        onConfirm={connect}
      />
      <LoaderSheet title={`${t('LOADING')}...`} show={step === 'restart'} />
    </>
  )
}

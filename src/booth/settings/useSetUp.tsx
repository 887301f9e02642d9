/*
 * Follows a booth's preference and leads the operator through question, download and failure. When
 * the preference changes, `follow` joins a set-up under way or checks the files. The work itself
 * is done in setUp.ts and outlives the page; `step` only tells which sheet is open. Without a
 * step, a booth whose preference is set counts as on.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { restoreOrientation } from '../../core/orientation.ts'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { Booth } from './booths.ts'
import { checkBooth, isSettingUp, setUp, switchOff } from './setUp.ts'

/** Sees to it that a booth which is switched on has its files. The page draws `sheets`. */
export function useSetUp(booth: Booth) {
  const { t } = useTranslation()
  const enabled = usePreference(booth.field)
  const [step, setStep] = useState<'question' | 'loading' | 'failure'>()

  async function install() {
    setStep('loading')
    // `setUp` also answers true when the booth was switched off meanwhile, so that brings no
    // error.
    setStep((await setUp(booth)) ? undefined : 'failure')
  }

  function decline() {
    setStep(undefined)
    switchOff(booth)
  }

  const follow = useEffectEvent(async () => {
    // Leaves `step` as it is: after a failed set-up the preference is already off, and the error
    // must stay to be read.
    if (!enabled) return restoreOrientation()
    // Must come before the check. During a set-up files are still missing, and `checkBooth` would
    // lead to the question again.
    if (isSettingUp(booth)) return install()
    // Until the check answers there is no step, so the booth counts as on for that moment.
    setStep((await checkBooth(booth)) ? undefined : 'question')
  })
  useEffect(() => {
    follow()
  }, [enabled])

  // Who leaves the page without an answer hasn't agreed.
  const leave = useEffectEvent(() => {
    // A download goes on without the page, so only an open question is taken as a no.
    if (enabled && step === 'question') switchOff(booth)
  })
  // With no dependencies the clean-up waits for the unmount, and the effect event still sees the
  // latest `enabled` and `step`.
  useEffect(() => () => leave(), [])

  const sheets = (
    <>
      <SettingsBottomSheet
        infoWindow
        title={t(booth.title)}
        value={t(booth.setUpText)}
        infoButtons={[{ title: t('SETTINGS_MIRROR_BOOTH_SETUP_BTN'), onPress: install }]}
        show={enabled && step === 'question'}
        onClose={decline}
      />
      <LoaderSheet
        modeless
        title={`${t('EXTERNAL_SCREEN_DOWNLOADING_FILES')}...`}
        show={enabled && step === 'loading'}
      />
      <ErrorSheet
        text={t('ALERT_DOWNLOAD_NOT_POSSIBLE')}
        show={step === 'failure'}
        onClose={() => setStep(undefined)}
      />
    </>
  )
  return { isOn: enabled && !step, sheets }
}

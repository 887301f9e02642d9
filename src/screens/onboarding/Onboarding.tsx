import { useEffect, useState } from 'react'
import { Background } from '../../branding/backgrounds/Background.tsx'
import { after } from '../../core/clock.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { initRemoteConfig, RemoteConfigParameter, retrieveValueRC } from '../../core/internet/remoteConfig.ts'
import { MMKV_ONBOARDING_SEEN } from '../../core/storageKeys.ts'
import { storageSet } from '../../core/store.ts'
import { goBack, reset, useIsFocused } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { type TapGuard, useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { PermissionsStep } from './PermissionsStep.tsx'
import { requestAllPermissions } from './permissions.ts'
import { Slides } from './Slides.tsx'
import { tours } from './tours.ts'

/** Without a tour the event's home follows after so long, whatever has become of the browser's questions. */
const WITHOUT_TOUR = 5000

function navToMain(fromSettings?: boolean) {
  storageSet(MMKV_ONBOARDING_SEEN, 'true')
  if (fromSettings) goBack()
  else reset('Main', {})
}

/** Welcomes whoever has loaded their first event. From the settings it only shows what the booth may use. */
export function Onboarding({ fromSettings }: Routes['Onboarding']) {
  // One for all steps: the next one has its button in the same place.
  const guard = useTapGuard(500)
  if (!fromSettings) return <Welcome guard={guard} />
  return <PermissionsStep fromSettings guard={guard} onEnd={() => navToMain(true)} />
}

function Welcome({ guard }: { guard: TapGuard }) {
  const version = useAnswer(checkOnboardingVersion)
  const tour = tours.get(version ?? '')
  const [toured, setToured] = useState(false)
  const passes = useIsFocused() && version !== undefined && !tour

  useEffect(() => {
    if (!passes) return
    requestAllPermissions()
    return after(WITHOUT_TOUR, navToMain)
  }, [passes])

  if (!tour) return <Background />
  if (toured) return <PermissionsStep guard={guard} onEnd={navToMain} />
  return (
    <Slides
      tour={tour}
      guard={guard}
      onEnd={() => {
        sendLogEvent('onboarding_skipped', { onboarding: version })
        setToured(true)
      }}
    />
  )
}

async function checkOnboardingVersion() {
  await initRemoteConfig()
  const onboarding = retrieveValueRC(RemoteConfigParameter.ONBOARDING) ?? ''
  sendLogEvent('onboarding', { onboarding })
  return onboarding
}

import { useEffect, useState } from 'react'
import { spokenLine } from '../../booth/mirror/paths.ts'
import { Background } from '../../branding/backgrounds/Background.tsx'
import { useWait } from '../../core/clock.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { useOnce } from '../../core/hooks/useOnce.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { findFile } from '../../core/media/ownFiles.ts'
import {
  defaultPreferences,
  readPreferences,
  updatePreferences,
  useFromPreferences,
  usePreference,
} from '../../core/preferences.ts'
import { isMirrored } from '../../external_screen/modes.ts'
import { ExternalThanksView, LONGEST_THANKS } from '../../external_screen/thanks/ExternalThanksView.tsx'
import { playSound } from '../../platform/browser/sounds.ts'
import { startSession } from '../../session/start.ts'
import { reset, useBackKey } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { awaitsTurn } from '../finish.ts'
import { chooseThanks } from './chooseThanks.ts'
import { Thanks } from './Thanks.tsx'
import css from './ThanksScreen.module.css'

/** Says goodbye, and hands the booth to the next guests. */
export function ThanksScreen({ sessionType }: Routes['Thanks']) {
  // Guests take their experience with them while this screen still fades.
  const [preferences] = useState(readPreferences)
  const { timeoutThanks, experienceSessionData } = preferences
  const landscape = useLayoutVariant().includes('landscape')
  const file = useAnswer(
    findFile,
    useFromPreferences((now) => chooseThanks({ ...now, experienceSessionData }, landscape)),
  )
  const theme = usePreference('appBrandingAppThemesThankYou')
  const booth = useFromPreferences(({ mirrorBoothEnabled, experienceBoothEnabled }) =>
    mirrorBoothEnabled ? 'mirror' : experienceBoothEnabled ? 'experience' : undefined,
  )

  useBackKey(() => true)
  useEffect(() => {
    sendLogEvent('thankyou')
    // The next guests show a code of their own.
    if (preferences.useQrToStart) updatePreferences({ qrToStartData: null })
    const line = spokenLine('thanks', preferences)
    return line ? playSound(line) : undefined
  }, [])

  // The countdown or the television: the later one would throw out the next guests.
  const leave = useOnce(() => {
    if (awaitsTurn(readPreferences())) startSession(sessionType, { reloadSession: true })
    else reset('Main')
  })
  const time = ((timeoutThanks || defaultPreferences.timeoutThanks) + 1) * 1000
  // While the television thanks, it decides. Only when it has failed to, the countdown begins.
  useWait(isMirrored(preferences) ? LONGEST_THANKS + time : time, leave)

  return (
    <main className={css.page}>
      {!booth && <Background />}
      {file !== undefined && <Thanks file={file} theme={theme} booth={booth} />}
      <ExternalThanksView animationFinished={leave} />
    </main>
  )
}

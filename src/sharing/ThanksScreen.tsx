import { useEffect, useState } from 'react'
import { reset, useBackKey } from '../app/navigation.ts'
import type { Routes } from '../app/screens.ts'
import { Background } from '../branding/backgrounds/Background.tsx'
import { builtInBackground } from '../branding/backgrounds/chooseBackground.ts'
import { background, isTheme, thankyouImage } from '../branding/themes/paths.ts'
import { sendLogEvent } from '../core/analytics.ts'
import { useWait } from '../core/clock.ts'
import { isVideo } from '../core/fileTypes.ts'
import { defaultPreferences, readPreferences, usePreference } from '../core/preferences.ts'
import { useAnswer } from '../core/useAnswer.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { isTablet } from '../platform/device.ts'
import { exists } from '../platform/files.ts'
import { startSession } from '../session/start.ts'
import { ThankYouPhoneAnimation, ThankYouTabletAnimation } from '../ui/animation/builtIn.ts'
import { LottiePlayer } from '../ui/animation/LottiePlayer.tsx'
import { getLayoutVariant } from '../ui/layout.ts'
import { Media } from '../ui/Media.tsx'
import css from './ThanksScreen.module.css'

/** Says goodbye, and hands the booth to the next guests. */
export function ThanksScreen({ sessionType }: Routes['Thanks']) {
  const [seconds] = useState(() => readPreferences().timeoutThanks || defaultPreferences.timeoutThanks)
  const media = useAnswer(
    findThanksMedia,
    usePreference('thankYouScreen'),
    usePreference('appBrandingAppThemesThankYou'),
  )

  useBackKey(() => true)
  useEffect(() => sendLogEvent('thankyou'), [])

  useWait((seconds + 1) * 1000, () => {
    const { motionTrigger, experienceBoothEnabled } = readPreferences()
    if (motionTrigger && !experienceBoothEnabled) startSession(sessionType, { reloadSession: true })
    else reset('Main')
  })

  return (
    <main className={css.page}>
      {media === '' && <BuiltInThanks />}
      {media && <OwnThanks media={media} />}
    </main>
  )
}

function BuiltInThanks() {
  const { t } = useTranslation()
  return (
    <>
      <LottiePlayer
        source={isTablet() ? ThankYouTabletAnimation : ThankYouPhoneAnimation}
        autoPlay
        resizeMode="cover"
        className={css.animation}
      />
      <p className={css.text}>
        {t('SHARING_THANK_YOU')
          .split(/(?<=[!.]) /)
          .map((sentence) => (
            <span key={sentence}>{sentence}</span>
          ))}
      </p>
    </>
  )
}

function OwnThanks({ media }: { media: string }) {
  const theme = usePreference('appBrandingAppThemesThankYou')
  const landscape = getLayoutVariant().includes('landscape')
  return (
    <>
      <Background usedBg={isTheme(theme) ? background(theme, true, landscape) : builtInBackground} />
      <Media address={media} once={isVideo(media)} />
    </>
  )
}

/** The operator's file, or the theme's; empty for the built-in animation. */
async function findThanksMedia(own: string | null, theme: string | null) {
  if (own || !isTheme(theme)) return own || ''
  const path = thankyouImage(theme, getLayoutVariant().includes('landscape'))
  return (await exists(path)) ? path : ''
}

import { useEffect, useState } from 'react'
import { reset, useBackKey } from '../../app/navigation.ts'
import type { Routes } from '../../app/screens.ts'
import { Background } from '../../branding/backgrounds/Background.tsx'
import { builtInBackground } from '../../branding/backgrounds/chooseBackground.ts'
import { background, isTheme } from '../../branding/themes/paths.ts'
import { sendLogEvent } from '../../core/analytics.ts'
import { useWait } from '../../core/clock.ts'
import { isVideo } from '../../core/fileTypes.ts'
import { defaultPreferences, readPreferences, usePreference } from '../../core/preferences.ts'
import { useAnswer } from '../../core/useAnswer.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { startSession } from '../../session/start.ts'
import { getLayoutVariant, useLayoutVariant } from '../../ui/layout.ts'
import { Scene } from '../../ui/Scene.tsx'
import { thanksScenes } from '../../ui/scenes.ts'
import css from './ThanksScreen.module.css'
import { findThanksMedia } from './thanksMedia.ts'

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
      <Background />
      {media === '' && <BuiltInThanks />}
      {media && <OwnThanks media={media} />}
    </main>
  )
}

function BuiltInThanks() {
  const { t } = useTranslation()
  return (
    <Scene address={thanksScenes[useLayoutVariant()]} once>
      <p className={css.text}>
        {t('SHARING_THANK_YOU')
          .split(/(?<=[!.]) /)
          .map((sentence) => (
            <span key={sentence}>{sentence}</span>
          ))}
      </p>
    </Scene>
  )
}

function OwnThanks({ media }: { media: string }) {
  const theme = usePreference('appBrandingAppThemesThankYou')
  const landscape = getLayoutVariant().includes('landscape')
  return (
    <Scene address={media} once={isVideo(media)}>
      <Background usedBg={isTheme(theme) ? background(theme, true, landscape) : builtInBackground} />
    </Scene>
  )
}

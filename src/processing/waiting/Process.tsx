import { useEffect, useMemo, useState, useSyncExternalStore } from 'react'
import { reset, useBackKey } from '../../app/navigation.ts'
import type { Routes } from '../../app/screens.ts'
import { processingScreen } from '../../branding/themes/paths.ts'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { LottiePlayer } from '../../ui/animation/LottiePlayer.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { getLayoutVariant } from '../../ui/layout.ts'
import { Tile } from '../../ui/Tile.tsx'
import type { ProcessingRun } from '../ProcessingRun.ts'
import { getProcessing } from '../start.ts'
import css from './Process.module.css'
import { ProcessingAlerts } from './ProcessingAlerts.tsx'

/** What guests see between their last photo and the finished result. */
export function Process({ run }: Routes['Process']) {
  const processing = getProcessing(run)
  useEffect(() => {
    // Only a page that was loaded again could bring this about.
    if (!processing) reset('Main')
  }, [processing])
  return processing ? <RunningProcess processing={processing} /> : null
}

function RunningProcess({ processing }: { processing: ProcessingRun }) {
  const { t, messageText } = useTranslation()
  const { status } = useSyncExternalStore(processing.onChange, processing.getState)
  // The session's screen, which is below, shows the photo just taken.
  const isOnPhoto = !!processing.params.fileArray?.at(-1)?.path
  useBackKey(() => true)

  return (
    <div className={`${css.page} ${isOnPhoto ? css.onPhoto : ''}`}>
      <Waiting status={messageText(status)} />
      <Tile label={t('PROCESS_STOP')} icon="close" className={css.close} onPress={() => processing.stopProcessing()} />
      <ProcessingAlerts processing={processing} />
    </div>
  )
}

const withoutAnimation = ['', 'default', 'none', 'winter_holiday', 'independence_day']

function Waiting({ status }: { status: string }) {
  const theme = usePreference('appBrandingAppThemesLanding') ?? ''
  // A turn of the device would start the animation anew.
  const animation = useMemo(
    () => (withoutAnimation.includes(theme) ? '' : processingScreen(theme, getLayoutVariant().includes('landscape'))),
    [theme],
  )
  const [broken, setBroken] = useState('')

  if (!animation || animation === broken) {
    return (
      <output className={css.status}>
        <Loader big />
        {status}
      </output>
    )
  }
  return (
    <>
      <LottiePlayer
        source={animation}
        loop
        autoPlay
        resizeMode="cover"
        className={css.animation}
        onFinish={(cancelled) => !cancelled && setBroken(animation)}
      />
      <output className={`${css.status} ${css.onAnimation}`}>{status}</output>
    </>
  )
}

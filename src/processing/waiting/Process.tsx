/*
 * Shows guests how a run is getting on and leads them to the result. `Process` finds the run by
 * the id in its route, and `RunningProcess` follows its state. The work itself belongs to the run;
 * the screen only asks it to share or to stop waiting. Booths with an animation put the loader
 * into their overlay, while elsewhere the event's theme may play in its place.
 */
import { type ReactNode, useEffect, useMemo, useState, useSyncExternalStore } from 'react'
import { processingScreen } from '../../branding/themes/paths.ts'
import { isBooth } from '../../core/booths.ts'
import { useWait } from '../../core/clock.ts'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { reset, useBackKey, useIsFocused } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { getLayoutVariant } from '../../ui/layout.ts'
import { LottiePlayer } from '../../ui/media/LottiePlayer.tsx'
import { Tile } from '../../ui/Tile.tsx'
import type { ProcessingRun } from '../ProcessingRun.ts'
import { isPreview } from '../params.ts'
import { getProcessing } from '../start.ts'
import css from './Process.module.css'
import { ProcessingAlerts } from './ProcessingAlerts.tsx'
import { ProcessingOverlay } from './ProcessingOverlay.tsx'
import { Status } from './Status.tsx'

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
  // React compares the states by identity, so `getState` must return the same object until
  // something changes. Both functions are passed without their run and must work that way.
  const { stage, status, goal, skip } = useSyncExternalStore(processing.onChange, processing.getState)
  const focused = useIsFocused()
  const hasAnimation = isBooth(processing.preferences)
  const { guestsInView = false, fileArray } = processing.params
  // A photo is mostly done before anybody asks what is going on. A film never is.
  const [isLong, setLong] = useState(!guestsInView || !fileArray)
  // Asks the run anew, since the stage may have changed during the wait. Photos already finished
  // or failed by then never show the loader.
  useWait(1000, () => processing.getState().stage === 'working' && setLong(true))
  // After a failure the loader makes room for the alert.
  const isShown = isLong && stage !== 'failed'
  useBackKey(() => true)
  // Runs again when the focus returns, so a run that finished beneath another screen is shared
  // then.
  useEffect(() => {
    // A screen over the waiting would lead on itself.
    if (focused && stage === 'finished') processing.share()
  }, [focused, stage, processing])

  // One loader for both branches: the overlay frames it, and the theme's animation falls back on
  // it.
  const loader = (
    <Status onPicture={guestsInView || hasAnimation} goal={goal}>
      {messageText(status)}
    </Status>
  )
  return (
    <div className={`${css.page} ${guestsInView || hasAnimation ? css.seeThrough : ''}`}>
      {isShown && hasAnimation && (
        <ProcessingOverlay preview={isPreview(processing.params)}>{loader}</ProcessingOverlay>
      )}
      {isShown && !hasAnimation && (
        <>
          <ThemeAnimation status={messageText(status)}>{loader}</ThemeAnimation>
          <Tile
            label={t(skip ? 'PROCESS_STOP_AI' : 'PROCESS_STOP')}
            icon="close"
            className={css.close}
            onPress={() => processing.stopWaiting()}
          />
        </>
      )}
      <ProcessingAlerts processing={processing} />
    </div>
  )
}

const withoutAnimation = ['', 'default', 'none', 'winter_holiday', 'independence_day']

/** What the event's theme plays, or the children without one. */
function ThemeAnimation({ status, children }: { status: string; children: ReactNode }) {
  const theme = usePreference('appBrandingAppThemesLanding') ?? ''
  // A turn of the device would start the animation anew.
  const animation = useMemo(
    () => (withoutAnimation.includes(theme) ? '' : processingScreen(theme, getLayoutVariant().includes('landscape'))),
    [theme],
  )
  // Keeps the source that failed, not just a flag, so that another theme's animation still gets
  // its chance.
  const [broken, setBroken] = useState('')

  // A looping animation has no end of its own, so finishing without being cancelled counts as
  // broken, and the plain loader takes over. While it plays, the loader isn't rendered, which is
  // why the status is written out separately.
  if (!animation || animation === broken) return children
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
      <output className={css.onAnimation}>{status}</output>
    </>
  )
}

import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { reset, useBackKey, useIsFocused } from '../app/navigation.ts'
import type { Routes } from '../app/screens.ts'
import { ScreenCustomBackground } from '../branding/backgrounds/ScreenCustomBackground.tsx'
import { sendLogEvent } from '../core/analytics.ts'
import { readPreferences, useFromPreferences } from '../core/preferences.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { SettingsHeader } from '../ui/SettingsHeader.tsx'
import { SettingsBottomSheet } from '../ui/sheet/SettingsBottomSheet.tsx'
import { ABANDONED, useIdle } from '../ui/useIdle.ts'
import { ShareBar } from './buttons/ShareBar.tsx'
import { getSharingTime, useCountdown, useRetakeWindow } from './countdown.ts'
import { close, finish, handleDiscard, retakeSession } from './finish.ts'
import { getSharingLook } from './look.ts'
import { SharedMedia } from './media/SharedMedia.tsx'
import css from './SharingPage.module.css'
import { getScreenSessionType } from './sharedResult.ts'
import { useQueueWatch } from './useQueueWatch.ts'

/** Shows a finished result, or an older file, and lets guests share it. */
export const SharingPage = (params: Routes['SharingPage']) => (
  // Another file is another guest's: nothing is left of the one before.
  <OpenResult key={params.mediaPath} {...params} />
)

function OpenResult(params: Routes['SharingPage']) {
  const { t } = useTranslation()
  const { mediaPath = '', fromProcessPage = false, listFiles = [], multiShare } = params
  // Of a burst its video, of a photo its mosaic is on show first. What guests share is what they see.
  const [shown, show] = useState({ usePrintableGifPath: false, useMosaicPath: !!params.mosaicPath })
  const result = { ...params, ...shown, mediaPath, sessionType: getScreenSessionType(mediaPath) }
  const { buttonBg, iconTint, textColor, ...headerLook } = useFromPreferences(getSharingLook)
  const [question, ask] = useState<'discard' | 'retake'>()
  const [zooming, zoom] = useState(false)
  const [shareStarted, setShareStarted] = useState(false)
  const leave = useLeaving()

  const counting = useIsFocused() && !question && !zooming
  const end = () => leave(() => (fromProcessPage ? finish(result) : undefined))
  useCountdown(fromProcessPage && counting, getSharingTime(params, readPreferences()), end)
  // Guests who leave an open page behind are gone: their photo must go online.
  useIdle(fromProcessPage && !counting, ABANDONED, end)
  const isRetakeOffered = useFromPreferences((now) => now.retakePhotoVideo && now.timeoutRetake !== 0)
  const canRetake = useRetakeWindow(fromProcessPage && isRetakeOffered, !!question) && !shareStarted
  useQueueWatch()
  useEffect(() => sendLogEvent('sharing', { origin: fromProcessPage ? 'session' : 'gallery' }), [fromProcessPage])
  useBackKey(() => fromProcessPage)

  return (
    <main
      className={css.page}
      style={{ '--share-bg': buttonBg, '--share-icon': iconTint, '--share-text': textColor } as CSSProperties}
    >
      <ScreenCustomBackground screen="sharing" />
      <SettingsHeader
        {...headerLook}
        transparentHeader
        smallerSize
        title={t('SHARE')}
        subtitle={multiShare ? `${listFiles.length} ${t('GALLERY_SELECTED_MEDIA')}` : undefined}
        customTextColor={textColor}
        backDisabled={!fromProcessPage || shareStarted}
        enableClose={fromProcessPage}
        enableCloseRight={!fromProcessPage}
        onClose={() => (fromProcessPage ? ask('discard') : leave(close))}
        enableConfirm={fromProcessPage}
        onConfirm={end}
      />
      <SharedMedia
        result={result}
        zooming={zooming}
        onZoom={zoom}
        onShow={show}
        onRetake={canRetake ? () => ask('retake') : undefined}
      />
      <ShareBar result={result} onShare={() => setShareStarted(fromProcessPage)} />
      <SettingsBottomSheet
        alert
        confirmAlertStyle
        show={question === 'discard'}
        title={t('CLOSE_EVENT_ALERT_TITLE')}
        value={t('SHARE_DISCARD_CONFIRMATION')}
        buttonText={t('SETTINGS_BUTTON_CONFIRM')}
        cancelText={t('BTN_CANCEL')}
        onConfirm={() =>
          leave(() => {
            handleDiscard(result)
            reset('Main')
          })
        }
        onClose={() => ask(undefined)}
      />
      <SettingsBottomSheet
        infoWindow
        show={question === 'retake'}
        title={t('SHARE_RETAKE')}
        value={t('SHARE_RETAKE_WARNING')}
        infoButtons={[
          { title: t('SHARE_RETAKE_TEXT'), alertStyle: true, onPress: () => leave(() => retakeSession(result)) },
          { title: t('BTN_CANCEL'), altStyle: true, onPress: () => ask(undefined) },
        ]}
        onClose={() => ask(undefined)}
      />
    </main>
  )
}

/** A result can be finished or discarded only once, whatever else is tapped or runs out meanwhile. */
function useLeaving() {
  const leaving = useRef(false)
  return async (action: () => unknown) => {
    if (leaving.current) return
    leaving.current = true
    try {
      await action()
    } catch (error) {
      leaving.current = false
      throw error
    }
  }
}

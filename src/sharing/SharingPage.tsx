import { useRef, useState } from 'react'
import { Background } from '../branding/backgrounds/Background.tsx'
import { ScreenCustomBackground } from '../branding/backgrounds/ScreenCustomBackground.tsx'
import { reset, useBackKey } from '../shell/navigation.ts'
import type { Routes } from '../shell/screens.ts'
import { ShareBar } from './buttons/ShareBar.tsx'
import { useRetakeWindow, useSharingTime } from './countdown.ts'
import { useFaces } from './faces/useFaces.ts'
import { close, finish, handleDiscard, retakeSession } from './finish.ts'
import { ExperienceHeader } from './header/ExperienceHeader.tsx'
import { SharingHeader } from './header/SharingHeader.tsx'
import { useSharingLook } from './look.ts'
import { SharedMedia } from './media/SharedMedia.tsx'
import { PrinterNotice } from './printer.tsx'
import { type Question, Questions } from './Questions.tsx'
import css from './SharingPage.module.css'
import { getScreenSessionType } from './sharedResult.ts'
import { useArrival } from './useArrival.ts'
import { useQueueWatch } from './useQueueWatch.ts'

/** Shows a finished result, or an older file, and lets guests share it. */
export const SharingPage = (params: Routes['SharingPage']) => (
  // Another file is another guest's: nothing is left of the one before.
  <OpenResult key={params.mediaPath} {...params} />
)

function OpenResult(params: Routes['SharingPage']) {
  const { mediaPath = '', fromProcessPage = false } = params
  // Of a burst its video, of a photo its mosaic is on show first. What guests share is what they see.
  const [shown, show] = useState({ usePrintableGifPath: false, useMosaicPath: !!params.mosaicPath })
  const result = { ...params, ...shown, mediaPath, sessionType: getScreenSessionType(mediaPath) }
  const { colors, experience } = useSharingLook(fromProcessPage)
  const [question, ask] = useState<Question>()
  const [shareStarted, setShareStarted] = useState(false)
  const [zooming, zoom] = useState(false)
  const faces = useFaces(result)
  const { leaving, leave } = useLeaving()

  const end = () => leave(() => finish(result))
  useSharingTime(result, !!question, zooming, end)
  const canRetake = useRetakeWindow(fromProcessPage, !!question) && !shareStarted
  useQueueWatch()
  useArrival(result)
  useBackKey(() => fromProcessPage)

  const discard = shareStarted ? undefined : () => ask('discard')
  const header = { onClose: fromProcessPage ? discard : () => leave(close), onConfirm: end }
  return (
    <main className={css.page} style={colors} inert={leaving}>
      {experience ? <Background usedBg={experience.background} /> : <ScreenCustomBackground screen="sharing" />}
      {experience ? (
        <ExperienceHeader {...header} look={experience} />
      ) : (
        <SharingHeader {...header} result={result} faces={faces} />
      )}
      <SharedMedia
        result={result}
        faces={faces}
        zooming={zooming}
        onZoom={zoom}
        onShow={show}
        onRetake={canRetake ? () => ask('retake') : undefined}
      />
      <ShareBar result={result} onShare={(keeps) => keeps && setShareStarted(fromProcessPage)} isClear={!!experience} />
      <PrinterNotice />
      <Questions
        question={question}
        onDiscard={() =>
          leave(() => {
            handleDiscard(result)
            reset('Main')
          })
        }
        onRetake={() => leave(() => retakeSession(result))}
        onClose={() => ask(undefined)}
      />
    </main>
  )
}

/** A result can be finished or discarded only once, whatever else is tapped or runs out meanwhile. */
function useLeaving() {
  const [leaving, setLeaving] = useState(false)
  const isLeaving = useRef(false)
  function set(leaving: boolean) {
    isLeaving.current = leaving
    setLeaving(leaving)
  }
  async function leave(action: () => unknown) {
    if (isLeaving.current) return
    set(true)
    try {
      await action()
    } catch (error) {
      set(false)
      throw error
    }
  }
  return { leaving, leave }
}

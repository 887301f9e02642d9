import type { ReactNode } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import type { SessionRun, SessionState } from '../../session/SessionRun.ts'
import { useCountdownSounds } from '../../session/shots/countdown/Countdown.tsx'
import { pages } from '../../session/stagePages.tsx'
import type { Stage } from '../../session/stages.ts'
import { LookAtTv } from '../LookAtTv.tsx'
import css from './MeanwhileOnBooth.module.css'

/** In the others the guests have something to do on the booth's own screen. */
export const whileLookingUp: readonly Stage[] = [
  'preparing',
  'televisionStart',
  'countdown',
  'recording',
  'capture',
  'interlude',
  'nextPhoto',
  'televisionEnd',
  'ended',
]

/** What guests still read there, or do: they wait for a camera, and end a video. */
const onBooth: readonly Stage[] = ['preparing', 'recording', 'capture']

type Props = {
  session: SessionRun
  state: SessionState
  /** The camera only delivers what is drawn somewhere. */
  unseen: ReactNode
}

/** The booth's own screen while everybody looks at the television. */
export function MeanwhileOnBooth({ session, state, unseen }: Props) {
  const { t } = useTranslation()
  const { stage, count } = state
  useCountdownSounds(count)
  const Page = pages[stage]
  return (
    <>
      <div className={css.unseen}>{unseen}</div>
      <LookAtTv>
        {stage !== 'ended' && (
          <button type="button" onClick={() => session.onBack(true)}>
            {t('BTN_CANCEL')}
          </button>
        )}
      </LookAtTv>
      {onBooth.includes(stage) && (
        <div className={stage === 'recording' ? undefined : css.below}>
          <Page key={stage} session={session} state={state} answer={(choices) => session.answer(stage, choices)} />
        </div>
      )}
    </>
  )
}

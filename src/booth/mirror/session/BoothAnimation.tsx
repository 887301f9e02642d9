import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { findFile } from '../../../core/media/ownFiles.ts'
import { type Preferences, readPreferences } from '../../../core/preferences.ts'
import type { OwnFiles } from '../../../core/records.ts'
import { playSound } from '../../../platform/browser/sounds.ts'
import type { SessionRun } from '../../../session/SessionRun.ts'
import { Scene } from '../../../ui/media/Scene.tsx'
import { experienceFolder } from '../../experience/paths.ts'
import { findRecording } from '../findRecording.ts'
import type { SpokenLine } from '../paths.ts'
import css from './BoothAnimation.module.css'

type Props = {
  session: SessionRun
  /** What may play, the best first. */
  choose: (preferences: Readonly<Preferences>) => OwnFiles[]
  /** What the booth says meanwhile. */
  line?: SpokenLine
  /** Called once it has played, or when there is nothing to play. */
  onEnd: () => void
  /** Shows when there is nothing to play, and ends by itself. */
  children?: ReactNode
}

/** Fills the screen in a mirror booth's session, from its first moment on: nothing shows between one and the next. */
export function BoothAnimation({ session, choose, line, onEnd, children }: Props) {
  const [choices] = useState(() => choose(readPreferences()))
  const found = useAnswer(find, choices, line)
  const begin = useEffectEvent(() => {
    if (!found) return
    // Without anything to see, the next sound would cut it short.
    if (found.recording && (found.file || children)) session.silence = playSound(found.recording)
    if (!found.file && !children) onEnd()
  })
  useEffect(() => begin(), [found])
  return (
    <div className={css.ground}>
      {found?.file ? (
        <Scene
          address={found.file}
          resizeMode={found.file.startsWith(experienceFolder) ? 'cover' : 'contain'}
          once
          onEnd={onEnd}
        />
      ) : (
        found && children
      )}
    </div>
  )
}

async function find(choices: readonly OwnFiles[], line?: SpokenLine) {
  const [file, recording] = await Promise.all([findFile(choices), line && findRecording(line)])
  return { file, recording }
}

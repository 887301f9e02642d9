import { useEffect, useState } from 'react'
import { photosLeft, spokenLine } from '../../../booth/mirror/paths.ts'
import { useWait } from '../../../core/clock.ts'
import { drawFile } from '../../../core/media/ownFiles.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { useAnswer } from '../../../core/useAnswer.ts'
import { playSound } from '../../../platform/browser/sounds.ts'
import { exists } from '../../../platform/files.ts'
import type { PageProps } from '../../stagePages.tsx'
import { countShotsDue } from '../stepAfterShot.ts'
import { PhotosLeftOverlay } from './PhotosLeftOverlay.tsx'

/** Between two photos the guests read how many are still to come. A mirror booth plays and says something instead. */
export const Interlude = (props: PageProps) =>
  readPreferences().mirrorBoothEnabled ? <Transition {...props} /> : <PhotosLeft {...props} />

const countLeft = ({ session, state }: PageProps) =>
  countShotsDue(session.sessionType, state.layout, readPreferences()) - state.shots.length

function PhotosLeft(props: PageProps) {
  const [file] = useState(() => drawFile(readPreferences().inBetweenScreen))
  useWait(1500, props.answer)
  return <PhotosLeftOverlay file={file} left={countLeft(props)} />
}

function Transition(props: PageProps) {
  const { session, answer } = props
  const [file] = useState(() => {
    const { photoTransitionScreenMirrorboothFile, mirrorboothAppThemesLanding } = readPreferences()
    return drawFile(photoTransitionScreenMirrorboothFile) ?? photosLeft(mirrorboothAppThemesLanding, countLeft(props))
  })
  const isThere = useAnswer(exists, file)
  useEffect(() => {
    const line = spokenLine('compliment', readPreferences())
    // It may last longer than the transition, but not than the session.
    if (line) session.signal.addEventListener('abort', playSound(line))
  }, [session])
  if (isThere === undefined) return null
  // Without a pause the guests would still stand as they did.
  return isThere ? <PhotosLeftOverlay file={file} onEnd={answer} /> : <PhotosLeft {...props} />
}

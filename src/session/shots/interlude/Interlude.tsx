import { useState } from 'react'
import { photosLeft } from '../../../booth/mirror/paths.ts'
import { BoothAnimation } from '../../../booth/mirror/session/BoothAnimation.tsx'
import { useWait } from '../../../core/clock.ts'
import { drawFile } from '../../../core/media/ownFiles.ts'
import { readPreferences } from '../../../core/preferences.ts'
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

/** Without one the guests would still stand as they did, so they read how many are left. */
const Transition = (props: PageProps) => (
  <BoothAnimation
    session={props.session}
    choose={({ photoTransitionScreenMirrorboothFile, mirrorboothAppThemesLanding }) => [
      photoTransitionScreenMirrorboothFile,
      photosLeft(mirrorboothAppThemesLanding, countLeft(props)),
    ]}
    line="compliment"
    onEnd={props.answer}
  >
    <PhotosLeft {...props} />
  </BoothAnimation>
)

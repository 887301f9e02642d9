// What a mirror booth plays before, between and after the photos of a session. An experience booth has the first of them.
import type { Preferences } from '../../../core/preferences.ts'
import type { OwnFiles } from '../../../core/records.ts'
import type { PageProps } from '../../../session/stagePages.tsx'
import { chooseBoothFiles } from '../../chooseBoothFiles.ts'
import { readyOfExperience } from '../../experience/paths.ts'
import { areYouReadyMB, greatJobMB, type SpokenLine, strikeAPose } from '../paths.ts'
import { BoothAnimation } from './BoothAnimation.tsx'

const plays = (choose: (preferences: Readonly<Preferences>) => OwnFiles[], line?: SpokenLine) =>
  function Animation({ session, answer }: PageProps) {
    return <BoothAnimation session={session} choose={choose} line={line} onEnd={answer} />
  }

export const AreYouReady = plays((now) =>
  chooseBoothFiles(now, now.areYouReadyScreenMirrorboothFile, readyOfExperience, areYouReadyMB),
)
/** Just before the first countdown. */
export const Compliment = plays((now) => [strikeAPose(now.mirrorboothAppThemesLanding)], 'strikeAPose')
/** After each photo, where the operator has files for it. */
export const InBetweenCompliment = plays((now) => [now.complimentScreenMirrorboothFile], 'compliment')
export const GreatJobOverlay = plays(
  (now) => [now.greatJobScreenMirrorboothFile, greatJobMB(now.mirrorboothAppThemesLanding)],
  'compliment',
)

import { type ReactNode, useState } from 'react'
import { chooseBoothFiles } from '../../booth/chooseBoothFiles.ts'
import { processingOfExperience } from '../../booth/experience/paths.ts'
import { processingMB } from '../../booth/mirror/paths.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { isJSON } from '../../core/media/fileTypes.ts'
import { findFile } from '../../core/media/ownFiles.ts'
import { readPreferences } from '../../core/preferences.ts'
import { Scene } from '../../ui/media/Scene.tsx'

type Props = {
  /** The operator tries out video effects, outside of any experience. */
  preview: boolean
  /** What shows where there is no animation, and when one has ended before the work: guests must see that it goes on. */
  children: ReactNode
}

/** What a mirror booth or an experience booth plays while guests wait. */
export function ProcessingOverlay({ preview, children }: Props) {
  const file = useAnswer(findAnimation, preview)
  const [over, setOver] = useState(false)
  if (file === undefined) return null
  if (!file) return children
  const loops = isJSON(file) && readPreferences().experienceBoothEnabled
  const end = () => setOver(true)
  return (
    <Scene address={file} resizeMode={loops ? 'cover' : 'contain'} once={!loops} onBroken={end} onEnd={end}>
      {over && children}
    </Scene>
  )
}

function findAnimation(preview: boolean) {
  const now = readPreferences()
  const preferences = preview ? { ...now, experienceSessionData: null } : now
  return findFile(
    chooseBoothFiles(preferences, now.processingMediaScreenMirrorboothFile, processingOfExperience, processingMB),
  )
}

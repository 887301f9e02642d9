import { useEffect, useState } from 'react'
import { removeShots, type Shot } from '../../../devices/cameras.ts'
import type { SessionRun } from '../../SessionRun.ts'
import type { PageProps } from '../../stagePages.tsx'
import { useAbandoned } from '../../useAbandoned.ts'
import { OverlaySelectorOverlay } from './OverlaySelectorOverlay.tsx'

/** The guests choose a design, in which they see themselves as soon as the camera is there. */
export function ChooseTemplate({ session, answer }: PageProps) {
  const [preview, setPreview] = useState<Shot>()
  useEffect(() => {
    takePreview(session).then(setPreview)
  }, [session])
  useAbandoned(session)
  return (
    <OverlaySelectorOverlay
      sessionType={session.sessionType}
      onPress={(templateIndex, overlayURL) => answer({ templateIndex, overlayURL })}
      onClose={() => session.onBack(true)}
      previewFile={preview?.path ? preview : null}
    />
  )
}

/** None of guests who have left meanwhile, however late the camera is. */
async function takePreview({ camera, signal }: SessionRun) {
  if (!(await camera.getReady()) || signal.aborted) return undefined
  const photo = await camera.takePhoto()
  if (photo && signal.aborted) removeShots([photo])
  return signal.aborted ? undefined : photo
}

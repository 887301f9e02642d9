import { useEffect, useState } from 'react'
import type { Shot } from '../../devices/cameras.ts'
import type { PageProps } from '../pages.tsx'
import { OverlaySelectorOverlay } from './OverlaySelectorOverlay.tsx'

/** The guests choose a design, in which they see themselves as soon as the camera is there. */
export function ChooseTemplate({ session, answer }: PageProps) {
  const [preview, setPreview] = useState<Shot>()
  useEffect(() => {
    session.camera.getReady().then(async (ready) => ready && setPreview(await session.camera.takePhoto()))
  }, [session])
  return (
    <OverlaySelectorOverlay
      sessionType={session.sessionType}
      onPress={(templateIndex, overlayURL) => answer({ templateIndex, overlayURL })}
      onClose={() => session.onBack(true)}
      previewFile={preview?.path ? preview : null}
    />
  )
}

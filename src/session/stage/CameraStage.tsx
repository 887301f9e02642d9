import type { ReactNode } from 'react'
import { Background } from '../../branding/backgrounds/Background.tsx'
import type { KalvionSessionType } from '../../core/enums.ts'
import type { TemplateAndOverlay } from '../../core/media/templates.ts'
import { usePreference } from '../../core/preferences.ts'
import { useScreenSize } from '../../ui/useScreenSize.ts'
import css from './CameraStage.module.css'
import { getCameraContainerProperties, getCameraViewProperties, isPortrait, showsFrameLive } from './geometry.ts'
import { Overlay } from './Overlay.tsx'
import { Shadow } from './Shadow.tsx'
import { TemplateBackground } from './TemplateBackground.tsx'

type Props = {
  sessionType: KalvionSessionType
  layout: TemplateAndOverlay
  photosTaken: number
  /** Address of the template's frame; empty for none. */
  selectedOverlay: string
  /** The live picture, and its width by its height. */
  children: ReactNode
  shape?: number
}

/** The live picture as the next photo will show it: behind its mask, its background and its frame. */
export function CameraStage({
  sessionType,
  layout: { template, backgroundURL },
  photosTaken,
  selectedOverlay,
  children,
  shape = 16 / 9,
}: Props) {
  const area = useScreenSize()
  const showsOverlays = usePreference('showOverlaysOnSession')
  if (!template) return <div className={css.stage} />

  const { slot, canvas } = getCameraViewProperties(sessionType, template, photosTaken, area)
  return (
    <div className={css.stage}>
      <Background relative />
      <div className={css.picture} style={getCameraContainerProperties(slot, shape)}>
        {children}
      </div>
      <Shadow slot={slot} area={area} />
      {canvas && backgroundURL && isPortrait(area) && (
        <TemplateBackground background={backgroundURL} canvas={canvas} slot={slot} area={area} />
      )}
      {showsOverlays && showsFrameLive(sessionType, template) && (
        <Overlay sessionType={sessionType} template={template} selectedOverlay={selectedOverlay} area={area} />
      )}
    </div>
  )
}

import type { ReactNode } from 'react'
import type { KalvionSessionType } from '../core/enums.ts'
import { usePreference } from '../core/preferences.ts'
import css from './CameraStage.module.css'
import { coverPlace, getCameraContainerProperties, getPhotoPlace, isPortrait, showsFrameLive } from './geometry.ts'
import { Overlay } from './Overlay.tsx'
import { Shadow } from './Shadow.tsx'
import { TemplateBackground } from './TemplateBackground.tsx'
import type { TemplateAndOverlay } from './templates.ts'
import { useScreenSize } from './useScreenSize.ts'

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

  const { slot, canvas } = getPhotoPlace(sessionType, template, photosTaken, area)
  const portrait = isPortrait(area)
  const { scale } = getCameraContainerProperties(sessionType, template, portrait, area.height, area.width)
  return (
    <div className={css.stage}>
      <div className={css.picture} style={coverPlace(slot, shape)}>
        {children}
      </div>
      <Shadow sessionType={sessionType} template={template} photosTaken={photosTaken} area={area} />
      {canvas && backgroundURL && portrait && scale < 1 && (
        <TemplateBackground background={backgroundURL} canvas={canvas} slot={slot} area={area} />
      )}
      {showsOverlays && showsFrameLive(sessionType, template) && (
        <Overlay sessionType={sessionType} template={template} selectedOverlay={selectedOverlay} area={area} />
      )}
    </div>
  )
}

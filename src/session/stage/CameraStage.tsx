import type { ReactNode } from 'react'
import { Background } from '../../branding/backgrounds/Background.tsx'
import type { KalvionSessionType } from '../../core/enums.ts'
import type { TemplateAndOverlay } from '../../core/media/templates.ts'
import { usePreference } from '../../core/preferences.ts'
import { useOwnSize } from '../../ui/useOwnSize.ts'
import css from './CameraStage.module.css'
import {
  type CameraViewProperties,
  getCameraContainerProperties,
  getCameraViewProperties,
  getSelfieSlot,
  isPortrait,
  showsFrameLive,
} from './geometry.ts'
import { Overlay } from './Overlay.tsx'
import { Shadow } from './Shadow.tsx'
import { TemplateBackground } from './TemplateBackground.tsx'

type Props = {
  sessionType: KalvionSessionType
  layout: TemplateAndOverlay
  photosTaken: number
  /** Address of the template's frame; empty for none. */
  selectedOverlay: string
  /** The live picture or a photo, and its width by its height. One without fills the place. */
  children: ReactNode
  shape?: number
  /** It has no place in a design yet. */
  fillsScreen?: boolean
  /** Nothing lies around it: the event's background is that of the booth's own screen. */
  onBlack?: boolean
}

/** A picture as the result will show it: behind its mask, its background and its frame. It fills its parent. */
export function CameraStage({
  sessionType,
  layout: { template, backgroundURL },
  photosTaken,
  selectedOverlay,
  children,
  shape,
  fillsScreen,
  onBlack,
}: Props) {
  const [stage, area] = useOwnSize()
  const showsOverlays = usePreference('showOverlaysOnSession')
  if (!template || !area) return <div ref={stage} className={css.stage} />

  const { slot, canvas }: CameraViewProperties = fillsScreen
    ? { slot: getSelfieSlot(template, area, shape) }
    : getCameraViewProperties(sessionType, template, photosTaken, area)
  return (
    <div ref={stage} className={css.stage}>
      {!onBlack && <Background relative />}
      <div className={css.design}>
        <div
          className={css.picture}
          style={getCameraContainerProperties(fillsScreen ? { left: 0, top: 0, ...area } : slot, shape)}
        >
          {children}
        </div>
        <Shadow slot={slot} area={area} />
        {canvas && backgroundURL && isPortrait(area) && (
          <TemplateBackground background={backgroundURL} canvas={canvas} slot={slot} area={area} />
        )}
        {showsOverlays && !fillsScreen && showsFrameLive(sessionType, template) && (
          <Overlay sessionType={sessionType} template={template} selectedOverlay={selectedOverlay} area={area} />
        )}
      </div>
    </div>
  )
}

/*
 * Draws the camera picture behind the main screen, either filling it or fitted to a session's
 * template. The preferences go through chooseLiveOverlay, whose session type and index find the
 * template; its slot then places the picture, the shadow and, where showsFrameLive allows, the
 * overlay. The camera is told to rest while the screen lacks focus.
 */
import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useCamera } from '../../../devices/camera/useCamera.tsx'
import {
  getCameraContainerProperties,
  getCameraViewProperties,
  isPortrait,
  showsFrameLive,
} from '../../../session/stage/geometry.ts'
import { Overlay } from '../../../session/stage/Overlay.tsx'
import { Shadow } from '../../../session/stage/Shadow.tsx'
import { useTemplateAndOverlay } from '../../../session/useTemplateAndOverlay.ts'
import { useIsFocused } from '../../../shell/navigation.ts'
import { useScreenSize } from '../../../ui/useScreenSize.ts'
import css from './LiveView.module.css'
import { chooseLiveOverlay } from './liveOverlay.ts'

/** The live picture behind the main screen: it fills the screen, or shows what a session's template will hold. */
export function LiveView() {
  const focused = useIsFocused()
  const area = useScreenSize()
  const cameraType = usePreference('camera')
  const framed = usePreference('showOverlaysLiveviewBg')
  const { sessionType, templateIndex, selectedOverlay, highSpeed } = useFromPreferences(chooseLiveOverlay)
  const { template } = useTemplateAndOverlay(sessionType, templateIndex)
  // The session that guests start, and whoever else lies above, finds the camera free.
  const camera = useCamera(cameraType, framed ? 'contain' : 'cover', false, !focused, highSpeed)

  // Without a session type, or with the setting off, the plain picture is enough. The hooks above
  // must stay ahead of these returns, because React needs them in the same order on each render.
  if (!sessionType || !framed) return <div className={css.live}>{camera.cameraComponent()}</div>
  // Until there is a template no slot can be computed, so the area stays empty.
  if (!template) return <div className={css.live} />
  const { slot } = getCameraViewProperties(sessionType, template, 0, area)
  return (
    <div className={css.live}>
      <div
        className={css.picture}
        style={isPortrait(area) ? getCameraContainerProperties(slot, camera.shape ?? 1) : {}}
      >
        {camera.cameraComponent()}
      </div>
      <Shadow slot={slot} area={area} />
      {showsFrameLive(sessionType, template) && (
        <Overlay sessionType={sessionType} template={template} selectedOverlay={selectedOverlay} area={area} />
      )}
    </div>
  )
}

import { CameraType, type KalvionSessionType } from '../../core/enums.ts'
import type { Size } from '../../core/media/boxes.ts'
import { usePreference } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { fileAddress } from '../../platform/files.ts'
import css from './CameraStage.module.css'
import { getOverlaySize } from './geometry.ts'

type Props = {
  sessionType: KalvionSessionType
  template: TemplateLayout
  /** Address of the frame; empty for none. */
  selectedOverlay: string
  area: Size
}

/** The template's frame, so over the live picture that guests see themselves in it. It fills its parent. */
export function Overlay({ sessionType, template, selectedOverlay, area }: Props) {
  const camera = usePreference('camera')
  const mirrored = usePreference('mirrorOverlayPreview') && camera === CameraType.FRONT
  if (!selectedOverlay) return null
  const size = getOverlaySize(sessionType, template, area)
  return (
    <div className={css.overlay}>
      <img src={fileAddress(selectedOverlay)} alt="" className={mirrored ? css.mirrored : ''} style={size} />
    </div>
  )
}

import type { Box, Size } from '../../core/media/boxes.ts'
import { fileAddress } from '../../platform/files.ts'
import css from './CameraStage.module.css'

type Props = {
  /** Address of the picture behind the photo. */
  background: string
  /** Where the template lies on the screen, and in it the photo, which stays open. */
  canvas: Box
  slot: Box
  area: Size
}

/** The picture that will lie behind the photo, around the live picture. */
export function TemplateBackground({ background, canvas, slot, area }: Props) {
  const whole = `M0 0H${area.width}V${area.height}H0Z`
  const hole = `M${slot.left} ${slot.top}h${slot.width}v${slot.height}h${-slot.width}Z`
  return (
    <div className={css.background} style={{ clipPath: `path(evenodd, "${whole}${hole}")` }}>
      <img src={fileAddress(background)} alt="" style={canvas} />
    </div>
  )
}

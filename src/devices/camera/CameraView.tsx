import type { LiveCamera } from '../../platform/camera.ts'
import css from './CameraView.module.css'

type Props = { camera: LiveCamera; resizeMode: 'contain' | 'cover' }

/** The live picture. It fills its parent. */
export function CameraView({ camera: { stream, format }, resizeMode }: Props) {
  return (
    <video
      ref={(video) => {
        if (video && video.srcObject !== stream) video.srcObject = stream
      }}
      className={`${css.view} ${format.side === 'front' ? css.mirror : ''}`}
      style={{ objectFit: resizeMode }}
      autoPlay
      muted
      playsInline
    />
  )
}

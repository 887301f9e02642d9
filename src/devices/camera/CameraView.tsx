import { useLayoutEffect, useRef } from 'react'
import type { LiveCamera } from '../../platform/devices/camera.ts'
import css from './CameraView.module.css'

type Props = { camera: LiveCamera; resizeMode: 'contain' | 'cover' }

/** The live picture. It fills its parent. */
export function CameraView({ camera: { stream, format }, resizeMode }: Props) {
  const video = useRef<HTMLVideoElement>(null)
  useLayoutEffect(() => {
    const view = video.current
    if (!view) return
    view.srcObject = stream
    return () => {
      // A view that is gone would hold on to its last picture, and the camera stops when too many are held.
      view.srcObject = null
    }
  }, [stream])
  return (
    <video
      ref={video}
      className={`${css.view} ${format.side === 'front' ? css.mirror : ''}`}
      style={{ objectFit: resizeMode }}
      autoPlay
      muted
      playsInline
    />
  )
}

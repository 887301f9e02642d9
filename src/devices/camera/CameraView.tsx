import { useLayoutEffect, useRef } from 'react'
import type { LiveCamera } from '../../platform/devices/camera.ts'
import css from './CameraView.module.css'

type Props = {
  camera: LiveCamera
  resizeMode: 'contain' | 'cover'
  /** Called with the camera at its first picture, and without one when there is none any more. */
  onSeen?: (camera?: LiveCamera) => void
}

/** The live picture. It fills its parent. */
export function CameraView({ camera, resizeMode, onSeen }: Props) {
  const { stream, format } = camera
  const video = useRef<HTMLVideoElement>(null)
  useLayoutEffect(() => {
    const view = video.current
    if (!view) return
    view.srcObject = stream
    return () => {
      // A view that is gone would hold on to its last picture, and the camera stops when too many are held.
      view.srcObject = null
      onSeen?.()
    }
  }, [stream, onSeen])
  return (
    <video
      ref={video}
      className={`${css.view} ${format.side === 'front' ? css.mirror : ''}`}
      style={{ objectFit: resizeMode }}
      autoPlay
      muted
      playsInline
      onLoadedData={() => onSeen?.(camera)}
    />
  )
}

import { type ReactNode, useState } from 'react'
import { TransformComponent, TransformWrapper } from 'react-zoom-pan-pinch'
import { BrokenFile } from '../../ui/media/film/BrokenFile.tsx'
import css from './ZoomablePicture.module.css'

type Props = {
  address: string
  /** Told when fingers begin to zoom or move the picture, and when they leave it. */
  onZoom: (zooming: boolean) => void
  /** Lies over the picture, and is zoomed with it. */
  children?: ReactNode
}

/** A picture as large as its place, and up to three times as large between two fingers. */
export function ZoomablePicture({ address, onZoom, children }: Props) {
  const [broken, setBroken] = useState(false)
  const [zoomed, setZoomed] = useState(false)
  const begin = () => onZoom(true)
  const end = () => onZoom(false)
  const picture = (
    <img
      className={css.picture}
      src={address}
      alt=""
      hidden={broken}
      onLoad={({ currentTarget: { style, naturalWidth, naturalHeight } }) => {
        style.setProperty('--ratio', String(naturalWidth / naturalHeight))
        setBroken(false)
      }}
      onError={() => setBroken(true)}
    />
  )
  if (broken) {
    return (
      <>
        <BrokenFile />
        {/* It is asked for again when the device host has been away. */}
        {picture}
      </>
    )
  }
  return (
    <TransformWrapper
      maxScale={3}
      centerOnInit
      centerZoomedOut
      // In the middle at once, also when the screen turns.
      autoAlignment={{ animationTime: 0 }}
      doubleClick={{ mode: 'toggle' }}
      onTransform={(_, { scale }) => setZoomed(scale > 1)}
      onPinchStart={begin}
      onPinchStop={end}
      onZoomStart={begin}
      onZoomStop={end}
      // A picture that fits its place stays there: what the finger does is a swipe or a tap.
      onPanning={() => zoomed && begin()}
      onPanningStop={end}
    >
      <TransformComponent
        wrapperClass={`${css.place} ${zoomed ? css.zoomed : ''}`}
        wrapperProps={{ onTouchCancel: end }}
      >
        {picture}
        {children}
      </TransformComponent>
    </TransformWrapper>
  )
}

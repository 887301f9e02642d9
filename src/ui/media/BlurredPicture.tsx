import { useLayoutEffect, useRef } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { decodePicture } from './atHand.ts'

type Props = {
  address: string
  /** The place that it fills. */
  width: number
  height: number
  className?: string
}

const BLUR = 45
/** It is drawn so much smaller: nobody sees it, and it costs nothing. */
const SMALLER = 9
/** Larger than its place, so that no edge fades. */
const LARGER = 1.25

/** A picture that is blurred once: a style would do so again whenever something moves above it. */
export function BlurredPicture({ address, className, ...place }: Props) {
  const picture = useAnswer(decodePicture, address)
  const canvas = useRef<HTMLCanvasElement>(null)
  const width = Math.ceil(place.width / SMALLER)
  const height = Math.ceil(place.height / SMALLER)

  useLayoutEffect(() => {
    const pen = canvas.current?.getContext('2d')
    pen?.clearRect(0, 0, width, height)
    if (!pen || !picture?.naturalWidth) return
    const { naturalWidth, naturalHeight } = picture
    const scale = LARGER * Math.max(width / naturalWidth, height / naturalHeight)
    const [across, down] = [naturalWidth * scale, naturalHeight * scale]
    pen.filter = `blur(${BLUR / SMALLER}px)`
    pen.drawImage(picture, (width - across) / 2, (height - down) / 2, across, down)
  }, [picture, width, height])
  return <canvas ref={canvas} className={className} width={width} height={height} />
}

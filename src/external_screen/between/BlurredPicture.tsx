import { useLayoutEffect, useRef } from 'react'
import { useAnswer } from '../../core/useAnswer.ts'
import { decodePicture } from '../../ui/media/atHand.ts'
import { useTelevisionSize } from '../window/TurnedBox.tsx'
import css from './Background.module.css'

const BLUR = 45
/** It is drawn so much smaller: nobody sees it, and the television has it at no cost. */
const SMALLER = 9
/** Larger than its place, so that no edge fades. */
const LARGER = 1.25

/** A picture that fills the television, blurred once: a style would do so again whenever something moves above it. */
export function BlurredPicture({ address }: { address: string }) {
  const picture = useAnswer(decodePicture, address)
  const canvas = useRef<HTMLCanvasElement>(null)
  const television = useTelevisionSize()
  const width = Math.ceil(television.width / SMALLER)
  const height = Math.ceil(television.height / SMALLER)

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
  return <canvas ref={canvas} className={css.blurred} width={width} height={height} />
}

/*
 * Paints picture layers onto one canvas and remembers which are there, so that a new tile costs
 * one picture and not the whole wall. That memory outlives a change of size while the canvas
 * doesn't, so the parent has to remount it for another size.
 */
import { useEffect, useRef } from 'react'
import type { Size } from '../../../core/media/boxes.ts'
import { drawPicture } from '../../photo/brush.ts'
import { withPictures } from '../../photo/draw.ts'
import type { PictureLayer } from '../../photo/layers.ts'

type Props = Size & { layers: readonly PictureLayer[] }

/** Loads and draws each picture once. As pictures of the page, those of a large wall would fill its memory. */
export function TilesView({ width, height, layers }: Props) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const drawn = useRef(new Set<string>())

  useEffect(() => {
    const pen = canvas.current?.getContext('2d')
    if (!pen) return
    let isCurrent = true
    const wanted = new Map(layers.map((layer) => [JSON.stringify(layer), layer]))
    // A single tile can't be taken off the canvas, so once a drawn layer is no longer wanted,
    // everything is wiped and drawn again.
    if (!drawn.current.size || [...drawn.current].some((key) => !wanted.has(key))) {
      drawn.current.clear()
      pen.reset()
      // The reset drops the transform too.
      pen.scale(devicePixelRatio, devicePixelRatio)
      pen.imageSmoothingQuality = 'high'
    }
    const missing = [...wanted].flatMap(([key, layer]) => (drawn.current.has(key) ? [] : [layer]))

    async function paint(pen: CanvasRenderingContext2D) {
      for await (const { layer, picture } of withPictures(missing)) {
        // What an outdated run leaves out isn't noted as drawn, so the next run loads it.
        if (!isCurrent) return
        if (layer.kind !== 'picture' || !picture) continue
        drawPicture(pen, picture, layer)
        drawn.current.add(JSON.stringify(layer))
      }
    }
    paint(pen)
    return () => {
      isCurrent = false
    }
  }, [layers])

  const [across, down] = [width, height].map((points) => Math.round(points * devicePixelRatio))
  return <canvas ref={canvas} width={across} height={down} style={{ width, height }} />
}

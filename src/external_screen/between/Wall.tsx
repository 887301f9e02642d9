import { MosaicWall } from '../../processing/mosaic/wall/MosaicWall.tsx'
import { TurnedBox, useTelevisionSize } from '../window/TurnedBox.tsx'
import css from './Wall.module.css'

/** Around the wall, in the television's units. */
const EDGE = 10

/** The photo mosaic as it fills. */
export function Wall() {
  const { width, height, scale } = useTelevisionSize()
  const measure = (side: number) => (side - 2 * EDGE) * scale
  return (
    <TurnedBox>
      <div className={css.wall}>
        {/* In the television's own pixels, or its many small pictures would be drawn too small and enlarged. */}
        <div style={{ zoom: 1 / scale }}>
          <MosaicWall kind="television" width={measure(width)} height={measure(height)} />
        </div>
      </div>
    </TurnedBox>
  )
}

import { type ReactNode, useSyncExternalStore } from 'react'
import { getTelevisionSize, onTelevision } from '../../platform/devices/television.ts'
import { layoutVariant } from '../../ui/layout.ts'
import { getTurn, useTelevision } from '../modes.ts'

/** The shorter side of every television. It is seen from further away than the booth, so everything is drawn larger. */
const SHORT_SIDE = 540

/** The width and height of the picture as people see it, in units of which the shorter side has 540. */
export function useTelevisionSize() {
  const { width, height } = useSyncExternalStore(onTelevision, getTelevisionSize)
  const scale = Math.min(width, height) / SHORT_SIDE
  const [across, down] = getTurn(useTelevision()) ? [height, width] : [width, height]
  return { width: across / scale, height: down / scale, scale }
}

/** Fills the television with a view that is drawn upright, also on one that stands on its side. */
export function TurnedBox({ children }: { children: ReactNode }) {
  const turn = getTurn(useTelevision())
  const { width, height, scale } = useTelevisionSize()
  const style = {
    position: 'absolute',
    top: '50%',
    left: '50%',
    width,
    height,
    transform: `translate(-50%, -50%) rotate(${turn}deg) scale(${scale})`,
  } as const
  return (
    <div data-layout={layoutVariant(width, height)} style={style}>
      {children}
    </div>
  )
}

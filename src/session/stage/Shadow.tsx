import type { Box, Size } from '../../core/media/boxes.ts'
import css from './CameraStage.module.css'
import { getShadowSize } from './geometry.ts'

/** Darkens what the next photo will not show. */
export function Shadow({ slot, area }: { slot: Box; area: Size }) {
  const borderWidth = getShadowSize(slot, area)
    .map((bar) => `calc(${bar}px + 50vmax)`)
    .join(' ')
  return <div className={css.shadow} style={{ borderWidth }} />
}

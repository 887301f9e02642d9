import type { KalvionSessionType } from '../core/enums.ts'
import type { TemplateLayout } from '../core/records.ts'
import css from './CameraStage.module.css'
import { getShadowSize, type Size } from './geometry.ts'

type Props = {
  sessionType: KalvionSessionType
  template: TemplateLayout
  /** Photos of the session so far: the next one's place stays open. */
  photosTaken: number
  area: Size
}

/** Darkens what the next photo will not show. It fills its parent. */
export function Shadow({ sessionType, template, photosTaken, area }: Props) {
  const { top, right, bottom, left } = getShadowSize(sessionType, template, photosTaken, area)
  return <div className={css.shadow} style={{ borderWidth: `${top}px ${right}px ${bottom}px ${left}px` }} />
}

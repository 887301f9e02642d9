/*
 * Picks an animation once, keeps it through later renders, and hands it the answer as onEnd: the
 * animation ends this stage, not a timer here.
 */
import { useState } from 'react'
import { pickOne } from '../../core/values/random.ts'
import type { PageProps } from '../../session/stagePages.tsx'
import { TvAnimation } from '../animations/TvAnimation.tsx'
import css from './ExternalSessionView.module.css'

/** Calls the guests together, with one of two animations. */
export function PreAnimSequence({ answer }: PageProps) {
  const [slot] = useState(() => pickOne(['presession1', 'presession2'] as const))
  return <div className={css.alone}>{slot && <TvAnimation slot={slot} onEnd={answer} />}</div>
}

/*
 * Lets a finger or the arrow keys choose hue and saturation on one surface; brightness changes
 * only when it was 0. No state is held here: the colour comes from the owner, and every change
 * goes back as a whole new one. A drag reports through onChange and ends in onCommit, while a key
 * commits at once.
 */
import type { KeyboardEvent, PointerEvent } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import css from './ColorPickerOverlay.module.css'
import type { Hsva } from './hsva.ts'

type Props = {
  color: Hsva
  /** Follows the finger. */
  onChange: (color: Hsva) => void
  /** The finger was lifted. */
  onCommit: (color: Hsva) => void
}

/**
 * A captured pointer may leave the panel, so shares are cut to between 0 and 1.
 */
const within = (share: number) => Math.min(1, Math.max(0, share))

/** Hue from left to right, saturation from bottom to top. */
export function ColorPanel({ color, onChange, onCommit }: Props) {
  const { t } = useTranslation()
  // On black every hue looks the same: whoever chooses one there wants to see it.
  const pick = (h: number, s: number): Hsva => ({ ...color, h: within(h / 360) * 360, s: within(s), v: color.v || 1 })

  function at({ currentTarget, clientX, clientY }: PointerEvent) {
    // In a panel 200 wide and 100 high, a touch 50 from the left and 25 from the top gives hue 90
    // and saturation 0.75.
    const { left, top, width, height } = currentTarget.getBoundingClientRect()
    return pick(((clientX - left) / width) * 360, 1 - (clientY - top) / height)
  }

  function step(event: KeyboardEvent) {
    const steps: Record<string, [number, number]> = {
      ArrowLeft: [-5, 0],
      ArrowRight: [5, 0],
      ArrowUp: [0, 0.05],
      ArrowDown: [0, -0.05],
    }
    const move = steps[event.key]
    if (!move) return
    // Keeps the arrows from scrolling the page too.
    event.preventDefault()
    onCommit(pick(color.h + move[0], color.s + move[1]))
  }

  return (
    <div
      className={css.panel}
      role="slider"
      aria-label={t('SETTING_CAMERA_COLOR')}
      aria-valuenow={Math.round(color.h)}
      aria-valuemax={360}
      aria-valuetext={`${Math.round(color.h)}°, ${Math.round(color.s * 100)} %`}
      tabIndex={0}
      onKeyDown={step}
      onPointerDown={(event) => {
        // Capture keeps the moves coming from outside the panel, and tells a drag from a mouse
        // that only hovers.
        event.currentTarget.setPointerCapture(event.pointerId)
        onChange(at(event))
      }}
      onPointerMove={(event) => {
        if (event.currentTarget.hasPointerCapture(event.pointerId)) onChange(at(event))
      }}
      onPointerUp={(event) => {
        if (event.currentTarget.hasPointerCapture(event.pointerId)) onCommit(at(event))
      }}
    >
      <span className={css.thumb} style={{ left: `${color.h / 3.6}%`, top: `${100 - color.s * 100}%` }} />
    </div>
  )
}

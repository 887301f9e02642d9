/*
 * Draws one marker as a slider button and turns pointers and arrow keys into places from 0 to 1.
 * It keeps no place of its own: `onMove` asks for one, and the new `place` comes back as a prop. A
 * drag runs from `hold` through `drag` to `letGo`, all tied to the pointer noted in `held`.
 */
import { type KeyboardEvent, type PointerEvent, type RefObject, useRef } from 'react'
import css from './RangeSlider.module.css'

type Props = {
  label: string
  place: number
  track: RefObject<HTMLDivElement | null>
  onMove: (to: number) => void
  onRelease: () => void
}

/** How far above or below it a finger may be and still hold the marker. */
const TOLERANCE = 200

const steps = new Map([
  ['ArrowLeft', -0.01],
  ['ArrowDown', -0.01],
  ['ArrowRight', 0.01],
  ['ArrowUp', 0.01],
])

export function MarkerRangeSlider({ label, place, track, onMove, onRelease }: Props) {
  const held = useRef<{ x: number; y: number; place: number; pointer: number }>(undefined)

  function hold({ clientX: x, clientY: y, currentTarget, pointerId: pointer }: PointerEvent) {
    // A second finger can't take over a marker that is held.
    if (held.current) return
    currentTarget.setPointerCapture(pointer)
    held.current = { x, y, place, pointer }
  }

  function drag({ clientX, clientY, currentTarget, pointerId }: PointerEvent) {
    const { current: from } = held
    if (from?.pointer !== pointerId || !track.current) return
    // Giving up the capture leads to `letGo`, so the marker is released at the last place asked
    // for.
    if (Math.abs(clientY - from.y) > TOLERANCE) return currentTarget.releasePointerCapture(pointerId)
    // The marker's own width is no way to go.
    const way = track.current.clientWidth - (currentTarget as HTMLElement).offsetWidth
    // Counted from where the hold began, so rounding never adds up: on a way of 200, 40 to the
    // right of 0.2 asks for 0.4.
    onMove(from.place + (clientX - from.x) / way)
  }

  function letGo({ pointerId }: PointerEvent) {
    if (held.current?.pointer !== pointerId) return
    held.current = undefined
    onRelease()
  }

  function press(event: KeyboardEvent) {
    const step = steps.get(event.key)
    if (!step) return
    event.preventDefault()
    onMove(place + step)
    // Each key press is a whole move, so it is released at once.
    onRelease()
  }

  return (
    <button
      type="button"
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(place * 100)}
      className={css.marker}
      onPointerDown={hold}
      onPointerMove={drag}
      onLostPointerCapture={letGo}
      onKeyDown={press}
    />
  )
}

import { type PointerEvent, type RefObject, useRef } from 'react'

/** Below this a movement is a tap that wasn't quite still. */
const SLACK = 10
/** From here on the sheet goes when it is let go. */
const FAR = 80

/** Lets a finger pull the sheet down by its header. It follows the finger, and is dismissed when pulled far enough. */
export function useDragDown(sheet: RefObject<HTMLElement | null>, onDismiss: () => void) {
  const start = useRef<number>(undefined)

  const distance = ({ clientY }: PointerEvent) => Math.max(0, clientY - (start.current ?? clientY))

  function move(pulled: number) {
    if (!sheet.current) return
    sheet.current.toggleAttribute('data-dragged', pulled > 0)
    sheet.current.style.translate = pulled > 0 ? `0 ${pulled}px` : ''
  }

  return {
    onPointerDown(event: PointerEvent) {
      start.current = (event.target as Element).closest('header') ? event.clientY : undefined
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      const pulled = distance(event)
      if (pulled <= SLACK) return
      event.currentTarget.setPointerCapture(event.pointerId)
      move(pulled)
    },
    onPointerUp(event: PointerEvent) {
      const pulled = distance(event)
      start.current = undefined
      if (pulled > FAR) onDismiss()
      move(0)
    },
    onPointerCancel() {
      start.current = undefined
      move(0)
    },
  }
}

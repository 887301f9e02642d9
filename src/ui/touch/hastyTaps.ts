import { findPressed, notePressed } from './underFinger.ts'

/** So soon after a tap, another one at the same place is meant for what lay there then. */
const HASTY = 700
/** A finger doesn't hit the same point twice. */
const SAME_PLACE = 30

type Finger = { id: number; wasThere: (target: Element) => boolean }

/**
 * Drops a tap that would hit what has only just come into view: another screen, a sheet, the next row. Its finger had come
 * down before, or it is the second of two quick ones.
 */
export function dropHastyTaps() {
  let last = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0, target: null as Element | null }
  /** The newest first. On a busy machine the next one comes down before the click of the last. */
  let fingers: Finger[] = []

  function come({ pointerId: id, pointerType, clientX, clientY, target }: PointerEvent) {
    const isSame = notePressed(target as Element)
    // One that slips to the next key presses that, as long as the first is still where it was.
    const wasThere = (target: Element) => isSame(target) || isSame(document.elementFromPoint(clientX, clientY))
    // A mouse presses nothing that has changed under it.
    fingers = pointerType === 'mouse' ? [] : [{ id, wasThere }, ...fingers.slice(0, 3)]
  }
  window.addEventListener('pointerdown', come, true)

  /** Who looks through pictures taps again and again, though each one comes with an arrow of its own. */
  const goesOn = (target: Element) => target.matches('[data-again]') && target.ariaLabel === last.target?.ariaLabel

  const isHasty = ({ timeStamp, clientX, clientY }: MouseEvent, target: Element, finger?: Finger) =>
    finger?.wasThere(target) === false ||
    (target !== last.target &&
      !goesOn(target) &&
      timeStamp - last.time < HASTY &&
      Math.hypot(clientX - last.x, clientY - last.y) < SAME_PLACE)

  function look(event: PointerEvent) {
    // Keys and scripts press buttons too.
    if (event.detail === 0 || !(event.target instanceof Element)) return
    const target = findPressed(event.target)
    const finger = fingers.find(({ id }) => id === event.pointerId)
    const hasty = isHasty(event, target, finger)
    last = { time: event.timeStamp, x: event.clientX, y: event.clientY, target: hasty ? last.target : target }
    if (!hasty) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }
  window.addEventListener('click', look, true)
  // On a slow machine people see only now what came of it.
  window.addEventListener('click', () => {
    last.time = performance.now()
  })

  // A field takes the focus before the click, and the keyboard comes up.
  function keepFocus(event: MouseEvent) {
    if (event.target instanceof Element && isHasty(event, findPressed(event.target), fingers[0])) event.preventDefault()
  }
  window.addEventListener('mousedown', keepFocus, true)
}

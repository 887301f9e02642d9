/** So soon after a tap, another one at the same place is meant for what lay there then. */
const HASTY = 700
/** A finger doesn't hit the same point twice. */
const SAME_PLACE = 30

/** Drops a second tap that would hit what has come into view since the first: another screen, a sheet, the next row. */
export function dropHastyTaps() {
  let last = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0, target: null as Element | null }

  function look(event: MouseEvent) {
    const { timeStamp: time, clientX: x, clientY: y, detail } = event
    // Keys and scripts press buttons too.
    if (detail === 0 || !(event.target instanceof Element)) return
    const target = findPressed(event.target)
    const isClose = time - last.time < HASTY && Math.hypot(x - last.x, y - last.y) < SAME_PLACE
    const isHasty = isClose && target !== last.target
    last = { time, x, y, target: isHasty ? last.target : target }
    if (!isHasty) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }
  window.addEventListener('click', look, true)
}

/** What the tap is for. A tap on a label presses its field, and is told of both. */
function findPressed(element: Element) {
  const found = element.closest('button, a, input, label, [role]') ?? element
  return found instanceof HTMLLabelElement ? (found.control ?? found) : found
}

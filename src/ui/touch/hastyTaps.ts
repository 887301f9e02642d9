/** So soon after a tap, another one at the same place is meant for what lay there then. */
const HASTY = 700
/** A finger doesn't hit the same point twice. */
const SAME_PLACE = 30

/** Drops a second tap that would hit what has come into view since the first: another screen, a sheet, the next row. */
export function dropHastyTaps() {
  let last = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0, target: null as Element | null }

  const isHasty = ({ timeStamp, clientX, clientY }: MouseEvent, target: Element) =>
    target !== last.target &&
    timeStamp - last.time < HASTY &&
    Math.hypot(clientX - last.x, clientY - last.y) < SAME_PLACE

  function look(event: MouseEvent) {
    // Keys and scripts press buttons too.
    if (event.detail === 0 || !(event.target instanceof Element)) return
    const target = findPressed(event.target)
    const hasty = isHasty(event, target)
    last = { time: event.timeStamp, x: event.clientX, y: event.clientY, target: hasty ? last.target : target }
    if (!hasty) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }
  window.addEventListener('click', look, true)

  // A field takes the focus before the click, and the keyboard comes up.
  function keepFocus(event: MouseEvent) {
    if (event.target instanceof Element && isHasty(event, findPressed(event.target))) event.preventDefault()
  }
  window.addEventListener('mousedown', keepFocus, true)
}

/** What the tap is for. A tap on a label presses its field, and is told of both. */
function findPressed(element: Element) {
  const found = element.closest('button, a, input, label, [role]') ?? element
  return found instanceof HTMLLabelElement ? (found.control ?? found) : found
}

/** What a tap there is for. A tap on a label presses its field, and is told of both. */
export function findPressed(element: Element) {
  const found = element.closest('button') ?? element.closest('a, input, label, [role]') ?? element
  return found instanceof HTMLLabelElement ? (found.control ?? found) : found
}

/**
 * Notes what a finger has come down on. The answered function says whether something else is the same: also when it was
 * merely drawn anew, but not when it came with another screen.
 */
export function notePressed(element: Element) {
  const pressed = findPressed(element)
  const { parentElement: place } = pressed
  const name = nameOf(pressed)
  return (now: Element | null) => {
    const found = now && findPressed(now)
    if (!found || found === pressed) return !!found
    return !pressed.isConnected && !!place?.isConnected && found.parentElement === place && nameOf(found) === name
  }
}

const nameOf = ({ localName, ariaLabel, textContent }: Element) => `${localName} ${ariaLabel ?? textContent}`

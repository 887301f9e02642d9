/** Marks the root element while somebody uses a mouse. Only then the styles show its pointer: most booths have none. */
export function followMouse() {
  const root = document.documentElement
  function look({ pointerType, movementX, movementY }: PointerEvent) {
    if (pointerType !== 'mouse') root.removeAttribute('data-mouse')
    // What moves under a pointer that rests is reported too.
    else if (movementX || movementY) root.setAttribute('data-mouse', '')
  }
  for (const sign of ['pointermove', 'pointerdown'] as const) window.addEventListener(sign, look, true)
}

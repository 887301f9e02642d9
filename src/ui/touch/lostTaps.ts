import { after, ofDevice } from '../../core/clock.ts'

/** In points. A finger that goes further doesn't mean to tap. */
const SLIP = 30
/** Milliseconds. Nor does a hand that rests longer. */
const LONGEST = 3000
/** By then the browser has told of a tap, or never will. */
const SOON = 60
/** What has scrolled so lately still glides. */
const GLIDES = 100

type Finger = { x: number; y: number; time: number; button: Element | null }

/**
 * Presses the buttons whose taps the browser ignores: while another hand is on the screen or something else glides on, and
 * when the finger slips a little.
 */
export function pressLostTaps() {
  const fingers = new Map<number, Finger>()
  let moved: Event | undefined
  let scrolled = { time: Number.NEGATIVE_INFINITY, area: null as Node | null }
  let clicks = 0
  let pressed = false

  const isTap = ({ x, y, time, button }: Finger, { clientX, clientY }: Touch, now: number) =>
    now - time < LONGEST &&
    Math.hypot(clientX - x, clientY - y) < SLIP &&
    // A tap on what glides only stops it.
    !(scrolled.time > time - GLIDES && scrolled.area?.contains(button))

  const listeners = {
    scroll({ timeStamp: time, target }: Event) {
      scrolled = { time, area: target as Node }
    },
    touchstart({ changedTouches, timeStamp: time }: TouchEvent) {
      pressed = false
      moved = undefined
      for (const { identifier, clientX: x, clientY: y, target } of changedTouches)
        fingers.set(identifier, { x, y, time, button: (target as Element).closest('button, a') })
    },
    touchmove(event: TouchEvent) {
      moved = event
    },
    touchend({ changedTouches, timeStamp }: TouchEvent) {
      // The page has zoomed or moved something with them.
      if (moved?.defaultPrevented) fingers.clear()
      for (const touch of changedTouches) {
        const finger = fingers.get(touch.identifier)
        fingers.delete(touch.identifier)
        if (!finger?.button || !isTap(finger, touch, timeStamp)) continue
        const { button } = finger
        // Two fingers on one button are one tap.
        for (const [other, { button: its }] of fingers) if (its === button) fingers.delete(other)
        const before = clicks
        after(ofDevice(SOON), () => {
          if (clicks === before) press(button, touch)
        })
      }
    },
    touchcancel: () => fingers.clear(),
    click(event: PointerEvent) {
      if (!event.isTrusted || event.pointerType !== 'touch') return
      clicks += 1
      if (!pressed) return
      // The machine is so busy that it comes later still.
      event.preventDefault()
      event.stopImmediatePropagation()
    },
  }
  for (const [name, listener] of Object.entries(listeners))
    window.addEventListener(name, listener as EventListener, { capture: true, passive: name !== 'click' })

  /** As the browser would. */
  function press(button: Element, { clientX, clientY }: Touch) {
    const target = document.elementFromPoint(clientX, clientY)
    // Something else may have come up.
    if (!target || !button.contains(target)) return
    pressed = true
    const tell = (type: string) =>
      target.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, detail: 1, clientX, clientY }))
    // A text field loses the focus, and with it the keyboard.
    if (tell('mousedown')) (document.activeElement as HTMLElement | null)?.blur()
    tell('mouseup')
    tell('click')
  }
}

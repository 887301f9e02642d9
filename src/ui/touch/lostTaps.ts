import { notePressed } from './underFinger.ts'

/** In points. A finger that goes further doesn't mean to tap. */
const SLIP = 15
/** Milliseconds. Nor does a hand that rests longer. */
const LONGEST = 600
/** Milliseconds. What comes down on two buttons within this time is a flat hand. */
const AT_ONCE = 50
/** Milliseconds. So long what was flung may glide on, also where nobody sees it. */
const GLIDE = 2000
/** Milliseconds. So soon after a tap, another one on its button is the second of a double tap. */
const DOUBLE = 500

type Point = { x: number; y: number }

type Finger = Point & {
  time: number
  target: Element
  /** Another one is there too. */
  beside: boolean
  afterFling: boolean
  button?: { place: Point; isSame: (now: Element) => boolean }
  /** Its hand has turned out to rest, or to move something. */
  pressesNothing: boolean
}

const isNear = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y) < SLIP
const toPoint = ({ clientX: x, clientY: y }: Touch) => ({ x, y })
const findButton = (element: Element | null) => element?.closest('button:enabled')

/** It stays where it is while a pressed button is drawn smaller. */
function findMiddle(element: Element) {
  const { x, y, width, height } = element.getBoundingClientRect()
  return { x: x + width / 2, y: y + height / 2 }
}

/**
 * Presses the buttons whose taps the browser ignores: beside another hand, and while something glides on. All other taps are
 * the browser's. None is answered twice: the browser is told to ignore the touch before its button is pressed.
 */
export function pressLostTaps() {
  const fingers = new Map<number, Finger>()
  let flung = Number.NEGATIVE_INFINITY
  let gliding: Element | null = null
  let last = { time: Number.NEGATIVE_INFINITY, taps: 0, isSame: (_: Element) => false }

  function come({ touches, changedTouches, timeStamp: time }: TouchEvent) {
    for (const touch of changedTouches) {
      const target = touch.target as Element
      const afterFling = time - flung < GLIDE
      const finger: Finger = { ...toPoint(touch), time, target, beside: false, afterFling, pressesNothing: false }
      const button = findButton(target)
      // A tap on a list that glides only stops it, and the browser knows best whether it does.
      if (button && !(afterFling && gliding && glidesWith(gliding, button))) {
        finger.button = { place: findMiddle(button), isSame: notePressed(button) }
        for (const other of fingers.values())
          if (other.button && !other.button.isSame(button) && time - other.time < AT_ONCE)
            other.pressesNothing = finger.pressesNothing = true
      }
      fingers.set(touch.identifier, finger)
      // Once the target has been drawn anew, nobody else is told.
      target.addEventListener('touchend', leave as EventListener, { passive: false })
    }
    if (touches.length > 1) for (const finger of fingers.values()) finger.beside = true
  }

  function move({ changedTouches, timeStamp: time }: TouchEvent) {
    for (const touch of changedTouches) {
      const finger = fingers.get(touch.identifier)
      // A hand that rests trembles.
      if (!finger || isNear(finger, toPoint(touch))) continue
      // Of two fingers that zoom, one may stay where it is.
      for (const other of fingers.values())
        if (Math.abs(other.time - finger.time) < AT_ONCE) other.pressesNothing = true
      flung = time
    }
  }

  function leave(event: TouchEvent) {
    for (const touch of event.changedTouches) {
      const finger = fingers.get(touch.identifier)
      fingers.delete(touch.identifier)
      if (!finger?.button || finger.pressesNothing) continue
      const rests = finger.beside && event.timeStamp - finger.time > LONGEST
      if (rests || !isNear(finger, toPoint(touch))) continue
      // The browser presses it, or may do so since it can't be told to ignore the touch.
      if (!finger.beside && !(finger.afterFling && event.cancelable)) continue
      const button = findAgain(finger.button, toPoint(touch))
      if (!button) continue
      // Two fingers on one button are one tap, and a hand that was there before only rests.
      for (const other of fingers.values())
        if (other.button?.isSame(button) || other.time < finger.time) other.pressesNothing = true
      event.preventDefault()
      const goesOn = event.timeStamp - last.time < DOUBLE && last.isSame(button)
      last = { time: event.timeStamp, taps: goesOn ? last.taps + 1 : 1, isSame: finger.button.isSame }
      press(button, touch, last.taps)
    }
  }

  const listeners = {
    touchstart: come,
    touchmove: move,
    touchcancel: () => fingers.clear(),
    scroll({ target }: Event) {
      gliding = target as Element
    },
    scrollend({ target }: Event) {
      if (target === gliding) gliding = null
    },
  }
  for (const [name, listener] of Object.entries(listeners))
    window.addEventListener(name, listener as EventListener, { capture: true, passive: true })
}

/** What sticks to an edge of the list stays there, and so does what lies over it. */
function glidesWith(list: Element, element: Element | null): boolean {
  if (!element || element === list) return !!element
  return !/sticky|fixed/.test(getComputedStyle(element).position) && glidesWith(list, element.parentElement)
}

/** Something else may have come up, or another hand may have moved the button. */
function findAgain({ place, isSame }: NonNullable<Finger['button']>, point: Point) {
  // The browser takes a finger beside a button for one on it.
  const there = [point, place].map(({ x, y }) => findButton(document.elementFromPoint(x, y)))
  return there.find((button) => button && isSame(button) && isNear(place, findMiddle(button)))
}

/** As the browser would. */
function press(button: Element, { clientX, clientY }: Touch, detail: number) {
  const tell = (type: string) =>
    button.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, detail, clientX, clientY }))
  // A text field loses the focus, and with it the keyboard.
  if (tell('mousedown')) (document.activeElement as HTMLElement | null)?.blur()
  tell('mouseup')
  tell('click')
}

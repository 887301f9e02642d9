import { useEffect, useState } from 'react'
import { after } from '../../core/clock.ts'
import type { TextField } from './typeInto.ts'

/** Its screen draws no keyboard for it. */
const needsKeyboard = ':is(input, textarea):read-write:not([inputmode="none"])'

/** The text field that a finger has opened, until somebody uses a real keyboard. */
export function useTouchedField() {
  const [field, setField] = useState<TextField>()

  useEffect(() => {
    let byFinger = false
    let pressed = false
    let stop = () => {}

    function look() {
      const inUse = document.activeElement?.matches(needsKeyboard) ? (document.activeElement as TextField) : undefined
      // A mouse calls no keyboard, but may use one that is there.
      setField((open) => (byFinger || inUse === open ? inUse : undefined))
    }
    /** The screen changes its height then: what is being tapped must not move away before. */
    function lookSoon() {
      stop()
      if (!pressed) stop = after(0, look)
    }

    const listeners = {
      pointerdown: ({ pointerType }: PointerEvent) => {
        byFinger = pointerType !== 'mouse'
      },
      mousedown: () => {
        pressed = true
      },
      mouseup: () => {
        pressed = false
        lookSoon()
      },
      focusin: lookSoon,
      focusout: lookSoon,
      keydown: ({ isTrusted }: KeyboardEvent) => {
        if (!isTrusted) return
        byFinger = false
        setField(undefined)
      },
    }
    const end = new AbortController()
    for (const [name, listener] of Object.entries(listeners))
      window.addEventListener(name, listener as EventListener, { capture: true, signal: end.signal })
    return () => {
      stop()
      end.abort()
    }
  }, [])

  return field
}

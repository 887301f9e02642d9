// The on-screen keyboard of a touch device. Where the system shows none, it counts as hidden for ever.
import { useSyncExternalStore } from 'react'

type VirtualKeyboard = EventTarget & { boundingRect: DOMRect; overlaysContent: boolean; hide: () => void }
const keyboard = (globalThis.navigator as { virtualKeyboard?: VirtualKeyboard } | undefined)?.virtualKeyboard
// Only then does it tell its size. The window keeps its own, and with it the layout.
if (keyboard) keyboard.overlaysContent = true

/** How much of the page it covers, in pixels; 0 while it is hidden. */
export const getKeyboardHeight = () => keyboard?.boundingRect.height ?? 0

/** Answers the function that removes the listener. */
export function onKeyboard(listener: () => void) {
  keyboard?.addEventListener('geometrychange', listener)
  return () => keyboard?.removeEventListener('geometrychange', listener)
}

export const useKeyboardHeight = () => useSyncExternalStore(onKeyboard, getKeyboardHeight)

/** Ends typing. */
export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
  keyboard?.hide()
}

// The on-screen keyboard: the system's, or the booth's own where the system has none. Styles read its height from
// `--keyboard-height`.
import { useSyncExternalStore } from 'react'
import { createListeners } from '../../core/listeners.ts'

type VirtualKeyboard = EventTarget & { boundingRect: DOMRect; overlaysContent: boolean; hide: () => void }
const system = (globalThis.navigator as { virtualKeyboard?: VirtualKeyboard } | undefined)?.virtualKeyboard
// Only then does it tell its size. The window keeps its own, and with it the layout.
if (system) system.overlaysContent = true
system?.addEventListener('geometrychange', tell)

const listeners = createListeners()
let drawnHeight = 0
// Chromium on Linux brings none. Some tablets only call themselves that, and show theirs.
let systemHasOne = !globalThis.navigator?.userAgent.includes('X11; Linux')

function tell() {
  if (system?.boundingRect.height) systemHasOne = true
  document.documentElement.style.setProperty('--keyboard-height', `${getKeyboardHeight()}px`)
  listeners.tell()
}

/** How much of the page it covers, in pixels; 0 while it is hidden. */
export const getKeyboardHeight = () => Math.max(system?.boundingRect.height ?? 0, drawnHeight)

/** Answers the function that removes the listener. */
const onKeyboard = listeners.add

export const useKeyboardHeight = () => useSyncExternalStore(onKeyboard, getKeyboardHeight)

/** Whether the system shows one for each text field, so that the booth needs to draw none. */
export const useSystemHasKeyboard = () => useSyncExternalStore(onKeyboard, () => systemHasOne)

/** Told by the booth's own, in pixels. */
export function setDrawnHeight(height: number) {
  drawnHeight = height
  tell()
}

/** Ends typing. */
export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
  system?.hide()
}

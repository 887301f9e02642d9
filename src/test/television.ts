import { onTestFinished } from 'vitest'
import { updatePreferences } from '../core/preferences.ts'
import { hasTelevision, showTelevision } from '../platform/devices/television.ts'

const own = { left: 0, top: 0, width: 1280, height: 800 }
/** The page asks for them once. */
const displays = Object.assign(new EventTarget(), { currentScreen: own, screens: [own] })

function setDisplays(...screens: (typeof own)[]) {
  displays.screens = screens
  displays.dispatchEvent(new Event('screenschange'))
}

/**
 * Connects a television, switched on: a frame in the test's page. Answers its document, and what pulls it out again.
 * `screenshot` of the frame shows what people see.
 */
export async function connectTelevision({ width = 960, height = 540 } = {}) {
  window.getScreenDetails = async () => displays
  const frame = document.createElement('iframe')
  // Taps go through it, to the booth.
  frame.style.cssText = `position: fixed; z-index: 9; inset: 0; pointer-events: none; width: ${width}px; height: ${height}px; border: 0`
  document.body.append(frame)
  const { open } = window
  window.open = () => frame.contentWindow
  updatePreferences({ externalScreen: true })
  const stop = showTelevision()
  setDisplays(own, { left: own.width, top: 0, width, height })
  const unplug = () => setDisplays(own)
  onTestFinished(() => {
    unplug()
    stop()
    frame.remove()
    window.open = open
  })
  while (!hasTelevision()) await new Promise((resolve) => setTimeout(resolve))
  return { frame, television: frame.contentDocument as Document, unplug }
}

import type { driveChromium } from '../internet/drivenChromium.ts'

type Opened = { sessionId: string; targetInfo: { targetId: string; openerId?: string } }

/** Before a page's own scripts: what would open a window leads on in the same one. */
export const stayInOneWindow = `
  window.open = (address) => {
    if (address) location = address
    return window
  }
  addEventListener('click', ({ target }) => target.closest?.('[target]')?.removeAttribute('target'), true)`

/**
 * Closes what neither `npm start` nor the booth's page has opened. Web pages that people read may open others, as tabs in
 * front of the booth, and so does a keyboard: without any button, they would stay there.
 */
export function keepOwnWindows({ call, events }: ReturnType<typeof driveChromium>) {
  let booth: string | undefined
  /** A new window waits for this. It may be gone again before it hears anything. */
  function look({ sessionId, targetInfo: { targetId, openerId } }: Opened) {
    const tell = (method: string, params = {}) => void call(method, params, sessionId).catch(() => {})
    booth ??= targetId
    if (openerId === booth) {
      tell('Page.enable')
      // Also in a page that somebody's developer tools have let go on already.
      tell('Page.addScriptToEvaluateOnNewDocument', { source: stayInOneWindow, runImmediately: true })
    } else if (targetId !== booth) call('Target.closeTarget', { targetId }).catch(() => {})
    tell('Runtime.runIfWaitingForDebugger')
  }
  events.on('Target.attachedToTarget', look)
  const filter = [{ type: 'page' }]
  return call('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true, filter })
}

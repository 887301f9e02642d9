import type { driveChromium } from '../internet/drivenChromium.ts'

type Opened = { sessionId: string; targetInfo: { targetId: string; openerId?: string; openerFrameId?: string } }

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
  /** The window that each of the booth's frames has opened. */
  const windows = new Map<string | undefined, { sessionId: string; targetId: string }>()
  const close = (targetId: string) => void call('Target.closeTarget', { targetId }).catch(() => {})
  /** A new window waits for this. It may be gone again before it hears anything. */
  function look({ sessionId, targetInfo: { targetId, openerId, openerFrameId } }: Opened) {
    const tell = (method: string, params = {}) => void call(method, params, sessionId).catch(() => {})
    booth ??= targetId
    if (targetId === booth) tell('Page.enable')
    else if (openerId === booth) {
      windows.set(openerFrameId, { sessionId, targetId })
      tell('Page.enable')
      // Also in a page that somebody's developer tools have let go on already.
      tell('Page.addScriptToEvaluateOnNewDocument', { source: stayInOneWindow, runImmediately: true })
    } else close(targetId)
    tell('Runtime.runIfWaitingForDebugger')
  }
  events.on('Target.attachedToTarget', look)
  // A window goes with the frame that has opened it. The booth's page can't close one that hangs, or that shows a page of
  // Chromium's own: the warning about a certificate leads to one.
  events.on('Page.frameDetached', ({ frameId }: { frameId: string }) => {
    const opened = windows.get(frameId)
    windows.delete(frameId)
    if (!opened) return
    // As long as somebody looks into a page that hangs, Chromium waits for it.
    call('Target.detachFromTarget', { sessionId: opened.sessionId }).catch(() => {})
    close(opened.targetId)
  })
  const filter = [{ type: 'page' }]
  return call('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true, filter })
}

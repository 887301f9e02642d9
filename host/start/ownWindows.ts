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
  /** The windows of web pages, each with the frame of the booth's page that has opened it. */
  const webPages = new Map<string, Opened>()
  const close = (targetId: string) => void call('Target.closeTarget', { targetId }).catch(() => {})
  /** A new window waits for this. It may be gone again before it hears anything. */
  function look(opened: Opened) {
    const { sessionId, targetInfo } = opened
    const { targetId, openerId, openerFrameId } = targetInfo
    const tell = (method: string, params = {}) => void call(method, params, sessionId).catch(() => {})
    booth ??= targetId
    if (targetId === booth) tell('Page.enable')
    else if (openerId === booth) {
      // The television's window is opened without a frame, and outlasts the page.
      if (openerFrameId && openerFrameId !== booth) webPages.set(openerFrameId, opened)
      tell('Page.enable')
      // Also in a page that somebody's developer tools have let go on already.
      tell('Page.addScriptToEvaluateOnNewDocument', { source: stayInOneWindow, runImmediately: true })
    } else close(targetId)
    tell('Runtime.runIfWaitingForDebugger')
  }
  events.on('Target.attachedToTarget', look)

  // A web page's window goes with its frame. The booth's page can't close one that hangs, or that shows a page of
  // Chromium's own: the warning about a certificate leads to one.
  function closeWebPage(frameId: string) {
    const opened = webPages.get(frameId)
    webPages.delete(frameId)
    if (!opened) return
    // As long as somebody looks into a page that hangs, Chromium waits for it.
    call('Target.detachFromTarget', { sessionId: opened.sessionId }).catch(() => {})
    close(opened.targetInfo.targetId)
  }
  events.on('Page.frameDetached', ({ frameId }: { frameId: string }) => closeWebPage(frameId))
  // The booth's page was loaded anew: its frames are gone without a word.
  events.on('Page.frameNavigated', ({ frame }: { frame: { id: string } }) => {
    if (frame.id === booth) for (const frameId of webPages.keys()) closeWebPage(frameId)
  })
  const filter = [{ type: 'page' }]
  return call('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true, filter })
}

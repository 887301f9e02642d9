import type { driveChromium } from '../internet/drivenChromium.ts'

type Opened = { targetInfo: { type: string; targetId: string; openerId?: string } }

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
export async function keepOwnWindows({ call, events }: ReturnType<typeof driveChromium>) {
  let booth: string | undefined
  async function look({ targetInfo: { type, targetId, openerId } }: Opened) {
    if (type !== 'page') return
    booth ??= targetId
    if (targetId === booth) return
    if (openerId !== booth) return call('Target.closeTarget', { targetId })
    const { sessionId } = await call<{ sessionId: string }>('Target.attachToTarget', { targetId, flatten: true })
    await call('Page.enable', {}, sessionId)
    // Guests would see this machine's files.
    await call('Page.setInterceptFileChooserDialog', { enabled: true }, sessionId)
    const script = { source: stayInOneWindow, runImmediately: true }
    return call('Page.addScriptToEvaluateOnNewDocument', script, sessionId)
  }
  // It may have closed by itself.
  events.on('Target.targetCreated', (opened) => look(opened).catch(() => {}))
  await call('Target.setDiscoverTargets', { discover: true })
}

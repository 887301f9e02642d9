import type { Size } from '../../src/core/media/boxes.ts'
import type { Paths } from '../paths.ts'
import { stayInOneWindow } from '../start/ownWindows.ts'
import { createDrivenPage, type DrivenPage, type OnReport } from './drivenPage.ts'

export type Point = { x: number; y: number }

/** Keys without a character, as the browser names them, with the codes that pages may look at. */
const namedKeys: Record<string, { code: number; text?: string } | undefined> = {
  Backspace: { code: 8 },
  Tab: { code: 9 },
  Enter: { code: 13, text: '\r' },
  Escape: { code: 27 },
  End: { code: 35 },
  Home: { code: 36 },
  ArrowLeft: { code: 37 },
  ArrowUp: { code: 38 },
  ArrowRight: { code: 39 },
  ArrowDown: { code: 40 },
  Delete: { code: 46 },
}

/** A page that the booth draws into its own: it comes as pictures, and is sent what fingers and keys do. */
export const createDrawnPage = (paths: Paths, left: AbortSignal) => {
  const { open, close } = createDrivenPage(paths, left)
  let page: DrivenPage | undefined
  let size: Size
  let screencast: number
  /** A page that has gone needs no answer. */
  const send = (method: string, params: object) => void page?.call(method, params).catch(() => {})
  const applySize = () => send('Emulation.setDeviceMetricsOverride', { ...size, deviceScaleFactor: 0, mobile: false })

  async function prepare(opened: DrivenPage, onPicture: (picture: string) => void) {
    page = opened
    const { call, events } = opened
    const { userAgent } = await call<{ userAgent: string }>('Browser.getVersion')
    await call('Emulation.setUserAgentOverride', { userAgent: userAgent.replace('Headless', '') })
    // Nobody would see a second window, and pictures of the first would stop.
    await call('Page.addScriptToEvaluateOnNewDocument', { source: stayInOneWindow })
    await call('Page.setLifecycleEventsEnabled', { enabled: true })
    applySize()
    events.on('Page.screencastFrame', ({ data, sessionId }) => {
      screencast = sessionId
      onPicture(data)
    })
    events.on('Page.lifecycleEvent', function begin({ name }) {
      // Pictures from before would be empty.
      if (name !== 'firstContentfulPaint') return
      events.off('Page.lifecycleEvent', begin)
      send('Page.startScreencast', { format: 'jpeg', quality: 85 })
    })
  }

  return {
    /**
     * Opens the page with a script, as the hidden page does. Pictures are JPEG files in base64. Each asks for a call of
     * `next`: a page that draws slowly gets fewer.
     */
    draw: (
      address: string,
      script: string,
      { scale, ...given }: Size & { scale: number },
      onReport: OnReport,
      onPicture: (picture: string) => void,
    ) => {
      page = undefined
      size = given
      const flags = [
        // Many sign-in pages refuse a browser that says it is driven.
        '--disable-blink-features=AutomationControlled',
        '--hide-scrollbars',
        // Set by the protocol instead, pictures stay small and blurred.
        `--force-device-scale-factor=${scale}`,
      ]
      return open(address, script, onReport, { flags, prepare: (opened) => prepare(opened, onPicture) })
    },
    next: () => send('Page.screencastFrameAck', { sessionId: screencast }),
    resize: (next: Size) => {
      size = next
      applySize()
    },

    /** A finger, and where it is unless it has left. */
    touch: (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', point?: Point) =>
      send('Input.dispatchTouchEvent', { type, touchPoints: point ? [point] : [] }),
    /** A mouse's wheel. */
    scroll: (point: Point, deltaX: number, deltaY: number) =>
      send('Input.dispatchMouseEvent', { type: 'mouseWheel', ...point, deltaX, deltaY }),
    /** A single character, or the name of a key without one. */
    press: (key: string) => {
      const { code, text = undefined } = namedKeys[key] ?? { text: key }
      const params = { key, code: code && key, windowsVirtualKeyCode: code }
      send('Input.dispatchKeyEvent', { type: text ? 'keyDown' : 'rawKeyDown', ...params, text })
      send('Input.dispatchKeyEvent', { type: 'keyUp', ...params })
    },
    close,
  }
}

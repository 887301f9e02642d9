// The television: a second window of this page, on the display beside the booth's own.
import { every } from '../../core/clock.ts'
import { createListeners } from '../../core/listeners.ts'
import { debugLog } from '../../core/log/debugLog.ts'

type Display = { left: number; top: number; width: number; height: number }
type Displays = EventTarget & { screens: readonly Display[]; currentScreen: Display }
declare global {
  interface Window {
    getScreenDetails(): Promise<Displays>
  }
  interface FullscreenOptions {
    screen?: Display
  }
}

let place: HTMLElement | undefined
/**
 * Whatever is drawn in here shows on the television. While there is none it stays alive out of sight: a session that is
 * paced by the television goes on when somebody pulls the cable.
 */
export function getPlace() {
  place ??= document.createElement('div')
  return place
}

/** Displays come, go, move and mirror each other, and not all of it is told. */
const LOOK_AGAIN = 500

let displays: Displays | undefined
let asked: Promise<void> | undefined
let stopLooking = () => {}
let view: Window | undefined
/** Where the window belongs, and where it could not be put. */
let wanted = ''
let refused = ''
let size = { width: 1, height: 1 }
const changes = createListeners()

/** Whether people can see a television now. */
export const hasTelevision = () => view !== undefined
/** The size of the latest television, in the page's pixels. */
export const getTelevisionSize = () => size
export const onTelevision = changes.add

/** Shows the television whenever a second display is there, until the answered function is called. */
export function showTelevision() {
  stopLooking()
  asked ??= askForDisplays()
  asked.then(follow)
  const stop = every(LOOK_AGAIN, follow)
  stopLooking = () => {
    stop()
    close()
  }
  return stopLooking
}

async function askForDisplays() {
  try {
    displays = await window.getScreenDetails()
    displays.addEventListener('screenschange', follow)
  } catch (error) {
    debugLog(`There is no way to a second display. ${error}`)
  }
}

/** The newest display that neither is the booth's own nor mirrors it. */
function findDisplay() {
  const own = displays?.currentScreen
  return own && displays?.screens.findLast((display) => !overlap(display, own))
}

const overlap = (one: Display, other: Display) =>
  one.left < other.left + other.width &&
  other.left < one.left + one.width &&
  one.top < other.top + other.height &&
  other.top < one.top + one.height

function follow() {
  const display = findDisplay()
  const area = display ? [display.left, display.top, display.width, display.height].join() : ''
  if (area !== wanted || view?.closed) close()
  if (area !== wanted) refused = ''
  wanted = area
  if (!display || area === refused) return
  if (!view) open(display)
  else if (!view.document.fullscreenElement) {
    // Chromium refuses it for five seconds after such a window was closed.
    view.document.documentElement.requestFullscreen({ screen: display }).catch(() => {})
  } else if (view.screenX !== display.left || view.screenY !== display.top) {
    debugLog('The television would cover the booth. It needs an X server.')
    refused = area
    close()
  }
}

function open({ left, top, width, height }: Display) {
  // Its name finds it again after the page was loaded anew: it never goes dark.
  const opened = window.open('', 'television', `popup,left=${left},top=${top},width=${width},height=${height}`)
  if (!opened) return
  view = opened
  if (!opened.document.fullscreenElement) {
    // Without a window manager it has the size that Chromium was started with.
    opened.moveTo(left, top)
    opened.resizeTo(width, height)
  }
  opened.document.body.style.cssText = 'background: #000; cursor: none'
  copyStyles(opened.document)
  opened.document.body.replaceChildren(getPlace())
  playOn()
  opened.addEventListener('resize', measure)
  // Nothing in a document that is gone plays on.
  opened.addEventListener('pagehide', () => view === opened && close())
  measure()
}

function close() {
  if (!view) return
  const closed = view
  view = undefined
  document.adoptNode(getPlace())
  closed.close()
  changes.tell()
}

/** A video stops when it changes windows. */
function playOn() {
  for (const video of getPlace().querySelectorAll('video')) if (!video.ended) video.play().catch(() => {})
}

function measure() {
  if (!view) return
  size = { width: view.innerWidth, height: view.innerHeight }
  changes.tell()
}

/** Keeps the page's styles in the other document, also those that come with a later screen. */
function copyStyles(to: Document) {
  const copy = () => {
    const styles = [...document.head.querySelectorAll<HTMLElement>('style, link[rel="stylesheet"]')].map((element) => {
      const twin = element.cloneNode(true) as HTMLElement
      // The other document has no address that this one's could begin with.
      if (element instanceof HTMLLinkElement) (twin as HTMLLinkElement).href = element.href
      return twin
    })
    if (styles.map(({ outerHTML }) => outerHTML).join('') !== to.head.innerHTML) to.head.replaceChildren(...styles)
    to.documentElement.lang = document.documentElement.lang
    to.documentElement.dataset.theme = document.documentElement.dataset.theme
  }
  copy()
  const observer = new MutationObserver(copy)
  observer.observe(document.head, { childList: true, subtree: true, characterData: true })
  observer.observe(document.documentElement, { attributes: true })
  to.defaultView?.addEventListener('pagehide', () => observer.disconnect())
}

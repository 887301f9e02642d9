// The television: a second window of this page, on the display beside the booth's own.
import { every, now, ofDevice } from '../../core/clock.ts'
import { createListeners } from '../../core/listeners.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { askForDisplays, type Display, describe, findDisplay, isOn } from './displays.ts'

let place: HTMLElement | undefined
/**
 * Whatever is drawn in here shows on the television. While there is none it stays alive out of sight: a session that is
 * paced by the television goes on when somebody pulls the cable.
 */
export function getPlace() {
  place ??= document.createElement('div')
  return place
}

/** By its name the page finds the window again after it was loaded anew, so the television never goes dark. */
const NAME = 'television'

/** Displays come, go, move and mirror each other, and not all of it is told. */
const LOOK_AGAIN = 500

/** A window manager that was asked too early leaves the window as it is, with all its bars. */
const LONGEST_GROWTH = 3000
/** Where a panel takes some of the room for good, a smaller television is better than one that blinks all evening. */
const MOST_GROWTHS = 3

let asked: Promise<void> | undefined
let isWanted = false
let stopLooking = () => {}
let view: Window | undefined
/** Where the window belongs, and where it could not be put. */
let wanted = ''
let refused = ''
/** Since when it is somewhere else. A window needs a moment to its place. */
let strayed: number | undefined
/** How often it was opened anew to fill its display. */
let growths = 0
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
  isWanted = true
  asked ??= askForDisplays(follow)
  asked.then(follow)
  const stop = every(ofDevice(LOOK_AGAIN), follow)
  stopLooking = () => {
    stop()
    isWanted = false
    close()
  }
  return stopLooking
}

function follow() {
  if (!isWanted) return
  const display = findDisplay()
  const area = display ? describe(display) : ''
  if (area !== wanted || view?.closed) close()
  if (area !== wanted) {
    refused = ''
    growths = 0
  }
  wanted = area
  if (!display) return closeLeftOver()
  if (area === refused) return
  if (!view) return open(display)
  if (!view.document.fullscreenElement) {
    // Chromium refuses it for five seconds after such a window was closed.
    view.document.documentElement.requestFullscreen({ screen: display }).catch(() => {})
    return
  }
  const isThere = isOn(view, display)
  strayed = isThere && fills(view, display) ? undefined : (strayed ?? now())
  if (strayed === undefined || now() - strayed < ofDevice(isThere ? LONGEST_GROWTH : LOOK_AGAIN)) return
  if (isThere) {
    // The next look opens another.
    if (growths++ < MOST_GROWTHS) close()
    return
  }
  debugLog('The television would cover the booth. It needs an X server.')
  refused = area
  close()
}

/** Sizes are rounded. Bars take more. */
const fills = ({ innerHeight }: Window, { height }: Display) => height - innerHeight < 5

function open(display: Display) {
  const { left, top, width, height } = display
  const opened = window.open('', NAME, `popup,left=${left},top=${top},width=${width},height=${height}`)
  if (!opened) return
  // Its display has moved while the page was loaded. The next look opens another.
  if (opened.document.fullscreenElement && !isOn(opened, display)) return opened.close()
  view = opened
  sessionStorage.setItem(NAME, 'open')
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
  strayed = undefined
  sessionStorage.removeItem(NAME)
  document.adoptNode(getPlace())
  closed.close()
  changes.tell()
}

/** A display that is pulled out while the page is loaded anew leaves its window, which would cover the booth. */
function closeLeftOver() {
  if (!sessionStorage.getItem(NAME)) return
  sessionStorage.removeItem(NAME)
  window.open('', NAME)?.close()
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

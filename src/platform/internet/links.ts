// Addresses that lead out of the booth.
import { after, every, ofDevice } from '../../core/clock.ts'
import { createListeners } from '../../core/listeners.ts'
import { ask, host } from '../host.ts'

/** The next guests find the booth, not what the last ones were reading. */
const LONGEST_READING = 120_000

const isWebPage = (address: string) => /^https?:/i.test(address)

/** Whether something can open the address. Never for addresses that hold a script or a local file. */
export const canOpen = async (address: string) => isWebPage(address) || ask(() => host.links.canOpen(address), false)

/** Shows a web page, or hands the address to whatever application the system has for it. Answers whether it opened. */
export const open = async (address: string) =>
  isWebPage(address) ? showWebPage(address) : ask(() => host.links.open(address), false)

let close: (() => void) | undefined
const changes = createListeners()

/** Calls the listener when a web page opens or closes. Answers the function that removes it. */
export const onWebPage = changes.add

/** Closes the web page that is open; undefined without one. */
export const getWebPage = () => close

/** Above the window, in points: there the booth draws the button that closes it. */
export const ROOM_ABOVE = 80

/** In a window of its own above the booth's page, without any button. */
function showWebPage(address: string) {
  close?.()
  const { width, height } = screen
  const top = Math.max(height * 0.1, ROOM_ABOVE)
  const place = { left: screenX + width * 0.1, top: screenY + top, width: width * 0.8, height: height * 0.9 - top }
  const options = Object.entries(place).map(([name, value]) => `${name}=${Math.round(value)}`)
  // What a sandbox opens can be closed from here, but can't lead the booth's own page elsewhere.
  const sandbox = document.createElement('iframe')
  sandbox.hidden = true
  sandbox.sandbox.add('allow-same-origin', 'allow-scripts', 'allow-forms', 'allow-popups')
  document.body.append(sandbox)
  const page = sandbox.contentWindow?.open(address, '', `popup,${options}`)
  if (!page) {
    sandbox.remove()
    return false
  }

  const forget = after(ofDevice(LONGEST_READING), end)
  // A desktop gives it a button, too.
  const stopLooking = every(500, () => page.closed && end())
  function end() {
    forget()
    stopLooking()
    page?.close()
    sandbox.remove()
    close = undefined
    changes.tell()
  }
  close = end
  changes.tell()
  return true
}

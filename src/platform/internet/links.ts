// Addresses that lead out of the booth.
import { after, ofDevice } from '../../core/clock.ts'
import { ask, host } from '../host.ts'

/** The next guests find the booth, not what the last ones were reading. */
const LONGEST_READING = 120_000

const isWebPage = (address: string) => /^https?:/i.test(address)

/** Whether something can open the address. Never for addresses that hold a script or a local file. */
export const canOpen = async (address: string) => isWebPage(address) || ask(() => host.links.canOpen(address), false)

/** Shows a web page, or hands the address to whatever application the system has for it. Answers whether it opened. */
export const open = async (address: string) =>
  isWebPage(address) ? showWebPage(address) : ask(() => host.links.open(address), false)

/** In a window above the booth's page. Guests close it, or touch the booth beside it. */
function showWebPage(address: string) {
  const { width, height } = screen
  const place = { left: screenX + width * 0.1, top: screenY + height * 0.1, width: width * 0.8, height: height * 0.8 }
  const options = Object.entries(place).map(([name, value]) => `${name}=${Math.round(value)}`)
  // What a sandbox opens can be closed from here, but can't lead the booth's own page elsewhere.
  const sandbox = document.createElement('iframe')
  sandbox.hidden = true
  sandbox.sandbox.add('allow-same-origin', 'allow-scripts', 'allow-forms', 'allow-popups')
  document.body.append(sandbox)
  const page = sandbox.contentWindow?.open(address, '', `popup,${options}`)

  const close = () => {
    removeEventListener('pointerdown', close, true)
    forget()
    page?.close()
    sandbox.remove()
  }
  const forget = after(ofDevice(LONGEST_READING), close)
  addEventListener('pointerdown', close, true)
  return !!page
}

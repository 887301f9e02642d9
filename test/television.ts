// A booth beside which displays can be plugged in: Chromium draws them, so no machine needs one.
import { env } from 'node:process'
import { guestCamera } from '../scripts/camera.mjs'
import { type Booth, openBooth } from './booth.ts'
import { openBrowser } from './browser.ts'

type Place = { left: number; top: number; width: number; height: number }

/** The booth's own display begins at 0,0 and is 800 points wide. */
const beside: Place = { left: 800, top: 0, width: 1920, height: 1080 }

export type TelevisionBooth = Awaited<ReturnType<typeof openTelevisionBooth>>

export async function openTelevisionBooth(options: Parameters<typeof openBooth>[0] = {}) {
  // All pages of a Chromium have the same displays, and other tests want none.
  const shared = env.BROWSER
  const closeBrowser = await openBrowser(await guestCamera())
  const booth = await openBooth({ ...options, open: false })
  env.BROWSER = shared
  const devtools = await givePermissions(booth)
  await booth.openPage()
  return {
    booth,

    /** Plugs in a display, and answers what moves it or pulls it out. */
    async plugIn(place = beside) {
      const { screenInfo } = await devtools.send('Emulation.addScreen', place)
      const screenId = screenInfo.id
      return {
        move: (to: Partial<Place>) => devtools.send('Emulation.updateScreen', { screenId, ...to }),
        unplug: () => devtools.send('Emulation.removeScreen', { screenId }),
      }
    },

    /** The television, a page of its own, that opens from now on. Ask before what brings it about. */
    opens: () => booth.page.waitForEvent('popup'),

    async close() {
      await booth.close()
      await closeBrowser()
    },
  }
}

/** Those that the booth's own profile has. */
async function givePermissions({ context }: Booth) {
  const devtools = await context.newCDPSession(await context.newPage())
  const { targetInfo } = await devtools.send('Target.getTargetInfo')
  await devtools.send('Browser.grantPermissions', {
    browserContextId: targetInfo.browserContextId,
    permissions: ['windowManagement', 'automaticFullscreen', 'videoCapture', 'audioCapture'],
  })
  return devtools
}

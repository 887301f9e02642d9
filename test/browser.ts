import { chromium } from 'playwright-core'
import { build } from '../scripts/build.mjs'
import { guestCamera } from '../scripts/camera.mjs'
import { findProgram } from '../scripts/programs.mjs'
import { testFlags } from './chromium.ts'

/** Called by Vitest before the first end-to-end test: makes sure of the build, and starts the one Chromium they share. */
export default async function setup() {
  const [camera, built] = await Promise.all([guestCamera(), build()])
  if (!built) throw new Error('the product does not build')
  return openBrowser(camera)
}

/** Booths that are opened from now on share this Chromium. Answers the function that closes it. */
export async function openBrowser(camera: string[]) {
  const browser = await chromium.launchServer({
    executablePath: findProgram('chromium'),
    args: [...testFlags, ...camera, '--use-fake-ui-for-media-stream'],
  })
  process.env.BROWSER = browser.wsEndpoint()
  return () => browser.close()
}

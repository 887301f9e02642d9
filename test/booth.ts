// The built product, for end-to-end tests: a host with a data folder of its own, its own local services, and a page that
// sees drawn guests in place of a camera.
import { type ChildProcess, fork } from 'node:child_process'
import { once } from 'node:events'
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { chromium, type Page } from 'playwright-core'
import { controlCloud } from '../cloud/client.ts'
import type { Settings } from '../host/settings.ts'
import { type Display, scaleOf } from '../host/start/display.ts'
import { findPort } from '../host/start/startOnce.ts'
import { answers } from '../host/start/startPrograms.ts'
import { newCloud } from './newCloud.ts'

/** The sizes that the four layouts are drawn for. */
const views = {
  portrait: { width: 412, height: 915 },
  landscape: { width: 915, height: 412 },
  tablet: { width: 800, height: 1280 },
  'tablet-landscape': { width: 1280, height: 800 },
}

type Options = {
  view?: keyof typeof views
  /** The pixels of a real display in place of a view; the page is as large there as `npm start` makes it. */
  display?: Pick<Display, 'width' | 'height'>
  settings?: Partial<Settings>
  /** The address of another booth's local services, to share them. */
  services?: string
  /** The folder of a page to show in place of the product's. */
  pageFolder?: string
  /** False when the test opens the page itself. */
  open?: boolean
  /** How many times faster the page's clock runs. Devices, services and people keep their real time. */
  speed?: number
}

export type Booth = Awaited<ReturnType<typeof openBooth>>

export async function openBooth({
  view = 'tablet',
  display = views[view],
  settings,
  services,
  pageFolder,
  open = true,
  speed = 1,
}: Options = {}) {
  const data = await mkdtemp(join(tmpdir(), 'booth-'))
  // Many booths run at once. Each keeps its port, even while its host is down.
  const port = await findPort(10_000 + Math.floor(Math.random() * 20_000))
  const origin = `http://127.0.0.1:${port}`
  const cloud = controlCloud(services ?? (await newCloud()))
  const browser = await chromium.connect(process.env.BROWSER as string)
  const scale = scaleOf(display)
  const context = await browser.newContext({
    viewport: { width: Math.ceil(display.width / scale), height: Math.ceil(display.height / scale) },
    deviceScaleFactor: scale,
    hasTouch: true,
    permissions: ['camera', 'microphone'],
  })
  // Only for what never comes: a busy machine needs its time.
  context.setDefaultTimeout(60_000)
  await context.addInitScript((speed) => {
    globalThis.boothSpeed = speed
  }, speed)
  let host: ChildProcess
  const stick = join(data, 'STICK')
  const programs = await plugIn(stick)

  const booth = {
    data,
    /** In place of this user's folder: what lies in its "Pictures" can be chosen. */
    home: join(data, 'home'),
    /** What lies here is on a stick that is plugged in, and can be chosen. */
    stick,
    cloud,
    context,
    page: undefined as unknown as Page,

    async startHost() {
      const values = {
        HOME: booth.home,
        PATH: `${programs}:${process.env.PATH}`,
        DATA: data,
        PORT: String(port),
        TICKET: 'test',
        CLOUD: cloud.address,
        PAGE: pageFolder,
      }
      host = fork('dist/host/main.js', { detached: true, env: { ...process.env, ...values, ...settings } })
      await answers(origin)
    },

    /** As `npm start` does with a link. */
    openLink: (link: string) => host.send(link),

    /** Ends the host as a power cut would, with all that it has started. */
    async killHost() {
      const exited = host.exitCode ?? host.signalCode ?? once(host, 'exit')
      try {
        process.kill(-(host.pid as number), 'SIGKILL')
      } catch {
        // A test that failed halfway had killed it already.
      }
      await exited
    },

    /** Opens the booth in a new page, which takes over from an open one. */
    async openPage() {
      const page = await context.newPage()
      page.on('pageerror', (error) => console.error('In the page:', error))
      await page.goto(`${origin}/enter/test`, { waitUntil: 'commit' })
      booth.page = page
      return page
    },

    async crashPage() {
      const crashed = booth.page.waitForEvent('crash')
      // A crashed page never answers.
      booth.page.goto('chrome://crash').catch(() => {})
      await crashed
      await booth.page.close()
    },

    async close() {
      await browser.close()
      await booth.killHost()
      await rm(data, { recursive: true })
    },
  }
  try {
    await booth.startHost()
    if (open) await booth.openPage()
  } catch (error) {
    await booth.close()
    throw error
  }
  return booth
}

/** Answers a folder with a stand-in for the program that knows what is plugged in. */
async function plugIn(stick: string) {
  const programs = join(dirname(stick), 'programs')
  await mkdir(stick)
  await mkdir(programs)
  const devices = JSON.stringify({ blockdevices: [{ path: '/dev/stick', hotplug: true, mountpoint: stick }] })
  await writeFile(join(programs, 'lsblk'), `#!/bin/sh\necho '${devices}'`, { mode: 0o755 })
  return programs
}

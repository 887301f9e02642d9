// `npm start` as the parent of host, local services and Chromium.
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { controlCloud } from '../../cloud/client.ts'
import ordinary from '../../cloud/events/examples/ordinary.ts'
import { findPrograms } from '../programs.ts'

let data: string
let parent: ChildProcess
/** What the parents have said. */
let output: string

/** A web page that guests can open: it comes from this machine, and cuts itself off from whoever opens it. */
const website = createServer(({ headers }, response) => {
  cookies.push(headers.cookie)
  response.writeHead(200, { 'content-type': 'text/html', 'cross-origin-opener-policy': 'same-origin' })
  response.end('<a href="mailto:">Write to us</a>')
})
const cookies: unknown[] = []
const addressOf = ({ port }: AddressInfo) => `http://127.0.0.1:${port}/support`

beforeAll(() => once(website.listen(0, '127.0.0.1'), 'listening'))
afterAll(() => website.close())

beforeEach(async () => {
  data = await mkdtemp(join(tmpdir(), 'start-'))
  output = ''
  parent = start()
  await boothIsOpen()
})
afterEach(async () => {
  parent.kill('SIGKILL')
  await rm(data, { recursive: true, force: true, maxRetries: 5 })
})

test('what dies is replaced, and the booth is back', async () => {
  for (const name of ['host/main.js', 'host/cloud.js', '--user-data-dir']) {
    const victim = await findProgram(name)
    process.kill(victim as number, 'SIGKILL')
    await expect.poll(() => findProgram(name)).not.toBeOneOf([undefined, victim])
    await boothIsOpen()
  }
})

test('a second start says who is there already', async () => {
  const [code] = await once(start(), 'close')
  expect(output).toContain(`as process ${parent.pid}`)
  expect(code).toBe(1)
})

test('a link of a second start loads its event, also when the host ends before a page has the link', async () => {
  const { link, id } = await findEvent()
  const host = (await findProgram('host/main.js')) as number
  process.kill(host, 'SIGSTOP')
  const [code] = await once(start('scripts/start.mjs', link), 'close')
  expect(output).toContain(`as process ${parent.pid}, and has the link`)
  expect(code).toBe(0)
  process.kill(host, 'SIGKILL')

  const browser = await openBrowser()
  await activate(browser)
  await browser.close()
  const logs = () => readdir(join(data, 'files/debugLogs'))
  await expect.poll(logs).toContainEqual(expect.stringContaining(` ${id}.txt`))
})

test('a booth that a television has pushed off its display starts anew, with its event', async () => {
  const { link, id, cloud } = await findEvent()
  await cloud.changeSettings(id, { tv_functions_no_tv: 'false', tv_functions_standby: 'true' })
  await once(start('dist/host/start.js', link), 'close')
  const browser = await openBrowser()
  const page = await activate(browser)
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.addScreen', { left: 3000, top: 0, width: 800, height: 1280 })
  const lost = new Promise((resolve) => browser.once('disconnected', resolve))
  const { windowId } = await devtools.send('Browser.getWindowForTarget')
  await devtools.send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'normal' } })
  await devtools.send('Browser.setWindowBounds', { windowId, bounds: { left: 3000, top: 0 } })
  await lost
  expect(output).toContain('asks for a new start')
  await boothIsOpen()
  const next = await openBrowser()
  await next.contexts()[0]?.pages()[0]?.locator('[data-route=Main]').waitFor()
  await next.close()
})

test('a web page above the booth asks guests nothing, opens no other window and can be closed', async () => {
  const browser = await openBrowser()
  const [context] = browser.contexts() as [BrowserContext]
  const { page, shown } = await openWebPage(context)
  expect(cookies.filter(Boolean)).toEqual([])

  // None of them waits for a guest's answer.
  for (const ask of [
    'showOpenFilePicker()',
    'navigator.usb.requestDevice({ filters: [] })',
    'IdleDetector.requestPermission()',
  ]) {
    await shown.evaluate(`${ask}.catch(() => {})`)
  }
  // This test looks into the page as well, and may have let it go on before the booth was ready.
  await expect.poll(() => shown.evaluate(() => `${open}`)).not.toContain('native code')
  await shown.evaluate(() => open('terms'))
  await shown.waitForURL(/terms/)
  // As Ctrl-T does.
  const devtools = await browser.newBrowserCDPSession()
  await devtools.send('Target.createTarget', { url: 'about:blank' })
  await expect.poll(() => context.pages()).toEqual([page, shown])
  await Promise.all([shown.waitForEvent('close'), page.getByRole('button', { name: 'Close' }).click()])
  await browser.close()
})

test.each<[when: string, end: (page: Page, shown: Page) => unknown]>([
  [
    "is closed on a page of Chromium's own",
    async (page, shown) => {
      // As "Back to safety" does, below a warning about a certificate.
      await shown.goto('chrome://version')
      await page.getByRole('button', { name: 'Close' }).click()
    },
  ],
  ["goes when the booth's page is loaded anew", (page) => page.reload()],
])("a web page's window %s", async (_, end) => {
  const browser = await openBrowser()
  const { page, shown } = await openWebPage(browser.contexts()[0] as BrowserContext)
  await Promise.all([shown.waitForEvent('close'), end(page, shown)])
  await browser.close()
})

test('Ctrl-C ends everything', () => everythingEnds('SIGINT'))

test('nothing outlives a parent that is killed', () => everythingEnds('SIGKILL'))

async function everythingEnds(signal: NodeJS.Signals) {
  expect((await programs()).length).toBeGreaterThan(3)
  parent.kill(signal)
  await expect.poll(programs).toEqual([])
}

/** As on a machine with a display, though Chromium draws without one. */
function start(program = 'dist/host/start.js', ...given: string[]) {
  const flags = '--headless --remote-debugging-port=0'
  const support = addressOf(website.address() as AddressInfo)
  const values = { DATA: data, DISPLAY: ':0', CHROMIUM_FLAGS: flags, SUPPORT_URL_EN: support }
  const started = spawn('node', [program, ...given], { env: { ...process.env, ...values } })
  for (const stream of [started.stdout, started.stderr]) stream.on('data', (said) => (output += said))
  return started
}

const programs = () => findPrograms(data)

/** Chromium's own helpers name their type. */
const findProgram = async (name: string) =>
  (await programs()).find(({ command }) => command.includes(name) && !command.includes('--type='))?.id

/** Chromium notes in a file where it lets the test look into it. */
async function openBrowser() {
  const [port] = (await readFile(join(data, 'chromium/DevToolsActivePort'), 'utf8')).split('\n')
  return chromium.connectOverCDP(`http://127.0.0.1:${port}`, { timeout: 10_000 })
}

/** A guest reads a web page above the booth's own. */
async function openWebPage(context: BrowserContext) {
  const [page] = context.pages() as [Page]
  await page.getByRole('button', { name: 'Need help?' }).click()
  const [shown] = await Promise.all([page.waitForEvent('popup'), page.getByRole('button', { name: 'Open' }).click()])
  await shown.waitForURL(/support/)
  return { page, shown }
}

/** One of the local events, and its link, which people copy from their page. */
async function findEvent() {
  const cloud = controlCloud(`http://127.0.0.1:${await readFile(join(data, 'cloud-port'), 'utf8')}`)
  const id = String(ordinary.id)
  const page = await (await fetch(`${cloud.address}/events/`)).text()
  const [, link = ''] = new RegExp(`value="([^"]*info=${id}-[^"]*)"`).exec(page) ?? []
  return { id, cloud, link: link.replaceAll('&#38;', '&') }
}

/** An operator agrees to the event of a link. */
async function activate(browser: Browser) {
  const page = browser.contexts()[0]?.pages()[0] as Page
  await page.getByRole('dialog').getByRole('button', { name: 'Activate event' }).click()
  await page.locator('[data-route=Landingscreen]').waitFor({ state: 'detached' })
  return page
}

async function boothIsOpen() {
  const look = async () => {
    const browser = await openBrowser()
    try {
      const booth = browser.contexts()[0]?.pages()[0]?.locator('#booth > *').first()
      await booth?.waitFor({ state: 'attached', timeout: 10_000 })
      return Boolean(booth)
    } finally {
      await browser.close()
    }
  }
  let reason: unknown
  const open = () =>
    look().catch((error) => {
      reason = error
    })
  await vi.waitUntil(open, { timeout: 100_000 }).catch(() => {
    throw new Error(`The booth doesn't open: ${reason}\n${output}`)
  })
}

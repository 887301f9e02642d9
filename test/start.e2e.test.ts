// `npm start` as the parent of host, local services and Chromium.
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

let data: string
let parent: ChildProcess
/** What the parents have said. */
let output: string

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

test('Ctrl-C ends everything', () => everythingEnds('SIGINT'))

test('nothing outlives a parent that is killed', () => everythingEnds('SIGKILL'))

async function everythingEnds(signal: NodeJS.Signals) {
  expect((await programs()).length).toBeGreaterThan(3)
  parent.kill(signal)
  await expect.poll(programs).toEqual([])
}

/** As on a machine with a display, though Chromium draws without one. */
function start() {
  const flags = '--headless --remote-debugging-port=0'
  const values = { DATA: data, DISPLAY: ':0', CHROMIUM_FLAGS: flags }
  const started = spawn('node', ['dist/host/start.js'], { env: { ...process.env, ...values } })
  for (const stream of [started.stdout, started.stderr]) stream.on('data', (said) => (output += said))
  return started
}

/** Everything that works with the data folder. */
async function programs() {
  const read = (id: string, file: string) => readFile(`/proc/${id}/${file}`, 'utf8').catch(() => '')
  const found = (await readdir('/proc')).map(async (id) => {
    const [command, environment] = await Promise.all([read(id, 'cmdline'), read(id, 'environ')])
    return (command + environment).includes(data) ? [{ id: Number(id), command }] : []
  })
  return (await Promise.all(found)).flat()
}

/** Chromium's own helpers name their type. */
const findProgram = async (name: string) =>
  (await programs()).find(({ command }) => command.includes(name) && !command.includes('--type='))?.id

async function boothIsOpen() {
  const look = async () => {
    // Chromium notes here where it lets the test look into it.
    const [port] = (await readFile(join(data, 'chromium/DevToolsActivePort'), 'utf8')).split('\n')
    const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { timeout: 10_000 })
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

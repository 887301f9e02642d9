/*
 * Drives real pages in a Chromium of their own against a small local server, and checks what is
 * reported, how an end is told and what remains afterwards. The tests share the server, the data
 * directory and one hidden page. Each `drive` ends the one before it, so they can't run at the
 * same time.
 */
import { once } from 'node:events'
import { mkdtemp, readdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { findPrograms } from '../../test/programs.ts'
import { openPaths } from '../paths.ts'
import { createHiddenPage } from './hiddenPage.ts'

/**
 * The alert holds the page still until it is answered, so `load` and its report depend on that
 * answer. The page's own `report` or the script running in the frame would add another text.
 */
const pages: Record<string, string> = {
  '/': `<p>Hello</p><iframe src="/frame"></iframe><script>
    alert('Wait')
    globalThis.report?.('of the page')
  </script>`,
  '/frame': '<p>Advertisement</p>',
}
const server = createServer(({ url = '' }, response) => {
  response.setHeader('content-type', 'text/html').end(pages[url])
})
const data = await mkdtemp(join(tmpdir(), 'hidden-'))
const left = new AbortController()
const { drive, close } = createHiddenPage(await openPaths(data), left.signal)
let address = ''

beforeAll(async () => {
  // Port 0 lets the system choose, so the address is known only after `listening`.
  await once(server.listen(0, '127.0.0.1'), 'listening')
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`
})
afterAll(() => {
  left.abort()
  server.close()
})

const sayHello = `addEventListener('load', () => report(document.querySelector('p').textContent))`

test("only the booth's script reports, and only from the page itself", async () => {
  const reports: string[] = []
  const done = drive(address, sayHello, (text) => reports.push(text))
  await expect.poll(() => reports).toEqual(['Hello'])
  close()
  expect(await done).toEqual({ ok: true })
  // Compared again after the end, since another report could have followed the first.
  expect(reports).toEqual(['Hello'])
  expect(await readdir(join(data, 'unfinished'))).toEqual([])
  await expect.poll(() => findPrograms(data)).toEqual([])
})

test.each([
  { page: "that can't be reached", get: () => 'http://127.0.0.1:49152/', reason: 'net::ERR_CONNECTION_REFUSED' },
  { page: 'that is a file', get: () => 'file:///etc/hostname', reason: 'no web address' },
])('a page $page ends with the reason', async ({ get, reason }) => {
  expect(await drive(get(), sayHello, () => {})).toEqual({ ok: false, reason })
})

test.each([
  ['--type=renderer', 'the page has crashed'],
  ['about:blank', 'Chromium has ended'],
])('what crashes is told: %s', async (name, reason) => {
  let crash = () => {}
  const loaded = new Promise<void>((resolve) => {
    crash = resolve
  })
  // The first report resolves `loaded`, so nothing is killed before the script has run.
  const done = drive(address, sayHello, crash)
  await loaded
  // Killing a renderer leaves Chromium itself running to tell of the crash.
  for (const { id, command } of await findPrograms(data)) if (command.includes(name)) process.kill(id, 'SIGKILL')
  expect(await done).toEqual({ ok: false, reason })
})

import { once } from 'node:events'
import { mkdtemp, readdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { findPrograms } from '../../test/programs.ts'
import { openPaths } from '../paths.ts'
import { createDrawnPage } from './drawnPage.ts'

const style = '<style>body { margin: 0 } :is(a, input) { display: block; height: 50px }</style>'
const pages: Record<string, string> = {
  '/': `<a href="/form" target="_blank">With an address</a><a href="javascript:open('/form')">In a window</a>`,
  '/form': `<input><input><script>document.cookie = 'account=anna'</script>`,
}
const asked: { url?: string; cookie?: string; agent?: string }[] = []
const server = createServer(({ url = '', headers }, response) => {
  asked.push({ url, cookie: headers.cookie, agent: headers['user-agent'] })
  response.writeHead(200, { 'content-type': 'text/html', 'x-frame-options': 'DENY' }).end(style + pages[url])
})
const data = await mkdtemp(join(tmpdir(), 'drawn-'))
const left = new AbortController()
const drawn = createDrawnPage(await openPaths(data), left.signal)
let address = ''

beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening')
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`
})
afterAll(() => {
  left.abort()
  server.close()
})

const tellTyped = `addEventListener('input', () => {
  report([...document.querySelectorAll('input')].map(({ value }) => value).join())
})`

function open() {
  const reports: string[] = []
  const pictures: number[] = []
  const start = performance.now()
  const done = drawn.draw(
    address,
    tellTyped,
    { width: 800, height: 1000, scale: 1.35 },
    (text) => reports.push(text),
    () => {
      pictures.push(performance.now() - start)
      drawn.next()
    },
  )
  return { done, reports, pictures }
}

function tap(y: number) {
  drawn.touch('touchStart', { x: 20, y })
  drawn.touch('touchEnd')
}

test.each([
  { link: 'to another window', y: 25 },
  { link: 'that a script opens in one', y: 75 },
])('a link $link stays in view, and letters arrive in order', async ({ y }) => {
  const { done, reports, pictures } = open()
  await expect.poll(() => pictures.length).toBeGreaterThan(0)
  asked.length = 0
  tap(y)
  await expect.poll(() => asked.map(({ url }) => url)).toContain('/form')
  // Nothing tells that the fields are there, other than what they take.
  await expect
    .poll(() => {
      tap(25)
      drawn.press('p')
      return reports.length
    })
    .toBeGreaterThan(0)
  // A busy page may still be taking the last tap, which would lead back to the first field.
  await new Promise((resolve) => setTimeout(resolve, 500))
  for (const key of ['Tab', ...'ä@漢', 'Backspace', ...'😀x', 'ArrowLeft', 'z']) drawn.press(key)
  await expect.poll(() => reports.at(-1)).toMatch(/^p+,ä@😀zx$/)
  drawn.close()
  expect(await done).toEqual({ ok: true })
})

test('whoever signed in before is forgotten, and no server hears of a headless browser', async () => {
  asked.length = 0
  const { done, pictures } = open()
  await expect.poll(() => pictures.length).toBeGreaterThan(0)
  expect(asked[0]).toMatchObject({ url: '/', cookie: undefined, agent: expect.not.stringContaining('Headless') })
  left.abort()
  expect(await done).toEqual({ ok: true })
  expect(await readdir(join(data, 'unfinished'))).toEqual([])
  await expect.poll(() => findPrograms(data)).toEqual([])
})

import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test } from 'vitest'
import { openDrawnPage } from './drawnPage.ts'

test('a value counts only on pages of the first server', async () => {
  const server = createServer(({ url }, response) => {
    const { port } = server.address() as AddressInfo
    const leadTo = (address: string) => `<script>setTimeout(() => { location = '${address}' }, 700)</script>`
    const pages: Record<string, string> = {
      '/': leadTo(`http://localhost:${port}/foreign`),
      '/foreign': `<input id="code" value="foreign">${leadTo(`http://127.0.0.1:${port}/own`)}`,
      '/own': '<input id="code" value="own">',
    }
    response.setHeader('content-type', 'text/html').end(pages[url ?? ''])
  }).listen(0, '127.0.0.1')
  await once(server, 'listening')
  const values: string[] = []
  const end = new AbortController()
  const done = openDrawnPage(
    `http://127.0.0.1:${(server.address() as AddressInfo).port}/`,
    'code',
    { width: 800, height: 600, scale: 1 },
    { onPicture: async () => {}, onField: () => {}, onValue: (value) => values.push(value) },
    end.signal,
  )
  await expect.poll(() => values).toEqual(['own'])
  end.abort()
  expect(await done).toEqual({ ok: true })
  server.close()
})

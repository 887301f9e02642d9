import { once } from 'node:events'
import { createServer } from 'node:net'
import { expect, test } from 'vitest'
import { findPort, takeFolder } from './startOnce.ts'

test('a port that some program has is left to it', async () => {
  const port = await findPort(9000)
  const other = createServer()
  await once(other.listen(port, '127.0.0.1'), 'listening')
  expect(await findPort(port)).toBeGreaterThan(port)
  other.close()
})

test('a port that browsers refuse is skipped', async () => {
  expect(await findPort(6000)).toBeGreaterThan(6000)
})

test('whoever starts second can hand over a link, and nothing else', async () => {
  const folder = `a folder of ${process.pid}`
  const links: string[] = []
  expect(await takeFolder(folder, '', (link) => links.push(link))).toBe(undefined)
  for (const said of ['', 'nonsense', 'booth://event?info=77-key']) {
    expect(await takeFolder(folder, said)).toBe(String(process.pid))
  }
  await takeFolder(folder, `https://example.org/?info=${'7'.repeat(1e6)}`).catch(() => {})
  expect(links).toEqual(['booth://event?info=77-key'])
})

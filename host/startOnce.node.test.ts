import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import { expect, test } from 'vitest'
import { findPort } from './startOnce.ts'

test('a port that some program has is left to it', async () => {
  const other = createServer()
  await once(other.listen(0, '127.0.0.1'), 'listening')
  const { port } = other.address() as AddressInfo
  expect(await findPort(port)).toBeGreaterThan(port)
  other.close()
  expect(await findPort(port)).toBe(port)
})

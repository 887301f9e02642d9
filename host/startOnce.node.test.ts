import { once } from 'node:events'
import { createServer } from 'node:net'
import { expect, test } from 'vitest'
import { findPort } from './startOnce.ts'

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

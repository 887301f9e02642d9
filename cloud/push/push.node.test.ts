/*
 * Plays a booth that registers, asks for messages and asks again after the services were restarted
 * on the same folder. It goes through the HTTP addresses alone, so what the second start knows
 * must have come from the files.
 */
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { startCloud } from '../server.ts'

const data = await mkdtemp(join(tmpdir(), 'push-'))

const post = async (address: string, path: string, init: RequestInit) =>
  (await fetch(`${address}/push/${path}`, { method: 'POST', ...init })).json()

test('after a restart devices are known with their topics, and get what came meanwhile', async () => {
  const first = await startCloud({ data })
  const { token } = await post(first.address, 'devices', {})
  const look = (address: string, last?: string) =>
    post(address, 'messages', {
      headers: { authorization: `Bearer ${token}` },
      body: JSON.stringify({ topics: ['Kalvion-News-EN'], last }),
    })
  // Nothing was sent yet, but this first look also tells the service the device's topics, which
  // the page must show after the restart.
  expect(await look(first.address)).toEqual([])
  await first.stop()

  const { address, stop } = await startCloud({ data })
  const page = async () => (await fetch(`${address}/push/`)).text()
  expect(await page()).toContain('<td>Kalvion-News-EN</td>')
  for (const [topic = '', title = ''] of [
    ['', 'all'],
    ['Kalvion-News-EN', 'English'],
    ['Kalvion-News-ES', 'Spanish'],
  ]) {
    await fetch(`${address}/push/send`, { method: 'POST', body: new URLSearchParams({ topic, title }) })
  }
  // Without a last id the device gets everything from the start, less the Spanish message, whose
  // topic it doesn't have.
  const messages = await look(address)
  expect(messages).toMatchObject([{ title: 'all' }, { title: 'English' }])
  // Only the Spanish message comes after the English one, so nothing is left.
  expect(await look(address, messages[1].id)).toEqual([])
  await stop()
})

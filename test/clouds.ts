// Local services for the tests, started once with them. Each test file gets its own, so that nobody sees another's calls
// or failures: they differ in their port and data folder only, and cost a millisecond.
import { once } from 'node:events'
import { mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { startCloud } from '../cloud/server.ts'
import './noLowPriority.ts'

/** Called by Vitest before the first test of each project; all of them share one. */
export default async function setup() {
  if (process.env.CLOUDS) return
  // No test joins or forgets a network of this machine.
  process.env.DBUS_SYSTEM_BUS_ADDRESS = 'unix:path=/dev/null'
  // Each booth's sharing station finds a port of its own.
  process.env.STATION_PORT = '0'
  const data = await mkdtemp(join(tmpdir(), 'clouds-'))
  const clouds: ReturnType<typeof startCloud>[] = []
  const server = createServer(async (_request, response) => {
    const cloud = startCloud({ data: join(data, String(clouds.length)) })
    clouds.push(cloud)
    response.end((await cloud).address)
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  process.env.CLOUDS = `http://127.0.0.1:${(server.address() as AddressInfo).port}`

  return async () => {
    server.closeAllConnections()
    server.close()
    for (const cloud of clouds) await (await cloud).stop()
    // What a service had begun may still be written.
    await rm(data, { recursive: true, maxRetries: 10 })
  }
}

import { readFileSync, writeFileSync } from 'node:fs'
import { inTime } from '../inTime.ts'
import { type Bluez, pathOf, withBluez } from './bluez.ts'

/** How long the system may take to let go of devices. */
const LONGEST_GOODBYE = 5000

/**
 * What the booth has connected, in a file: the system holds a device on after the host was killed, and then nobody finds
 * it, nor learns that it has gone. So the next host lets go of these, and of no others: a keyboard is none of its business.
 */
export function openConnections(file: string) {
  const ids = new Set(read())

  function read(): string[] {
    try {
      return JSON.parse(readFileSync(file, 'utf8'))
    } catch {
      // There is none yet, or the power went while it was written: then the system holds nothing either.
      return []
    }
  }
  function write() {
    try {
      writeFileSync(file, JSON.stringify([...ids]))
    } catch {
      // A full disk keeps no spinner from turning.
    }
  }

  async function letGo() {
    const goodbye = (bluez: Bluez) =>
      // One that the system has forgotten is free already.
      Promise.allSettled([...ids].map((id) => bluez.call(pathOf(bluez, id), 'org.bluez.Device1.Disconnect')))
    // Without Bluetooth nobody holds them.
    await inTime(LONGEST_GOODBYE, [], (signal) => withBluez(signal, goodbye)).catch(() => {})
    ids.clear()
    write()
  }

  const connections = {
    /** Whoever connects a device waits for it: a late goodbye would end the new connection. */
    free: ids.size ? letGo() : Promise.resolve(),
    end() {
      if (ids.size) connections.free = letGo()
    },
    add(id: string) {
      if (ids.has(id)) return
      ids.add(id)
      write()
    },
    remove(id: string) {
      if (ids.delete(id)) write()
    },
  }
  return connections
}

export type Connections = ReturnType<typeof openConnections>

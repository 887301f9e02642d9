// Bluetooth Low Energy devices around this machine.
import type { Answer, Characteristic, Peripheral } from '../../../host/devices/bluetooth.ts'
import { ask, gone, host } from '../host.ts'

export type { Characteristic, Peripheral }

/** What the host knows a search or a listener by. */
let calls = 0

/** Fails on a machine without Bluetooth, and where people have locked it. */
export const switchOn = () => ask(() => host.bluetooth.switchOn(), gone, true)

/** Reports each device that shows itself, again and again, until the signal. Fails when it can't begin. */
export async function scan(onFound: (found: Peripheral) => void, signal: AbortSignal) {
  const number = ++calls
  const end = () => void ask(() => host.bluetooth.end(number), undefined)
  signal.addEventListener('abort', end)
  const report = (found: Peripheral) => signal.aborted || onFound(found)
  const done: Answer<undefined> = { ok: true, value: undefined }
  const ended = await ask(async () => (signal.aborted ? done : host.bluetooth.scan(number, report)), gone)
  signal.removeEventListener('abort', end)
  return signal.aborted ? done : ended
}

/** The devices that this machine is connected to, whoever connected them. */
export const getConnected = () => ask(() => host.bluetooth.getConnected(), gone, true)

/** Answers the device as it advertised itself. One that is connected already is no failure. */
export const connect = (id: string) => ask(() => host.bluetooth.connect(id), gone)

export const disconnect = (id: string) => ask(() => host.bluetooth.disconnect(id), gone)

/** Connects again first, when the device was away. What is written to a device arrives in its order. */
export const write = (to: Characteristic, bytes: readonly number[]) => ask(() => host.bluetooth.write(to, bytes), gone)

export const read = (from: Characteristic) => ask(() => host.bluetooth.read(from), gone, true)

/** Calls back with each value that the device sends. Answers the function that ends it, once the device has agreed. */
export function listen(to: Characteristic, onValue: (bytes: number[]) => void) {
  const number = ++calls
  const end = () => void ask(() => host.bluetooth.end(number), undefined)
  return new Promise<(() => void) | undefined>((resolve) => {
    ask<unknown>(() => host.bluetooth.listen(number, to, () => resolve(end), onValue), gone).then(() =>
      resolve(undefined),
    )
  })
}

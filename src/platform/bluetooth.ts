// Bluetooth Low Energy devices around this machine.
import { notBuilt } from './notBuilt.ts'

/** A device as it advertises itself. `services` are the ids of what it offers, in capital letters. */
export type Peripheral = { id: string; name?: string; services: readonly string[] }

/** Short ids, such as "FFE1", and whole ones. */
export type Characteristic = { id: string; service: string; characteristic: string }

/** Reports each device that shows itself, again and again, until the answered function is called. */
export function scan(_onFound: (found: Peripheral) => void) {
  notBuilt('Bluetooth')
  return () => {}
}

/** The devices that this machine is connected to, whoever connected them. */
export async function getConnected(): Promise<Peripheral[]> {
  return []
}

/** Answers the device with the name and the services that it tells now. One that is connected already is no failure. */
export async function connect(_id: string): Promise<Peripheral | undefined> {
  return undefined
}

export async function disconnect(_id: string) {
  return { ok: false as const, reason: 'there is no Bluetooth' }
}

/** Connects again first, when the device was away. */
export async function write(_to: Characteristic, _bytes: readonly number[]) {
  return { ok: false as const, reason: 'there is no Bluetooth' }
}

export async function read(_from: Characteristic): Promise<number[] | undefined> {
  return undefined
}

/** Calls back with each value that the device sends. Answers the function that ends it, once the device has agreed. */
export async function listen(
  _to: Characteristic,
  _onValue: (bytes: number[]) => void,
): Promise<(() => void) | undefined> {
  return undefined
}

// The application-wide bus of named events. Each folder's events.ts declares its own:
//
//   declare module '../core/events.ts' {
//     interface AppEvents { managePrintError: [reason: string] }
//   }
import { useEffect, useEffectEvent } from 'react'
import { createListeners } from './listeners.ts'

/** Every event with the data that it brings. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface AppEvents {}

type Data<Name extends keyof AppEvents> = AppEvents[Name] extends unknown[] ? AppEvents[Name] : never

const buses = new Map<string, ReturnType<typeof createListeners<unknown[]>>>()

function bus(name: string) {
  const found = buses.get(name) ?? createListeners<unknown[]>()
  buses.set(name, found)
  return found
}

export function emit<Name extends keyof AppEvents>(name: Name, ...data: Data<Name>) {
  bus(name).tell(...(data as unknown[]))
}

/** Answers the function that removes the listener. */
export const on = <Name extends keyof AppEvents>(name: Name, listener: (...data: Data<Name>) => void) =>
  bus(name).add(listener as (...data: unknown[]) => void)

/** Listens for as long as the component is there. */
export function useEvent<Name extends keyof AppEvents>(name: Name, listener: (...data: Data<Name>) => void) {
  const act = useEffectEvent(listener)
  useEffect(() => on(name, (...data) => act(...data)), [name])
}

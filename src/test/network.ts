import { syncBuiltinESMExports } from 'node:module'
import os from 'node:os'
import { onTestFinished, vi } from 'vitest'

/** The addresses that this machine has for the rest of the test, by the names of its interfaces. */
export function setAddresses(addresses: Readonly<Record<string, string>>) {
  const interfaces = Object.entries(addresses).map(([name, address]) => [
    name,
    [{ address, family: 'IPv4', internal: false }],
  ])
  const spy = vi.spyOn(os, 'networkInterfaces').mockReturnValue(Object.fromEntries(interfaces))
  syncBuiltinESMExports()
  onTestFinished(() => {
    spy.mockRestore()
    syncBuiltinESMExports()
  })
}

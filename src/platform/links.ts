// Addresses that open outside of the booth's page, in whatever application the system has for them.
import { ask, host } from './host.ts'

/** Whether the system has an application for the address. Never for addresses that hold a script or a local file. */
export const canOpen = (address: string) => ask(() => host.links.canOpen(address), false)

/** Answers whether an application took the address. */
export const open = (address: string) => ask(() => host.links.open(address), false)

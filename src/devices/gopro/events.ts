import type { FoundDevice } from '../bluetooth/searchDevices.ts'
import type { GoPro } from './goPro.ts'

declare module '../../core/events.ts' {
  interface AppEvents {
    manageGoProEventIsConnecting: [isConnecting: boolean]
    /** Once for each attempt that failed. */
    manageGoProEventIsFailed: [isFailed: boolean]
    manageGoProEventConnectionMethod: [method: GoPro['connectionMethod']]
    manageGoProEventIdConnected: [id: string | undefined]
    /** The GoPros that the search has found so far, in the order in which they showed themselves. */
    manageGoProEventList: [list: readonly FoundDevice[]]
  }
}

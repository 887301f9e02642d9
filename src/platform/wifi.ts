// The wireless networks that this machine joins.
import { notBuilt } from './notBuilt.ts'

/** Leaves the network, and forgets its password. */
export const forgetNetwork = (_name: string) => notBuilt('forgetNetwork')

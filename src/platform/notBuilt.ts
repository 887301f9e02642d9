import { debugLog } from '../core/debugLog.ts'

/** Notes a call to something that isn't there yet. Its caller answers its failure value. */
export const notBuilt = (name: string) => debugLog(`Not built yet: ${name}`)

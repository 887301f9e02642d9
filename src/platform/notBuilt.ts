import { debugLog } from '../core/log/debugLog.ts'

const noted = new Set<string>()

/**
 * Notes the first call to something that isn't there yet: some are made for every file, again and again. Its caller answers
 * its failure value.
 */
export function notBuilt(name: string) {
  if (noted.has(name)) return
  noted.add(name)
  debugLog(`Not built yet: ${name}`)
}

import { notBuilt } from '../../platform/notBuilt.ts'

type Feature = 'Cloud drives'

/**
 * These come later, though an event may have them switched on. Until then no alert speaks of them, and none leads there.
 * Whoever builds one takes its name away; tests take away all.
 */
export const notYet = new Set<Feature>(['Cloud drives'])

export function isBuilt(feature: Feature) {
  if (notYet.has(feature)) notBuilt(feature)
  return !notYet.has(feature)
}

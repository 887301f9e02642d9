import type { EventDataNode } from '../records.ts'
import { listNodes } from './settingsTree.ts'

/**
 * The fields of the next record that differ from the previous one's, for the log. A record or list inside counts as the
 * same only when it is the very same instance. Lists have their positions as names.
 */
export function getChangedValues<Value extends object>(
  previous: Value | undefined,
  next: Value | undefined,
): Partial<Value> {
  if (!previous || !next) return {}
  const changed = Object.entries(next).filter(([name, value]) => value !== previous[name as keyof Value])
  return Object.fromEntries(changed) as Partial<Value>
}

/** The settings whose values differ between two settings trees, by their keys. */
export function getChangedSettings(previous: readonly EventDataNode[], next: readonly EventDataNode[]) {
  const before = new Map(listNodes(previous).map(({ key, value }) => [key, value]))
  const changed = listNodes(next).filter(({ key, value }) => value !== before.get(key))
  return Object.fromEntries(changed.map(({ key = '', value = null }) => [key, value]))
}

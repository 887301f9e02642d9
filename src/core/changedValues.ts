/**
 * The fields of the next record that differ from the previous one's, for the log. A record or list inside counts as the
 * same only when it is the very same instance. Lists have their positions as names.
 */
export function getChangedValues<Value extends object>(previous: Value | undefined, next: Value | undefined) {
  if (!previous || !next) return {}
  const changed = Object.entries(next).filter(([name, value]) => value !== previous[name as keyof Value])
  return Object.fromEntries(changed) as Partial<Value>
}

/**
 * Counts what may come again and again. It answers how often something has come, but only the 1st, 2nd, 4th, 8th … time:
 * whoever tells of those alone is never flooded. What comes after so many kinds of things isn't counted any more.
 */
export function createTally(kinds = 100) {
  const counts = new Map<string, number>()
  return (kind: string) => {
    const count = (counts.get(kind) ?? 0) + 1
    if (count === 1 && counts.size === kinds) return undefined
    counts.set(kind, count)
    // Powers of two have a single bit.
    return (count & (count - 1)) === 0 ? count : undefined
  }
}

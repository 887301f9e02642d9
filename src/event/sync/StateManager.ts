/**
 * Knows which settings this booth is changing at the backend. What that tells of them is the echo of the change, or older;
 * of all others it is news.
 */
export class StateManager {
  static readonly shared = new StateManager()
  private readonly writes = new Map<string, number>()

  /** Several writes of a setting may be under way: each sets its flag, and clears it once. */
  setIsUpdating(flag: boolean, keys: readonly string[]) {
    for (const key of keys) this.writes.set(key, (this.writes.get(key) ?? 0) + (flag ? 1 : -1))
  }

  getEventIsUpdating(key: string) {
    return (this.writes.get(key) ?? 0) > 0
  }
}

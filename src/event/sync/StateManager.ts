/** Knows which settings this booth is changing at the backend. What the live channel tells of them is an echo, or older. */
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

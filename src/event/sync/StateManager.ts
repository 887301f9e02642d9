/** Tells whether changes of this booth's own are on their way to the backend, whose echo of them is of no use here. */
export class StateManager {
  static readonly shared = new StateManager()
  private writes = 0

  get eventIsUpdating() {
    return this.writes > 0
  }

  /** Several writes may be under way: each sets the flag, and clears it once. */
  setIsUpdating(flag: boolean) {
    this.writes += flag ? 1 : -1
  }

  getEventIsUpdating() {
    return this.eventIsUpdating
  }
}

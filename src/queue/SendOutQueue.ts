// Works off the send-out queue in the background: first a file goes online, then the messages with its link go out.
import { after, now } from '../core/clock.ts'
import { internetConnection } from '../core/network.ts'
import { readPreferences } from '../core/preferences.ts'
import { uploadStats } from '../event/statistics.ts'
import { getAWSConfig } from './bucket.ts'
import { QueueRun } from './QueueRun.ts'
import { readQueue, type SharingAction } from './records.ts'

export class SendOutQueue {
  static readonly shared = new SendOutQueue()

  private run: QueueRun | undefined
  private work: Promise<unknown> = Promise.resolve()

  /** A run is under way. */
  get isProcessing() {
    return this.run !== undefined
  }

  /** Stops the run before its next request. */
  resetQueueProcessing() {
    this.run?.cancel()
    this.run = undefined
  }

  /** Goes through the queue once, for requests of these kinds, and again while that brings files online. */
  async sendOutQueue(actions: readonly SharingAction[]) {
    const event = readPreferences()
    // Null for events of the older backend that have no gallery; others have no such field.
    if (this.isProcessing || !readQueue() || event.gallerySharingToken === null) return
    const bucket = getAWSConfig()
    if (!bucket) return

    const run = new QueueRun(actions, event, bucket)
    this.run = run
    let next = 0
    try {
      if (!(await internetConnection())) return
      // A run that was stopped may still be sending something, which this one must not send too.
      this.work = this.work.catch(() => {}).then(() => run.work())
      await this.work
      next = now() + 1000
      await uploadStats()
    } finally {
      if (this.run === run) this.run = undefined
    }
    if (run.again && !run.signal.aborted) after(Math.max(0, next - now()), () => this.sendOutQueue(actions))
  }
}

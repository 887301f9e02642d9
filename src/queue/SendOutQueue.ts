// Works off the send-out queue in the background: first a file goes online, then the messages with its link go out.
import { now } from '../core/clock.ts'
import { internetConnection } from '../core/network.ts'
import { readPreferences } from '../core/preferences.ts'
import { uploadStats } from '../event/statistics.ts'
import { getAWSConfig } from './bucket.ts'
import { QueueRun } from './QueueRun.ts'
import { readQueue, type SharingAction } from './records.ts'

export class SendOutQueue {
  static readonly shared = new SendOutQueue()

  private run: QueueRun | undefined
  /** With those that are over and will be followed by another. */
  private readonly runs = new Set<QueueRun>()
  private work: Promise<void> = Promise.resolve()

  /** A run is under way. */
  get isProcessing() {
    return this.run !== undefined
  }

  /** A run is under way, or follows soon. */
  get isBusy() {
    return this.runs.size > 0
  }

  /** Stops the run before its next request. None follows by itself. */
  resetQueueProcessing() {
    for (const run of this.runs) run.cancel()
    this.runs.clear()
    this.run = undefined
  }

  /** Stops the run, and settles once its last request has ended. */
  async stop() {
    this.resetQueueProcessing()
    await this.work.catch(() => {})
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
    this.runs.add(run)
    // A run that was stopped may still be sending something, which this one must not send too.
    this.work = this.work.catch(() => {}).then(() => this.carryOut(run))
    await this.work
  }

  private async carryOut(run: QueueRun) {
    let next = 0
    try {
      if (run.signal.aborted || !(await internetConnection())) return
      await run.work()
      next = now() + 1000
      await uploadStats()
    } finally {
      if (this.run === run) this.run = undefined
      this.runs.delete(run)
    }
    if (run.again) this.follow(run, next)
  }

  private async follow(run: QueueRun, next: number) {
    this.runs.add(run)
    const isDue = await run.wait(Math.max(0, next - now()))
    this.runs.delete(run)
    if (isDue) this.sendOutQueue(run.actions)
  }
}

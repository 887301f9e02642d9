// Works off the send-out queue in the background: first a file goes online, then the messages with its link go out.
import { ofDevice, Run, sleep } from '../core/clock.ts'
import { SharingAction } from '../core/enums.ts'
import { internetConnection } from '../core/internet/network.ts'
import { joinable } from '../core/joinable.ts'
import { readPreferences } from '../core/preferences.ts'
import { uploadStats } from '../statistics/statistics.ts'
import { getAWSConfig, hasGallery } from './bucket.ts'
import { forgetFailures, isWorkDue } from './patience.ts'
import { QueueRun } from './QueueRun.ts'
import { readQueue } from './records.ts'

const all = Object.values(SharingAction)

/** Who takes each kind of request. */
const services: Record<SharingAction, string> = {
  aws: 'storage',
  email: 'email',
  sms: 'messages',
  whatsapp: 'messages',
}

/** What goes to one service, one request after the other. Another service that keeps silent holds up none of it. */
type Channel = { readonly actions: readonly SharingAction[]; run?: QueueRun; work: Promise<void> }

/** After this nobody waits any more for a service that keeps silent. */
const LONGEST_STOP = 10_000

const isOnline = joinable(internetConnection)

export class SendOutQueue {
  static readonly shared = new SendOutQueue()

  private readonly channels: Channel[] = [...new Set(Object.values(services))].map((service) => ({
    actions: all.filter((action) => services[action] === service),
    work: Promise.resolve(),
  }))
  /** The waits for runs that follow soon. */
  private readonly next = new Set<Run>()
  /** An operator has stopped it, and nobody has asked for a run since. */
  isHalted = false

  /** A run is under way. */
  get isProcessing() {
    return this.channels.some(({ run }) => run)
  }

  /** A run is under way, or follows soon. */
  get isBusy() {
    return this.isProcessing || this.next.size > 0
  }

  /** Stops all runs before their next request. None follows by itself. */
  resetQueueProcessing() {
    for (const channel of this.channels) {
      channel.run?.cancel()
      channel.run = undefined
    }
    for (const wait of this.next) wait.cancel()
    this.next.clear()
  }

  /** For operators: stops all runs, and none begins until somebody asks for one. */
  halt() {
    this.resetQueueProcessing()
    this.isHalted = true
  }

  /** Stops all runs, and settles once their last requests have ended. */
  async stop() {
    this.resetQueueProcessing()
    await Promise.race([Promise.allSettled(this.channels.map(({ work }) => work)), sleep(ofDevice(LONGEST_STOP))])
    // The next event has guests of its own.
    forgetFailures(all)
  }

  /** Goes through the queue once, for requests of these kinds, and again while more of them is due. */
  async sendOutQueue(actions: readonly SharingAction[]) {
    this.isHalted = false
    forgetFailures(actions)
    await this.start(actions, actions)
  }

  /** Sends what is due. What has failed waits for its time. */
  async catchUp(actions: readonly SharingAction[] = all) {
    this.isHalted = false
    const queue = readQueue()
    const due = queue ? actions.filter((action) => isWorkDue(queue, action)) : []
    if (due.length > 0) await this.start(due, actions)
  }

  /** `wanted` are the kinds of request that the runs afterwards are for. */
  private async start(actions: readonly SharingAction[], wanted: readonly SharingAction[]) {
    const event = readPreferences()
    if (!readQueue() || !hasGallery(event)) return
    const bucket = getAWSConfig()
    if (!bucket) return

    const work = this.channels.map((channel) => {
      const own = channel.actions.filter((action) => actions.includes(action))
      if (own.length === 0) return undefined
      // A run that is under way finds what is new when it ends.
      if (channel.run) return channel.work
      const run = new QueueRun(own, event, bucket)
      channel.run = run
      // A run that was stopped may still be sending something, which this one must not send too.
      channel.work = channel.work.catch(() => {}).then(() => this.carryOut(channel, run, wanted))
      return channel.work
    })
    await Promise.all(work)
  }

  private async carryOut(channel: Channel, run: QueueRun, wanted: readonly SharingAction[]) {
    try {
      if (run.signal.aborted || !(await isOnline())) return
      await run.work()
      // Messages don't wait for it.
      uploadStats()
    } finally {
      if (channel.run === run) channel.run = undefined
    }
    if (!run.signal.aborted) this.follow(wanted)
  }

  private async follow(wanted: readonly SharingAction[]) {
    const wait = new Run()
    this.next.add(wait)
    const isTime = await wait.wait(1000)
    this.next.delete(wait)
    if (isTime) this.catchUp(wanted)
  }
}

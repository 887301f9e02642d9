// Works off the send-out queue in the background: first a file goes online, then the messages with its link go out.
import { notBuilt } from '../../platform/notBuilt.ts'
import type { SharingAction } from './records.ts'

export class SendOutQueue {
  static readonly shared = new SendOutQueue()

  /** A run is under way. */
  isProcessing = false

  /** Stops the run before its next request. */
  resetQueueProcessing() {
    this.isProcessing = false
  }

  /** Goes through the queue once, for requests of these kinds. */
  async sendOutQueue(_actions: readonly SharingAction[]) {
    notBuilt('sendOutQueue')
  }
}

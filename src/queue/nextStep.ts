import { SharingAction } from '../core/enums.ts'
import type { SharingEntry } from '../core/records.ts'
import type { QueueItem } from './records.ts'

export type Facts = {
  /** The kinds of request that the run is for. */
  actions: readonly string[]
  /** The event's owner has closed it. */
  eventClosed: boolean
  /** The event's files stay on the device. */
  uploadsDisabled: boolean
  /** The file was seen in the storage. */
  online: boolean
}

/**
 * What a run does with a request. `keep` leaves one that is done or not asked for; `wait` leaves one whose file isn't
 * online yet. `confirm` looks whether an upload can be seen, and `count` tells the statistics that it can.
 */
export type Step = 'refuseClosed' | 'refuseDisabled' | 'upload' | 'confirm' | 'count' | 'send' | 'keep' | 'wait'

export function nextStep(request: SharingEntry, { actions, eventClosed, uploadsDisabled, online }: Facts): Step {
  const { action, finished, uploaded } = request
  if (!finished && eventClosed) return 'refuseClosed'
  if (!finished && uploadsDisabled) return 'refuseDisabled'
  if (!actions.includes(action)) return 'keep'
  if (action === SharingAction.aws) {
    if (!uploaded) return 'upload'
    return finished ? 'count' : 'confirm'
  }
  if (finished) return 'keep'
  return uploaded || online ? 'send' : 'wait'
}

export const isFileOnline = ({ sharing }: QueueItem) =>
  sharing.some(({ action, uploaded, finished }) => action === SharingAction.aws && uploaded && finished)

// When what has failed is tried again. Only the page remembers it: after a restart everything is due.
import { now } from '../core/clock.ts'
import type { SharingAction } from '../core/enums.ts'
import { readPreferences } from '../core/preferences.ts'
import type { SharingEntry } from '../core/records.ts'
import { isFileOnline, nextStep } from './nextStep.ts'
import type { Queue } from './records.ts'

const MINUTE = 60_000

const failures = new Map<string, { times: number; due: number }>()
const silent = new Map<string, number>()

const keyOf = (path: string, { action, email, phoneNr }: SharingEntry) => [action, email || phoneNr, path].join(' ')

/**
 * A minute later it is tried again. What may have reached its guest all the same, or was refused, is tried ever more rarely:
 * each time could be one message more.
 */
export function noteFailure(path: string, request: SharingEntry, mayHaveArrived: boolean) {
  const key = keyOf(path, request)
  const times = mayHaveArrived ? (failures.get(key)?.times ?? 0) + 1 : 1
  failures.set(key, { times, due: now() + MINUTE * 2 ** (times - 1) })
}

export const forgetFailure = (path: string, request: SharingEntry) => failures.delete(keyOf(path, request))

/** A service that doesn't answer would hold up everything that needs it, each time anew. */
export const leaveAlone = (...services: readonly string[]) => {
  for (const service of services) silent.set(service, now() + MINUTE)
}

export const isLeftAlone = (service: string) => now() < (silent.get(service) ?? Number.NEGATIVE_INFINITY)

export const isDue = (path: string, request: SharingEntry) =>
  !isLeftAlone(request.action) && now() >= (failures.get(keyOf(path, request))?.due ?? Number.NEGATIVE_INFINITY)

/** Whether a run for this kind of request would have something to do. */
export function isWorkDue(queue: Queue, action: SharingAction) {
  const facts = { actions: [action], eventClosed: false, uploadsDisabled: readPreferences().gdprDisableUploads }
  return queue.some((item) => {
    const online = isFileOnline(item)
    return item.sharing.some(
      (request) =>
        request.action === action &&
        !['keep', 'wait', 'count'].includes(nextStep(request, { ...facts, online })) &&
        isDue(item.path, request),
    )
  })
}

/** People want to see it tried now. */
export function forgetFailures(actions: readonly string[]) {
  for (const action of actions) silent.delete(action)
  for (const key of failures.keys()) if (actions.includes(key.split(' ', 1)[0] as string)) failures.delete(key)
}

import { Run } from '../../core/clock.ts'
import { emit } from '../../core/events.ts'
import { joinable } from '../../core/joinable.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { decodeLive } from '../../core/tree/settingValues.ts'
import { parseRecord } from '../../core/values/json.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { takeFailure } from '../../event/files/downloads.ts'
import { type OverlayTemplateMessage, updateOverlays } from '../../event/files/liveOverlays.ts'
import { isNewWall, joinWall } from '../../event/mosaicCells.ts'
import type { SettingChange } from '../../event/sync/applyChanges.ts'
import { dropOwnWrites, isBackendBehind, WALL } from '../../event/sync/ownWrites.ts'
import { readMissed } from '../../event/sync/readMissed.ts'
import { StateManager } from '../../event/sync/StateManager.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { deviceInfo } from '../../platform/device.ts'
import { openLiveChannel } from '../../platform/internet/liveChannel.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'

const MINUTE = 60_000
const LONGEST_PAUSE = 8 * MINUTE

/** What the backend sends, as JSON, to all devices of an event. */
type LiveMessage = { id_event?: number | string } & (
  | { type: 'event'; data: { key: string; value: EventDataNode['value'] }[] }
  | { type: 'template'; data: OverlayTemplateMessage | OverlayTemplateMessage[] }
)

/** Follows what others change in the open event, as long as it is open. Answers the function that ends it. */
export function WebSocketWatcher() {
  let leave = () => {}
  const stop = watchPreferences(['eventID', 'eventToken', 'env'], () => {
    leave()
    leave = follow(readPreferences())
  })
  return () => {
    stop()
    leave()
  }
}

function follow({ eventID, eventToken, env }: Readonly<Preferences>) {
  if (!eventID || !eventToken) return () => {}
  const run = new Run()
  const updater = UpdatingEventData.shared
  /** Changes that wait until the updater is free. What is changed here meanwhile is newer. */
  let waiting: SettingChange[] = []
  const stopListening = updater.onChanges((changes) => {
    waiting = waiting.filter(({ key }) => !changes.some((change) => change.key === key))
  })

  const handOver = joinable(async () => {
    while (updater.isProcesssing) if (!(await run.wait(600))) return
    if (await run.wait(100)) updater.updateEventData(waiting.splice(0))
  })

  function take(text: string) {
    const message = parseRecord<LiveMessage>(text)
    if (!message || String(message.id_event ?? eventID) !== String(eventID)) return
    if (message.type === 'template') updateOverlays(message.data)
    if (message.type !== 'event' || !Array.isArray(message.data)) return
    const { eventData } = readPreferences()
    const changes = message.data.flatMap((item): SettingChange[] => {
      const { key, value } = item ?? {}
      if (typeof key !== 'string') return []
      // Another booth may have put a photo onto the mosaic's wall without having heard of those from here.
      if (key === WALL && isNewWall(String(value))) return joinWall(key, String(value))
      // The backend tells this booth of its own changes, too.
      return StateManager.shared.getEventIsUpdating(key) ? [] : [{ key, val: decodeLive(key, value, eventData) }]
    })
    dropOwnWrites(changes.map(({ key }) => key))
    passOn(changes)
  }

  function passOn(changes: readonly SettingChange[]) {
    if (changes.length === 0) return
    waiting.push(...changes)
    handOver()
  }

  let readings = 0

  /**
   * Nobody has heard what others have changed before the connection stood. A newer one begins this anew. While this one
   * stands, the backend may still take or give something in vain: that is tried again, more and more rarely.
   */
  async function catchUp() {
    emit('backendConnected')
    const reading = ++readings
    const isCurrent = () => !run.signal.aborted && reading === readings
    let hasRead = false
    let pause = MINUTE
    while (isCurrent()) {
      const isDue = takeFailure() || isBackendBehind() || !hasRead
      if (isDue) hasRead = await takeMissed(isCurrent)
      await run.wait(isDue ? pause : MINUTE)
      pause = isDue ? Math.min(2 * pause, LONGEST_PAUSE) : MINUTE
    }
  }

  /** Answers whether the backend has told what it has. */
  async function takeMissed(isCurrent: () => boolean) {
    const changed: string[] = []
    const stop = updater.onChanges((changes) => changed.push(...changes.map(({ key }) => key)))
    const missed = await readMissed()
    stop()
    // What has come or was changed here meanwhile is newer.
    const newer = [...changed, ...waiting.map(({ key }) => key)]
    if (missed && isCurrent()) passOn(missed.filter(({ key }) => !newer.includes(key)))
    return !!missed
  }

  const close = openLiveChannel(
    {
      address: env,
      headers: { Authorization: `Bearer ${eventToken}` },
      query: { id_event: String(eventID), finger_print: deviceInfo.id },
    },
    { onConnect: catchUp, onMessage: take, onLost: restartQueue },
  )
  return () => {
    run.cancel()
    stopListening()
    close()
  }
}

/** A run that began on the lost connection may wait for an answer in vain. Photos don't wait for the next guest. */
function restartQueue() {
  const queue = SendOutQueue.shared
  // One that has no run was perhaps stopped on purpose, since the event is being closed.
  const wasBusy = queue.isBusy
  queue.resetQueueProcessing()
  if (wasBusy) queue.catchUp()
}

// What others have changed in the open event while this booth heard nothing of it.
import { isSameEvent, readJsonEvent } from '../../core/internet/backend.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { TEXTS_BEHIND, WALL_BEHIND } from '../../core/storageKeys.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { decodeLive, parseEventDataValue } from '../../core/tree/settingValues.ts'
import { exists } from '../../platform/files.ts'
import { pathOf, readPaths } from '../files/assets.ts'
import { isFileList, parseFileList } from '../files/fileLists.ts'
import { readMissedOverlays } from '../files/liveOverlays.ts'
import { joinWall } from '../mosaicCells.ts'
import { isOnlyHere } from '../uploads/sendFiles.ts'
import type { SettingChange } from './applyChanges.ts'
import { isBehind, noteBehind } from './behind.ts'
import { readOwnWrites, sendOwnWrites, WALL } from './ownWrites.ts'
import { UpdatingEventData } from './UpdatingEventData.ts'

/** The settings that the backend has otherwise; undefined when it doesn't answer. Templates come by themselves. */
export async function readMissed(): Promise<SettingChange[] | undefined> {
  const event = readPreferences()
  const { env, eventID, eventAccessKey: accessKey, eventData, isDemoEvent } = event
  // The backend of a demo event has none of this booth's changes.
  if (!eventID || !accessKey || !eventData || isDemoEvent) return []
  if (!(await sendOwnWrites())) return undefined
  // Asked like a test event's, so that it doesn't count as a device that joins.
  const asked = readJsonEvent({ env, eventID, accessKey, testing: true })
  const [record] = await Promise.all([asked, readMissedOverlays()])
  // A text may be a refusal, or all that a backend says that is busy.
  if (typeof record !== 'object' || !isSameEvent(event, readPreferences())) return undefined

  const now = readPreferences()
  fetchLacking(now)
  const here = new Map(listNodes(now.eventData ?? []).map((node) => [node.key, node]))
  const own = new Set(readOwnWrites().map(({ key }) => key))
  // A backend that has refused the language is to get it again, with the texts.
  if (isBehind(TEXTS_BEHIND)) own.add('language')
  const missed = listNodes(record.event.data ?? []).flatMap((node) => {
    const { key = '', value, default: usual } = node
    const known = here.get(key)
    // The open tab of the video effects is this booth's, as is a file that the backend has yet to get.
    const isOurs = own.has(key) || key.startsWith('vf_') || isOnlyHere(now, String(known?.value))
    if (!known || isOurs || isSameValue(node, known.value)) return []
    if (key === WALL && isBehind(WALL_BEHIND)) return joinWall(key, String(value))
    return { key, val: decodeLive(key, value ?? usual, now.eventData) }
  })
  // The wall has this booth's photos by now, or they are on their way there.
  noteBehind(WALL_BEHIND, now, false)
  return missed
}

/** Files that could not be had when the event was opened, also single ones of a setting. Nobody waits for them. */
async function fetchLacking(event: Readonly<Preferences>) {
  const lacking: SettingChange[] = []
  for (const { key = '', value = null } of listNodes(event.eventData ?? [])) {
    if (!isFileList(value)) continue
    const areThere = await Promise.all(parseFileList(value).map((file) => exists(pathOf(key, file))))
    if (!readPaths(event, key).length || areThere.includes(false)) lacking.push({ key, val: value })
  }
  if (lacking.length > 0) UpdatingEventData.shared.complete(lacking)
}

/** An empty setting has its default after a load, and nothing after a change. */
function isSameValue(node: EventDataNode, value: EventDataNode['value']) {
  const plain = (value: EventDataNode['value']) => JSON.stringify(parseEventDataValue({ ...node, value }) ?? null)
  return [true, false].some((useDefault) => plain(parseEventDataValue(node, useDefault)) === plain(value))
}

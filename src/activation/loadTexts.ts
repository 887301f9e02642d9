import { isSameEvent, readJsonEvent } from '../core/internet/backend.ts'
import { type Preferences, readPreferences, updatePreferences } from '../core/preferences.ts'
import type { EventDataNode } from '../core/records.ts'
import { MMKV_PREF_LANGUAGE, TEXTS_BEHIND } from '../core/storageKeys.ts'
import { storageSet } from '../core/store.ts'
import { listNodes, mapNodes } from '../core/tree/settingsTree.ts'
import { isBehind, noteBehind } from '../event/sync/behind.ts'
import { onRefusal } from '../event/sync/deliver.ts'
import { sendOwnWrites } from '../event/sync/ownWrites.ts'
import { UpdatingEventData } from '../event/sync/UpdatingEventData.ts'
import { languagePart } from '../i18n/i18n.ts'
import { whenNoGuest } from '../shell/guests.ts'
import { describedIn } from './refreshEvent.ts'

/**
 * Loads the event's own texts in the language that was chosen while its backend was away. Nothing else changes, so whoever
 * is in the settings goes on there. Answers false as long as the backend doesn't give them.
 */
export async function loadTexts() {
  if (!isBehind(TEXTS_BEHIND)) return true
  const event = readPreferences()
  const { env, eventID, eventAccessKey: accessKey, isDemoEvent: demo, language } = event
  if (!eventID || !accessKey) return true
  if (!(await sendOwnWrites())) return false
  // Asked like a test event's, so that it doesn't count as a device that joins.
  const record = await readJsonEvent({ env, eventID, accessKey, demo, language: describedIn(language), testing: true })
  if (typeof record !== 'object') return false

  const described = new Map(listNodes(record.event.data ?? []).flatMap((node) => (node.key ? [[node.key, node]] : [])))
  const { value, default: usual } = described.get('language') ?? {}
  const theirs = String(value || usual || language)
  if (!demo && languagePart(theirs) !== languagePart(language)) return insist(event, theirs)
  whenNoGuest(() => {
    const now = readPreferences()
    // Somebody may have chosen yet another language, or left the event.
    if (!isSameEvent(now, event) || now.language !== language) return
    updatePreferences({ eventData: now.eventData && withTexts(now.eventData, described) })
    storageSet(MMKV_PREF_LANGUAGE, language)
    noteBehind(TEXTS_BEHIND, event, false)
  })
  return true
}

/**
 * The backend has refused the language, too, and gets it again. Should it refuse it once more, its own one counts, as if
 * somebody had chosen that elsewhere. Answers whether that is settled.
 */
async function insist(event: Readonly<Preferences>, theirs: string) {
  let isRefused = false
  const stop = onRefusal((keys) => {
    isRefused ||= keys.includes('language')
  })
  await sendOwnWrites([{ key: 'language', val: event.language }])
  stop()
  const now = readPreferences()
  if (!isRefused || !isSameEvent(now, event) || now.language !== event.language) return false
  noteBehind(TEXTS_BEHIND, event, false)
  UpdatingEventData.shared.updateEventData([{ key: 'language', val: theirs }])
  return true
}

const withTexts = (tree: EventDataNode[], described: ReadonlyMap<string, EventDataNode>) =>
  mapNodes(tree, (node) => {
    const { title, description, placeholder, detail } = described.get(node.key ?? '') ?? node
    return { ...node, title, description, placeholder, detail }
  })

// What of the open event and its backend is still to be made the same. It outlives the page, and ends with the event.
import { type EventIdentity, isSameEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { TEXTS_BEHIND, WALL_BEHIND } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'

type Part = typeof TEXTS_BEHIND | typeof WALL_BEHIND

export function isBehind(part: Part) {
  const event = readJson<EventIdentity>(part)
  return !!event && isSameEvent(event, readPreferences())
}

export const noteBehind = (part: Part, { env, eventID }: EventIdentity, isBehind: boolean) =>
  writeJson(part, isBehind ? ({ env, eventID } satisfies EventIdentity) : undefined)

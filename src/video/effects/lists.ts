// What operators do with the effects of a session type's videos. The lists hold clips and sounds too.
import { KalvionSessionType } from '../../core/enums.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { getKeyFromEffectName, isOverlay, isSound, VideoEffect } from '../../core/media/videoEffects.ts'
import { type Preferences, updatePreferences } from '../../core/preferences.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { MMKV_PREFERENCES } from '../../core/storageKeys.ts'
import { readJson } from '../../core/store.ts'
import { round2 } from '../../core/values/numbers.ts'
import { createEntry, createSlomoBoomerang, getDetails } from '../../event/effectEntries.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { lastStart } from '../../ui/slider/rules.ts'
import { defaultTiming, getSessionDuration } from '../duration.ts'

/**
 * Why nothing was changed. 400: there is no event, or the session type has no effects. 410: the list is full. 420: it has
 * this effect, of which there can be only one. 430: it has another overlay. An edit that was made answers 200.
 */
export type Refusal = 400 | 410 | 420 | 430

type Effects = readonly VideoEffectEntry[]

/** Seconds, of effects that have always the same length. */
const lengths = new Map<VideoEffect, number>([
  [VideoEffect.ZOOM_IN, 3],
  [VideoEffect.BLACK_FADE, 1.5],
])

/** Adds an effect to videos that will be so many seconds long, and answers its entry. */
export function insertFilter(
  type: KalvionSessionType,
  effect: VideoEffect,
  duration: number,
): VideoEffectEntry | Refusal {
  const stored = readList(type)
  if (!stored) return 400
  const { list } = stored
  const isSlomo = type === KalvionSessionType.slomo
  const isTiming = isSlomo && effect === VideoEffect.SLOMO_TIMING
  if (countNumberFilters(list) >= (isSlomo ? 7 : 6)) return 410
  if ((isOverlay(effect) || isTiming) && list.some((entry) => entry.effect === effect)) return 420
  if (isOverlay(effect) && list.some((entry) => isOverlay(entry.effect))) return 430

  const entry = createEffect(effect, duration)
  upload(stored, isTiming ? [entry, ...list] : [...list, entry])
  debugLog(`Insert filter: ${stored.field} `, () => entry)
  return entry
}

/** Removes an entry. The sounds go with a jukebox. */
export function deleteFilter(type: KalvionSessionType, entry: VideoEffectEntry): 200 | 400 {
  const stored = readList(type)
  if (!stored) return 400
  const isJukebox = entry.effect === VideoEffect.JUKEBOX
  const stays = ({ id, effect }: VideoEffectEntry) => id !== entry.id && !(isJukebox && effect === VideoEffect.AUDIO)
  upload(stored, stored.list.filter(stays))
  debugLog(`Delete filter: ${stored.field} `, () => entry)
  return 200
}

/** Changes an entry on this booth only, while the operator still adjusts it. */
export function editFilter(type: KalvionSessionType, entry: VideoEffectEntry): 200 | 400 {
  const stored = readList(type)
  if (!stored) return 400
  const list = stored.list.map((old) => (old.id === entry.id ? { ...entry } : old))
  const isTiming = type === KalvionSessionType.slomo && entry.effect === VideoEffect.SLOMO_TIMING
  const fitted = isTiming ? keepLengths(list, getSessionDuration(type, list, stored.preferences)) : list
  updatePreferences({ [stored.field]: fitted })
  debugLog(`Edited filter: ${stored.field} `, () => entry)
  return 200
}

/** Tells the backend what was adjusted on this booth. */
export function sendFilters(type: KalvionSessionType) {
  const stored = readList(type)
  // Without a settings tree, what isn't sent along is gone: clips and sounds have no setting of their own there.
  if (stored) upload(stored, stored.preferences.eventData ? stored.list.filter(isEffect) : stored.list)
}

/** Replaces all effects. Clips and sounds stay, and those of the preset don't come: their files are another event's. */
export function loadPreset(type: KalvionSessionType, preset?: Effects | null): Effects | 400 {
  const stored = readList(type)
  if (!stored) return 400
  const { preferences, field, list } = stored
  const effects = (preset ?? []).map((entry) => ({ ...entry, key: getKeyFromEffectName(entry.effect) }))
  if (type === KalvionSessionType.slomo && preferences.slomoBoomerang) effects.push(createSlomoBoomerang())
  // An event without a settings tree has its clips and sounds nowhere else.
  const isOwn = ({ effect }: VideoEffectEntry) => !getKeyFromEffectName(effect) && effect !== VideoEffect.BOOMERANG
  const next = preferences.eventData ? effects : [...list.filter(isOwn), ...effects.filter(({ key }) => key)]
  upload(stored, next)
  debugLog(`Insert filter: ${field} `, () => next)
  return next
}

/** What an operator has added to the timeline; the other entries stand for settings of their own. */
export const isEffect = ({ effect }: VideoEffectEntry) => getKeyFromEffectName(effect) !== ''

/** How many of a list's entries count towards its limit. */
const countNumberFilters = (list: Effects) =>
  list.filter(({ countable, effect }) => countable && !isSound(effect)).length

/** Nothing without an event, and for a session type whose videos have no effects. */
function readList(type: KalvionSessionType) {
  const preferences = readJson<Preferences>(MMKV_PREFERENCES)
  const { word, effects } = sessionTypes[type]
  return preferences && effects
    ? { preferences, field: effects.list, key: `${word}_effects`, list: preferences[effects.list] }
    : undefined
}

const upload = ({ key }: { key: string }, list: Effects) => dataUploader([{ key, val: JSON.stringify(list) }])

function createEffect(effect: VideoEffect, duration: number): VideoEffectEntry {
  const maxLength = lengths.get(effect)
  const isTiming = effect === VideoEffect.SLOMO_TIMING
  return {
    ...createEntry(effect, getKeyFromEffectName(effect)),
    countable: true,
    fullLength: isOverlay(effect),
    displayPercentage: isTiming,
    ...(isTiming && defaultTiming),
    ...(maxLength && { maxLength, timeEnd: duration ? maxLength / duration : 1 }),
    ...getDetails(effect),
  }
}

/** Where an effect of a fixed length ends in a video that lasts so many seconds. */
export const getEnd = (start: number, length: number, duration: number) =>
  duration ? round2((start * duration + length) / duration) : 1

/** The same entries in videos that have another duration now: effects of a fixed length keep it. */
const keepLengths = (list: Effects, duration: number) =>
  list.map((entry) => {
    const { maxLength, timeStart } = entry
    if (!maxLength) return entry
    const end = getEnd(timeStart, maxLength, duration)
    return end > 1
      ? { ...entry, timeStart: lastStart({ seconds: maxLength, of: duration }), timeEnd: 1 }
      : { ...entry, timeEnd: end }
  })

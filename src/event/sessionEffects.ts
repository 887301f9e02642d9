// What becomes of a session type's videos: one list with the effects that the operator has added, the clips and the sounds.
import type { KalvionSessionType } from '../core/enums.ts'
import { VideoEffect } from '../core/media/videoEffects.ts'
import type { Preferences } from '../core/preferences.ts'
import type { DownloadedFileSetting, EventDataNode, VideoEffectEntry } from '../core/records.ts'
import { allSessionTypes, sessionTypes } from '../core/sessionTypes.ts'
import { getPageData } from '../core/tree/settingsTree.ts'
import { parseEntries } from '../core/tree/settingValues.ts'
import { toCamel } from '../core/values/texts.ts'
import { createEntry, createSlomoBoomerang, restoreEffect } from './effectEntries.ts'
import { readField } from './fields.ts'
import type { SettingChange } from './sync/applyChanges.ts'

/** `name` comes with uploaded sounds. */
type Changes = readonly (SettingChange & { name?: string })[]

/**
 * The list as the event's settings say, once their files are there. An event without a settings tree has only the list
 * itself, and the changes are made to that.
 */
export function getSessionEffects(
  preferences: Readonly<Preferences>,
  type: KalvionSessionType,
  changes: Changes = [],
): VideoEffectEntry[] {
  const { word, effects } = sessionTypes[type]
  if (!effects) return []
  return preferences.eventData
    ? readSettings(preferences, word, preferences[effects.randomSong])
    : applyChanges(preferences[effects.list], word, changes)
}

/** What follows the type's word in the keys of the settings that make its list. */
const parts = ['effects', 'pre', 'post', 'audio', 'audio_type']

/** Slow motion's list once its switch for running back was changed. What tells the slow stretch comes first. */
export function moveSlomoBoomerang(on: boolean, list: readonly VideoEffectEntry[] = []): VideoEffectEntry[] {
  const others = list.filter(({ key }) => key !== 'slomo_boomerang')
  const timing = others.filter(({ key }) => key === 'slomo').reverse()
  return [...timing, ...others.filter(({ key }) => key !== 'slomo'), ...(on ? [createSlomoBoomerang()] : [])]
}

/** The fields with the lists of all session types or, after changes, of those that they concern. */
export const getEffectLists = (preferences: Readonly<Preferences>, changes?: Changes): Partial<Preferences> =>
  Object.fromEntries(
    allSessionTypes.flatMap((type) => {
      const { word, effects } = sessionTypes[type]
      if (!effects || changes?.every(({ key }) => !parts.some((part) => key === `${word}_${part}`))) return []
      return [[effects.list, getSessionEffects(preferences, type, changes)]]
    }),
  )

/** Settings of clips, by what follows the type's word in their keys. */
const clips = new Map([
  ['pre', VideoEffect.PREROLL],
  ['post', VideoEffect.POSTROLL],
])

/** What sounds are for, by the setting that tells it. */
const sounds = new Map<EventDataNode['value'], VideoEffect>([
  ['audio', VideoEffect.AUDIO],
  ['music_template', VideoEffect.MUSIC],
  ['jukebox', VideoEffect.JUKEBOX],
])

function readSettings(preferences: Readonly<Preferences>, word: string, randomize: boolean) {
  const { eventData } = preferences
  const entries: VideoEffectEntry[] = []
  if (word === 'slomo' && getPageData('menu_video_functions', eventData)?.some(isSlomoBoomerang))
    entries.push(createSlomoBoomerang())

  let songs: string[] = []
  let sound: VideoEffect | undefined
  for (const row of getPageData(`vf_${word}`, eventData) ?? []) {
    const { key = '', value } = row
    const part = key.replace(`${word}_`, '')
    const clip = clips.get(part)
    // Of an emptied setting the field may still hold the file, from before the event was loaded again.
    const files = value && readField(preferences, toCamel(key))
    if (clip && files) entries.push(createEntry(clip, key, [files].flat() as string[]))
    if (part === 'effects')
      entries.push(...parseEntries<VideoEffectEntry>(row).flatMap((entry) => restoreEffect(entry) ?? []))
    if (part === 'audio') songs = getPaths(files)
    if (part === 'audio_type') sound = value ? sounds.get(value) : guessSound(songs)
  }
  if (sound && songs.length) {
    const entry = createEntry(sound, `${word}_audio`, songs)
    entries.push(sound === VideoEffect.JUKEBOX ? { ...entry, randomize } : entry)
  }
  return entries
}

const isSlomoBoomerang = ({ key, value }: EventDataNode) => key === 'slomo_boomerang' && value === true

/** With their ids, or alone. */
const getPaths = (files: unknown): string[] =>
  Array.isArray(files) ? files : ((files as DownloadedFileSetting | null)?.filename ?? [])

const guessSound = ({ length }: string[]) => (length > 1 ? VideoEffect.JUKEBOX : length ? VideoEffect.AUDIO : undefined)

function applyChanges(list: VideoEffectEntry[], word: string, changes: Changes) {
  const newSound = changes[0]?.name === 'jukebox' ? VideoEffect.JUKEBOX : VideoEffect.AUDIO
  return changes.reduce((entries, { key, val }) => {
    const part = key.replace(`${word}_`, '')
    if (part === 'effects') return parseEntries<VideoEffectEntry>({ key, value: val })
    const effect = part === 'audio' ? newSound : clips.get(part)
    if (!effect) return entries
    const replaced = part === 'audio' ? [...sounds.values()] : [effect]
    const others = entries.filter((entry) => !replaced.some((old) => old === entry.effect))
    const isEmptied = !val || val === '[]' || (Array.isArray(val) && !val.length)
    return isEmptied ? others : [{ ...createEntry(effect, key, val as string | string[]), countable: true }, ...others]
  }, list)
}

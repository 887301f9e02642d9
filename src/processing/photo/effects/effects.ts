// The effects that operators choose for guests' photos, and which settings each of their choices writes.
import { defaultColorFilter, photoColorChain } from '../../../core/media/colorFilters.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { SettingChange } from '../../../event/sync/applyChanges.ts'
import type { TextKey } from '../../../i18n/i18n.ts'
import type { Range } from '../../../ui/slider/rules.ts'

export type PhotoFilters = Readonly<Preferences['selectedPhotoFilters']>

const defaults: PhotoFilters = defaultPreferences.selectedPhotoFilters

/**
 * By the field that tells whether an effect is on, with the setting that fills it. An effect with a strength names the
 * field of that, too; its setting has the same name, or the `levelKey`.
 */
export const effects = {
  blackwhite: { text: 'SETTING_PHOTO_EFFECTS_BLACK_WHITE', key: 'effect_b&w', level: 'blackwhitePercentage' },
  beautifier: {
    text: 'SETTING_PHOTO_EFFECTS_BEAUTIFIER',
    key: 'effect_beautifier',
    level: 'effectBeautifierIntensity',
    levelKey: 'effect_beautifier_intensity',
  },
  glam: { text: 'SETTING_PHOTO_EFFECTS_GLAM', key: 'effect_glam' },
  enhance: { text: 'PHOTO_EFFECT_ENHANCE', key: 'effect_enhance' },
  colorFilter: { text: 'SETTING_PHOTO_COLOR_FILTERS', key: 'color_filter' },
  old: { text: 'SETTING_PHOTO_EFFECTS_OLD', key: 'effect_old' },
  hue: { text: 'SETTING_PHOTO_EFFECTS_HUE', key: 'effect_hue', level: 'huePercentage' },
  saturate: { text: 'SETTING_PHOTO_EFFECTS_SATURATION', key: 'effect_saturate', level: 'saturatePercentage' },
  brightness: { text: 'SETTING_PHOTO_EFFECTS_BRIGHTNESS', key: 'effect_brightness', level: 'brightnessPercentage' },
  contrast: { text: 'SETTING_PHOTO_EFFECTS_CONTRAST', key: 'effect_contrast', level: 'contrastPercentage' },
} as const satisfies {
  [Field in keyof PhotoFilters]?: { text: TextKey; key: string; level?: keyof PhotoFilters; levelKey?: string }
}

type Effects = typeof effects
export type Effect = keyof Effects
export type LevelEffect = { [Each in Effect]: Effects[Each] extends { level: string } ? Each : never }[Effect]

/** In the order in which they are offered. */
export const effectNames = Object.keys(effects) as Effect[]

const hasLevel = (effect: Effect): effect is LevelEffect => 'level' in effects[effect]
const levelEffects = effectNames.filter(hasLevel)

/** A filter by its number, or none. */
export type ColorFilterChoice = { id: number | null; filter: number[] | null }

/** An effect that is being adjusted, and what its editor shows. */
export type Edited = { effect: LevelEffect; value: Range } | { effect: 'colorFilter'; value: ColorFilterChoice }

export const isEditable = (effect: Effect): effect is Edited['effect'] => effect === 'colorFilter' || hasLevel(effect)

export const loadEffectOptions = (filters: PhotoFilters) => effectNames.filter((effect) => filters[effect] != null)

/** Where an effect's editor begins. One that is off begins at its usual strength. */
export function startEditing(effect: Edited['effect'], filters: PhotoFilters): Edited {
  if (effect !== 'colorFilter') return { effect, value: (filters[effect] ? filters : defaults)[effects[effect].level] }
  const { colorFilterID: id, colorFilter: filter } = filters
  return { effect, value: id && filter ? { id: Number(id), filter } : { id: null, filter: null } }
}

/** The colours of the next photo, would the effect that is being adjusted be confirmed now. */
export const newColorMix = (filters: PhotoFilters, edited?: Edited) =>
  photoColorChain({ selectedPhotoFilters: { ...filters, ...(edited && fieldsOf(edited)) } })

const fieldsOf = ({ effect, value }: Edited) =>
  effect === 'colorFilter' ? { colorFilter: value.filter } : { [effect]: true, [effects[effect].level]: value }

/** How smooth the skin becomes, if at all. Glam alone smooths it fully. */
export function getSmoothness({ beautifier, glam, effectBeautifierIntensity }: PhotoFilters, edited?: Edited) {
  if (glam && !beautifier) return 1
  if (edited?.effect === 'beautifier') return edited.value[0]
  return beautifier ? effectBeautifierIntensity[0] : undefined
}

/** Has these effects on, and no others. One that goes off has its usual strength again. */
export function saveSelectedEffects(now: PhotoFilters, chosen: readonly Effect[]): SettingChange[] {
  const filters = chosen.length > 0 ? now : defaults
  return written.flatMap((effect) => write(effect, chosen.includes(effect), filters))
}

/** In the order in which they are written. */
const written: readonly Effect[] = [
  'blackwhite',
  'beautifier',
  'old',
  'glam',
  'enhance',
  'colorFilter',
  'hue',
  'saturate',
  'brightness',
  'contrast',
]

function write(effect: Effect, isOn: boolean, filters: PhotoFilters): SettingChange[] {
  if (effect === 'colorFilter') {
    const { id, filter } = isOn ? chooseFilter(filters) : { id: filters.colorFilterID, filter: null }
    return [
      { key: 'color_filter_id', val: id },
      { key: 'color_filter', val: JSON.stringify(filter) },
    ]
  }
  const change = { key: effects[effect].key, val: isOn }
  return hasLevel(effect) ? [writeLevel(effect, (isOn ? filters : defaults)[effects[effect].level]), change] : [change]
}

/** Whoever has none yet begins with a warm one. */
const chooseFilter = ({ colorFilterID: id, colorFilter: filter }: PhotoFilters) =>
  filter ? { id, filter } : { id: 3, filter: defaultColorFilter() }

function writeLevel(effect: LevelEffect, value: Range): SettingChange {
  const row = effects[effect]
  // The next load of the event would take a 0 for a strength that was never set.
  return 'levelKey' in row
    ? { key: row.levelKey, val: JSON.stringify(Math.max(value[0], 0.01)) }
    : { key: row.level, val: JSON.stringify(value) }
}

/** Keeps what an editor shows, and switches its effect on. */
export function saveEditingEffect({ effect, value }: Edited): SettingChange[] {
  if (effect !== 'colorFilter') return [{ key: effects[effect].key, val: true }, writeLevel(effect, value)]
  const { id, filter } = value
  return [
    { key: 'color_filter_id', val: filter ? id : false },
    { key: 'color_filter', val: filter ? JSON.stringify(filter) : false },
  ]
}

/** Has all effects off, each with its usual strength. Backgrounds stay. */
export const resetToDefault = (): SettingChange[] => [
  ...[...levelEffects, 'old', 'glam', 'enhance'].flatMap((effect) => write(effect as Effect, false, defaults)),
  { key: 'color_filter_id', val: null },
  { key: 'color_filter', val: null },
]

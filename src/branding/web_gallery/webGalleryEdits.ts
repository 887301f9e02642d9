// What taps on the rows of the web gallery's page do, where it isn't the usual.
import type { Preferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { parseList, parseRecord } from '../../core/values/json.ts'
import { isNumber } from '../../core/values/numbers.ts'
import { t } from '../../i18n/i18n.ts'
import {
  type Action,
  type Changes,
  choice,
  color,
  type Edit,
  type Edits,
  file,
  findChoices,
  getSteps,
  set,
  text,
  wheel,
} from '../../settings/page/editors.ts'
import { getValue, type SettingsItem } from '../../settings/page/sections.ts'
import { push } from '../../shell/navigation.ts'
import type { SheetChoice } from '../../ui/sheet/types.ts'

type Stored = Readonly<Pick<Preferences, 'eventData'>>

/**
 * A list that is confirmed as it was opened changes nothing. To tap the marked choice again is something else: so operators
 * replace a passcode.
 */
const pick =
  (own: Parameters<typeof choice>[0] = {}): Edit =>
  (row, value, now) => {
    const answer = choice({
      ...own,
      sheet: (row, now) => ({ subtitle: row.description, options: findChoices(row), ...own.sheet?.(row, now) }),
    })(row, value, now)
    if (!answer || !('sheet' in answer)) return answer
    const { sheet, save } = answer
    return { sheet, save: (result: SheetChoice) => (result && typeof result === 'object' ? save(result as never) : []) }
  }

const font = pick({ sheet: ({ key }, now) => ({ options: listFonts(key, now), fontPreview: true }) })

const withLimits = (row: SettingsItem) => ({ ...row, minValue: row.minValue || 1, maxValue: row.maxValue || 10 })

/** In whole pixels. */
const size = wheel({
  sheet: (row) => ({
    subtitle: row.description,
    options: getSteps({ ...withLimits(row), step: 1 }, getValue(row)),
  }),
  save: (row, size) => set(row, String(size)),
})

const toTenths = (seconds: unknown) => (isNumber(seconds) ? Number(seconds).toFixed(1) : '')

/** In tenths of a second: the settings tree makes 1 of "1.0". */
const speed = wheel({
  sheet: (row) => ({
    subtitle: row.description,
    options: row.step ? getSteps(withLimits(row), getValue(row)).map(toTenths) : [],
    value: toTenths(getValue(row)),
  }),
  save: (row, seconds) => set(row, toTenths(seconds)),
})

/** Of two switches one is always on. */
const oppositeOf =
  (other: string): Edit =>
  (row, value) => [...set(row, !value), { key: other, val: !!value }]

const preview: Edit = () => () => push('PreviewWebGallery')

/** `askForPasscode` takes a new one, which then protects the gallery. */
export const webGalleryEdits = (askForPasscode: Action): Edits => ({
  input: text({ sheet: (row) => ({ subtitle: row.description, allowEmpty: true, buttonText: t('BTN_DONE') }) }),
  textarea: text({ sheet: (row) => ({ subtitle: row.description, allowEmpty: true, buttonText: t('BTN_SAVE') }) }),
  listbox: pick(),
  dialpicker: size,
  color_picker: color({
    sheet: ({ key }, now) => ({
      title: t('SETTINGS_APP_BRANDING_CHOOSE_COLORS'),
      colorSwatches: listColors(key, now),
    }),
  }),
  // Only the gallery uses these files. What it never got changes nothing, and it shows nothing but pictures.
  file: file(() => ({ options: { onlyPictures: true, onlyStored: true } })),

  tab_text_preview: preview,
  tab_text_header_style: font,
  tab_text_sub_header_style: font,
  tab_text_content_base_style: font,
  tab_text_button_style: font,
  tab_logo_preview: preview,
  tab_logo_typeface_style: font,
  tab_animation_transition_speed: speed,
  tab_background_repeteable: oppositeOf('tab_background_full_fill'),
  tab_background_full_fill: oppositeOf('tab_background_repeteable'),
  tab_security_protection_mode: pick({
    save(row, mode) {
      if (mode === 'passcode') return askForPasscode
      return mode === 'disabled' ? [...set(row, mode), { key: 'tab_security_passcode', val: null }] : set(row, mode)
    },
  }),
})

export const protectWith = (code: string): Changes => [
  { key: 'tab_security_passcode', val: code },
  { key: 'tab_security_protection_mode', val: 'passcode' },
]

/** Whoever gives up on a new passcode doesn't mean to open a gallery that has one. */
export function keepProtection(now: Stored): Changes {
  const key = 'tab_security_protection_mode'
  const mode = findRow(now, key)?.value
  return mode && mode !== 'disabled' ? [] : [{ key, val: 'disabled' }]
}

const findRow = ({ eventData }: Stored, key: string) => listNodes(eventData ?? []).find((node) => node.key === key)

/** All texts of a tab are offered the fonts and colours of its first one. */
function readOffers(key: string, kind: 'style' | 'color', now: Stored): unknown[] {
  const first = key
    .replace(/^tab_text_.*/, `tab_text_header_${kind}`)
    .replace(/^tab_logo_.*/, `tab_logo_typeface_${kind}`)
  const name = kind === 'style' ? 'default_files' : 'values'
  const text = findRow(now, first)?.detail?.find((entry) => entry.key === name)?.values
  return [...parseList(text), ...Object.values(parseRecord(text) ?? {})]
}

export function listFonts(key = '', now: Stored) {
  const fonts = readOffers(key, 'style', now) as ({ id?: string; name?: string } | null)[]
  const named = fonts.flatMap((font) => (font?.id && font.name ? { value: font.id, label: font.name } : []))
  return [{ value: 'default', label: t('SETTINGS_APP_BRANDING_DEFAULT') }, ...named]
}

function listColors(key = '', now: Stored) {
  const colors = readOffers(key, 'color', now).filter((color) => typeof color === 'string')
  return colors.length ? [...new Set(['#FFFFFF', ...colors])] : ['#000000', '#FFFFFF']
}

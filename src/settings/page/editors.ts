// What a tap on a row of a settings page does: the usual for each kind of row, and the pieces for a page's exceptions.
import type { Preferences } from '../../core/preferences.ts'
import { parseList, parseRecord } from '../../core/values/json.ts'
import type { SettingChange } from '../../event/sync/applyChanges.ts'
import { nameCountries } from '../../i18n/countries.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'
import { chosenValue } from '../../ui/sheet/selection.ts'
import type { IconListOption, InputRow, Sheet, SheetChoice } from '../../ui/sheet/types.ts'
import { type FileSetting, fileSettingOf, type OneFile } from '../files/fileSetting.ts'
import type { PageKey } from '../registry.ts'
import { getDefaultRows, type SettingsItem } from './sections.ts'

export type Changes = readonly SettingChange[]

/** What a tap leads to. */
export type Answer =
  | Outcome
  /** An `infoWindow` has an "OK" when it names no buttons. */
  | { sheet: Sheet; save: (result: never) => Outcome }
  | { file: FileSetting }

/** What comes of it in the end. `section` stands below the page's title: the title of the page before, when absent. */
export type Outcome = Changes | { page: PageKey; title?: string; section?: string } | Action

/** What the page does itself. */
export type Action = () => void

/** `value` is the row's own, or what counts without one. */
export type Edit = (row: SettingsItem, value: SettingsItem['value'], now: Readonly<Preferences>) => Answer | undefined

/** What taps do on a page that isn't usual: by the row's key, or by its kind. */
export type Edits = Readonly<Record<string, Edit | undefined>>

/** How a page differs from the usual: what else its sheet shows, and what it makes of the result. */
type Own<Look, Result> = {
  sheet?: (row: SettingsItem, now: Readonly<Preferences>) => Partial<Look>
  save?: (row: SettingsItem, result: Result, now: Readonly<Preferences>) => Outcome
}

/** The change that gives the row's setting this value. */
export const set = ({ key = '' }: SettingsItem, val: SettingChange['val']): Changes => [{ key, val }]

const toggle: Edit = (row, value) => set(row, !value)

/** A number on a wheel, from the row's lowest to its highest. */
export const wheel =
  ({ sheet, save = set }: Own<Sheet<'scrollWheel'>, number> = {}): Edit =>
  (row, value, now) => ({
    sheet: {
      scrollWheel: true,
      title: row.title,
      options: getSteps(row, value),
      value: String(value ?? ''),
      scrollWheelType: row.valueType,
      ...sheet?.(row, now),
    },
    save: (result: string | number) => {
      const number = Number.parseFloat(String(result))
      // What the wheel was opened with and doesn't understand stays as it is.
      return Number.isNaN(number) ? [] : save(row, number, now)
    },
  })

/** Nobody turns a wheel further, and the page has to draw them all. */
const MOST_STEPS = 500

const countDecimals = (number: number) => String(number).split('.')[1]?.length ?? 0

/** A row that lacks a limit goes from 0 to 10. Of too many values, those around the current one are within reach. */
export function getSteps({ minValue, maxValue, step = 1 }: SettingsItem, value: SettingsItem['value']) {
  const [lowest, highest, wanted] =
    minValue === undefined || maxValue === undefined ? [0, 10, 1] : [minValue, maxValue || 10, Math.abs(step)]
  // An event's description may hold any number. No setting is finer than a thousandth.
  const size = wanted >= 0.001 ? wanted : 1
  const last = Math.max(0, Math.floor((highest - lowest) / size + 1e-6))
  const current = Math.round((Number(value) - lowest) / size) || 0
  const first = Math.max(0, Math.min(current - MOST_STEPS / 2, last - MOST_STEPS))
  // Among 0.9 and 1.1 stands 1.0.
  const decimals = Math.min(3, Math.max(countDecimals(lowest), countDecimals(size)))
  return Array.from({ length: Math.min(last, MOST_STEPS) + 1 }, (_, index) =>
    (lowest + (first + index) * size).toFixed(decimals),
  )
}

/** One of the row's choices, or of the page's own. Without any there is nothing to open. */
export const choice =
  ({ sheet, save = set }: Own<Sheet<'list'>, string> = {}): Edit =>
  (row, value, now) => {
    const look = { title: row.title, options: getChoices(row), value, resetValue: true, ...sheet?.(row, now) }
    if (!look.options.length) return undefined
    return {
      sheet: look,
      save: (result: SheetChoice) => {
        const chosen = chosenValue(result)
        return chosen == null ? [] : save(row, String(chosen), now)
      },
    }
  }

/** The same on a wheel. */
export const choiceWheel =
  ({ sheet, save = set }: Own<Sheet<'scrollWheel'>, string> = {}): Edit =>
  (row, value, now) => {
    const look = { title: row.title, options: getChoices(row), value: String(value ?? ''), ...sheet?.(row, now) }
    if (!look.options.length) return undefined
    return { sheet: { scrollWheel: true, ...look }, save: (chosen: string) => save(row, chosen, now) }
  }

/** For settings that need a choice: an event that names none, or in a way that can't be read, has those of the booth. */
export const findChoices = (row: SettingsItem) =>
  [row, ...getDefaultRows([row.key ?? ''])].map(getChoices).find(({ length }) => length) ?? []

/** A setting names its choices as a record of labels, or as a list. Those of countries are in one language for all. */
export function getChoices({ detail = [] }: Pick<SettingsItem, 'detail'>): { value: string; label: string }[] {
  const { key, values: text } = detail.findLast(({ values }) => values) ?? {}
  const list = parseList<{ id: string; name: string }>(text).map(({ id, name }) => ({ value: id, label: name }))
  const record = parseRecord<Record<string, string>>(text) ?? {}
  const choices = [...list, ...Object.entries(record).map(([value, label]) => ({ value, label }))]
    // An event's description may hold anything.
    .filter(({ label }) => ['string', 'number'].includes(typeof label))
  return key === 'countries' ? nameCountries(choices) : choices
}

export const text =
  ({ sheet, save = set }: Own<Sheet<'inputField'>, string> = {}): Edit =>
  (row, value, now) => ({
    sheet: {
      inputField: true,
      title: row.title,
      placeholder: row.placeholder,
      textArea: row.option === 'textarea',
      value: String(value ?? ''),
      ...sheet?.(row, now),
    },
    save: (result: string) => save(row, result, now),
  })

export const number =
  ({ sheet, save = set }: Own<Sheet<'numberInput'>, number> = {}): Edit =>
  (row, value, now) => ({
    sheet: {
      numberInput: true,
      title: row.title,
      numberInputRows: [
        {
          typeTitle: row.title ?? '',
          value: Number(value ?? 0),
          minNumber: row.minValue,
          maxNumber: row.maxValue,
          typeFormat: row.valueType,
        },
      ],
      ...sheet?.(row, now),
    },
    save: ([changed]: readonly { value?: unknown }[]) => save(row, Number(changed?.value), now),
  })

export const color =
  ({ sheet, save = set }: Own<Sheet<'colorPicker'>, string> = {}): Edit =>
  (row, value, now) => ({
    sheet: {
      colorPicker: true,
      title: row.title,
      value: String(value || '#FFFFFF'),
      colorSwatches: parseList<string>(row.detail?.find(({ key }) => key === 'values')?.values),
      ...sheet?.(row, now),
    },
    save: (result: string) => save(row, result, now),
  })

/**
 * The settings below the row, as fields of one sheet that are saved together. `keys` names them, with what counts for one
 * that has no value, or that the event's tree lacks.
 */
export const form =
  (title: TextKey, keys: Readonly<Record<string, string>>): Edit =>
  ({ childs = [] }) => ({
    sheet: {
      title: t(title),
      buttonText: t('BTN_SAVE'),
      inputRows: childs
        .filter(({ key = '' }) => key in keys)
        .map(({ key = '', title = '', placeholder, value, option, detail }) => ({
          key,
          title,
          placeholder,
          value: String(value || keys[key]),
          type: option,
          options: option === 'listbox' ? getChoices({ detail }).map(({ label }) => label) : undefined,
        })),
    },
    save(fields: readonly InputRow[]) {
      const find = (key: string) => fields.findLast((field) => field.key === key)?.value
      // Where the tree has none of them, nobody has seen what would be changed.
      return fields.length ? Object.entries(keys).map(([key, without]) => ({ key, val: find(key) ?? without })) : []
    },
  })

/** The row's file, or the one that it stands for. */
export const file =
  (own?: () => Partial<OneFile>): Edit =>
  ({ key = '', ...row }) => ({ file: { ...fileSettingOf({ ...row, key }), ...own?.() } })

export type MenuEntry = IconListOption & { leadsTo: Outcome }

/** A list that does what the tapped entry says. */
export const menu = (title: string | undefined, entries: readonly MenuEntry[]): Answer => ({
  sheet: { iconList: true, title, options: entries },
  save: (tapped: string) => entries.find((entry) => entry.title === tapped)?.leadsTo ?? [],
})

/** Offers to give the settings of a page their defaults back. */
export const resetMenu = (title: string | undefined, leadsTo: Outcome) =>
  menu(title, [{ title: t('SETTINGS_APP_BRANDING_RESET_TO_DEFAULT'), icon: 'reset', leadsTo }])

/** Rows that lead on are named like the page behind them. */
export const further: Edit = ({ key, title }) => ({ page: key as PageKey, title })

/** By the kind of row. */
export const usual: Edits = {
  toggle,
  dialpicker: wheel(),
  input_range: wheel(),
  listbox: choice(),
  input: text(),
  textarea: text(),
  input_number: number(),
  color_picker: color(),
  file: file(),
  submenu: further,
  button: further,
  modal: further,
}

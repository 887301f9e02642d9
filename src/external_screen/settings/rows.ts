// What a tap does on the rows of the television's page.
import type { Preferences } from '../../core/preferences.ts'
import { fieldsOf, readField } from '../../event/fields.ts'
import { fileSettingOf, type OneFile } from '../../settings/files/fileSetting.ts'
import { type Edit, type Edits, set, wheel } from '../../settings/page/editors.ts'
import type { SettingsItem } from '../../settings/page/sections.ts'
import { findTab } from './tabs.ts'

/** A television stands on one side only. */
const sides = [
  ['standby_tv_vertical', 'standby_tv_orientation_vertical_right'],
  ['show_session_tv_vertical', 'show_session_tv_orientation_vertical_right'],
  ['show_slideshow_tv_vertical_tv', 'show_slideshow_vertical_orientation_right'],
  ['show_both_tv_vertical_tv', 'show_both_vertical_orientation_right'],
] as const

const turnOver =
  (other: string): Edit =>
  (row, value, now) => {
    const isOtherOn = readField(now, fieldsOf(other)[0] ?? '')
    return isOtherOn ? [...set(row, !value), { key: other, val: false }] : set(row, !value)
  }

export const edits: Edits = {
  ...Object.fromEntries(
    sides.flatMap(([left, right]) => [
      [left, turnOver(right)],
      [right, turnOver(left)],
    ]),
  ),
  dialpicker: wheel({ save: (row, seconds) => set(row, String(seconds)) }),
  file: (row, _, now) => ({ file: { ...fileOf(row, now), options: { onlyPictures: true } } }),
}

/** Each mode has files of its own, which may be called the same. */
export function fileOf({ key = '', ...row }: SettingsItem, now: Readonly<Preferences>): OneFile {
  const mode = findTab(now)?.replace('tv_functions_', '')
  return { ...fileSettingOf({ ...row, key }), target: (name) => `resources/${mode}${name}` }
}

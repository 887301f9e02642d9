import type { Preferences } from '../../core/preferences.ts'
import type { SettingsItem } from '../sections.ts'
import type { RowContext } from './context.ts'

/** What a row shows at its end: a text, or for a switch whether it is on. */
export function getDisplayValue(
  { value, default: byDefault }: SettingsItem,
  _context: RowContext,
  _preferences: Readonly<Preferences> | undefined,
) {
  return value ?? byDefault
}

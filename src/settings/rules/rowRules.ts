import type { Preferences } from '../../core/preferences.ts'
import type { DeviceStatusRow } from '../rows/DeviceStatusRow.tsx'
import type { SettingsItem } from '../sections.ts'
import type { RowContext } from './context.ts'

type Stored = Readonly<Preferences> | undefined

export const getDisabled = (_key: string, _context: RowContext, _preferences: Stored): boolean => false

export const getHidden = (_key: string, _preferences: Stored): boolean => false

/** `key` only for rows whose title follows a device. */
export const getTitle = (title: string | undefined, _context: RowContext, _key?: string): string => title ?? ''

/** The line below a row that says whether its device is connected. */
export const getStatus = (
  _key: string,
  _context: RowContext,
  _preferences: Stored,
): Parameters<typeof DeviceStatusRow>[0] | undefined => undefined

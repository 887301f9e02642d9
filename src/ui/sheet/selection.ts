// Which entries of a list are marked, and in which font each shows its example.
import { fontFamily } from '../typings.ts'
import type { SheetOption, SheetValue } from './types.ts'

/**
 * Settings come back as numbers or as texts: 5 and "5" are the same choice. An option whose value is the empty text, 0 or
 * false is never marked in a single-choice list; in a multiple-choice list the label decides.
 */
export function isSelected({ label, value }: SheetOption, current: SheetValue, multiValue?: boolean) {
  if (multiValue) return Array.isArray(current) && current.some((chosen) => chosen?.label === label)
  const chosen = current && typeof current === 'object' && 'value' in current ? current.value : current
  return Boolean(value) && chosen != null && String(chosen) === String(value)
}

/** The font that a label like "Noto Serif" names. */
export const getFontName = (label: string) =>
  fontFamily(label === 'Default' ? 'InterMedium' : label.replace(' ', '').replace(' ', ''))

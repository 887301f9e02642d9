// Which entries of a list are marked, and in which font each shows its example.
import { fontFamily } from '../look/typings.ts'
import type { ListValue, SheetChoice, SheetOption } from './types.ts'

/** The value of a single choice, whether it was tapped or is the one that the sheet started from. */
export const chosenValue = (choice: SheetChoice) => (choice && typeof choice === 'object' ? choice.value : choice)

/**
 * Settings come back as numbers or as texts: 5 and "5" are the same choice. An option whose value is the empty text, 0 or
 * false is never marked in a single-choice list; in a multiple-choice list the label decides.
 */
export function isSelected({ label, value }: SheetOption, current: ListValue, multiValue?: boolean) {
  if (multiValue) return Array.isArray(current) && current.some((chosen) => chosen?.label === label)
  const chosen = chosenValue(current as SheetChoice)
  return Boolean(value) && chosen != null && String(chosen) === String(value)
}

/** The font that an option stands for, by its value, or by a label like "Noto Serif". */
export function getFontName({ label, value }: SheetOption) {
  const isDefault = value === 'default' || label === 'Default'
  return fontFamily(String(value)) ?? fontFamily(isDefault ? 'InterMedium' : label.replace(' ', '').replace(' ', ''))
}

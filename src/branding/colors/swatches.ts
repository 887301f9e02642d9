import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { colorSwatches } from '../../core/themeColors.ts'
import { readHex } from '../../core/values/colors.ts'

/** A colour code as swatches have it, so that each colour has only one. Nothing for what is no code. */
export const toSwatch = (code: string) =>
  readHex(code)
    ?.toUpperCase()
    .replace(/^(#.{6})FF$/, '$1')

/** Those that ship with the booth stay for good. */
export const isOwn = (swatch: string) => !colorSwatches.includes(swatch)

/** Puts it first. Answers whether it is new. */
export function addSwatch(swatch: string) {
  if (readPreferences().appColorSwatches.includes(swatch)) return false
  updatePreferences(({ appColorSwatches }) => ({ appColorSwatches: [swatch, ...appColorSwatches] }))
  return true
}

/** Answers the first of those that are left. */
export function deleteSwatch(swatch: string) {
  updatePreferences(({ appColorSwatches }) => ({
    appColorSwatches: appColorSwatches.filter((each) => each.toUpperCase() !== swatch),
  }))
  return readPreferences().appColorSwatches[0]
}

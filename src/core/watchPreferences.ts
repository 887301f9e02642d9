import { type Preferences, readPreferences } from './preferences.ts'
import { onChange } from './store.ts'

/** Acts now, and again whenever one of the fields has changed. Answers the function that ends it. */
export function watchPreferences(fields: readonly (keyof Preferences)[], action: (isFirst: boolean) => void) {
  let seen: unknown[] | undefined
  const look = () => {
    const preferences = readPreferences()
    const values = fields.map((field) => preferences[field])
    if (seen?.every((value, index) => value === values[index])) return
    const isFirst = !seen
    seen = values
    action(isFirst)
  }
  look()
  return onChange(look)
}

// The television shows the gallery in turn, from a list of its own.
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import type { Preferences } from '../../core/preferences.ts'
import { readTelevision } from '../../external_screen/modes.ts'

type Now = Readonly<Preferences>

// Others list the same file under another form of its path, so that only names can be compared.
const nameOf = ({ path }: { path: string }) => getNameFromPath(path)

/** The list with all that the gallery has. */
export function addToCarousel(now: Now, records: readonly { path: string }[]): Partial<Preferences> {
  if (!now.externalScreen || !readTelevision(now).carousel) return {}
  const listed = now.exScreenCarouselFiles ?? []
  const names = new Set(listed.map(nameOf))
  const missing = records.filter((record) => !names.has(nameOf(record)))
  // During downloads the gallery is read every two seconds, and each new list would be a write.
  if (missing.length === 0) return {}
  return { exScreenCarouselFiles: [...listed, ...missing.map(({ path }) => ({ path, uploaded: true }))] }
}

/** The list without files that are gone. */
export const removeFromCarousel = (now: Now, names: ReadonlySet<string>): Partial<Preferences> => ({
  exScreenCarouselFiles: (now.exScreenCarouselFiles ?? []).filter((file) => !names.has(nameOf(file))),
})

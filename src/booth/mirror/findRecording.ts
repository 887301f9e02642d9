import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { listNames } from '../../platform/files.ts'
import { type SpokenLine, spokenLine } from './paths.ts'

/** What the booth says between photos; undefined when it is silent. Packs write "Inbetween-" or "inbetween-". */
export async function findRecording(line: SpokenLine) {
  const path = spokenLine(line, readPreferences())
  if (!path) return undefined
  const name = getNameFromPath(path)
  const folder = path.slice(0, -name.length)
  const found = (await listNames(folder)).find((other) => other.toLowerCase() === name.toLowerCase())
  return found && folder + found
}

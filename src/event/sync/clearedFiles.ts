// Files of the booth that lose their setting.
import { deleteFile } from '../../core/log/debugLog.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { getChangedSettings, getChangedValues } from '../../core/tree/changedValues.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { externalFiles, list } from '../../platform/files.ts'
import { pathOf } from '../files/assets.ts'
import { parseFileList } from '../files/fileLists.ts'

/** What fields named that hold nothing now, and what has left a list of files. */
export function findCleared(before: Readonly<Preferences>, now: Readonly<Preferences>) {
  const fields = Object.entries(getChangedValues(before, now)).flatMap(([field, value]) => {
    const named = before[field as keyof Preferences]
    const path = !value && typeof named === 'string' ? toPath(named) : ''
    return path.startsWith(`${externalFiles}/`) ? [path] : []
  })
  const [earlier, later] = [before.eventData ?? [], now.eventData ?? []]
  const listed = Object.entries(getChangedSettings(earlier, later)).flatMap(listFiles)
  const left = Object.entries(getChangedSettings(later, earlier)).flatMap(listFiles)
  return [...fields, ...left.filter((path) => !listed.includes(path))]
}

/** The booth's copies of the files that a setting lists. */
const listFiles = ([key, value]: [key: string, value: unknown]) => parseFileList(value).map((file) => pathOf(key, file))

/** A path in its plain form: it may begin with "file://", and have dots on its way. */
function toPath(text: string) {
  const names: string[] = []
  for (const name of text.replace(/^file:\/+/, '/').split('/')) {
    if (name === '..') names.pop()
    else if (name && name !== '.') names.push(name)
  }
  return `/${names.join('/')}`
}

/** Deletes files, unless something of the event still names them. Folders stay. */
export async function deleteUnnamed(paths: readonly string[]) {
  for (const path of paths) {
    const siblings = await list(path.slice(0, path.lastIndexOf('/')))
    const isFile = siblings?.some((entry) => entry.path === path && !entry.isFolder)
    if (isFile && !isNamed(path)) await deleteFile(path)
  }
}

function isNamed(path: string) {
  const preferences = readPreferences()
  const settings = listNodes(preferences.eventData ?? [])
  return (
    settings.some(({ key = '', value }) => listFiles([key, value]).includes(path)) ||
    JSON.stringify(preferences).includes(JSON.stringify(path).slice(1, -1))
  )
}

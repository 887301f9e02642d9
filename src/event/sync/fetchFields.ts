// Fields that settings alone don't fill: the paths of files, which must be loaded first, and scenes of the AI service.
import { isSameEvent } from '../../core/internet/backend.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { toCamel } from '../../core/values/texts.ts'
import { getSceneFields } from '../aiScenes.ts'
import { loadAssets } from '../files/assets.ts'
import { startDownloads } from '../files/downloads.ts'
import { isFileList } from '../files/fileLists.ts'
import { getEffectLists } from '../sessionEffects.ts'
import type { SettingChange } from './applyChanges.ts'

const isAboutScenes = (key: string) => /pe_ai_|customize_filters_custom_/.test(key)

/** Fills what follows from changes that the record has already. A field whose files can't be had stays as it is. */
export async function fetchFields(changes: readonly SettingChange[]) {
  const before = readPreferences()
  const keys = changes.map(({ key }) => key)
  const [files = [], scenes] = await Promise.all([
    attempt(() => fetchFiles(before, keys)),
    before.eventData && keys.some(isAboutScenes) ? attempt(() => getSceneFields(before)) : undefined,
  ])
  if (files.length === 0 && !scenes) return
  updatePreferences((now) => {
    if (!isSameEvent(now, before)) return {}
    // Whoever has changed a setting meanwhile fetches what follows from that.
    const isCurrent = (isMeant: (key: string) => boolean) => describe(now, isMeant) === describe(before, isMeant)
    const loaded = files.filter((file) => isCurrent((key) => key === file.key))
    const fields = {
      ...Object.fromEntries(loaded.map(({ key, val }) => [toCamel(key), val])),
      ...(scenes && isCurrent(isAboutScenes) ? scenes : {}),
    }
    // Clips and sounds are part of the lists of effects.
    return { ...fields, ...getEffectLists({ ...now, ...fields }, loaded) }
  })
}

async function attempt<Result>(fetch: () => Promise<Result>) {
  try {
    return await fetch()
  } catch (error) {
    debugLog(`Error fetching what belongs to a setting: ${error}`)
    return undefined
  }
}

const describe = ({ eventData }: Readonly<Preferences>, isMeant: (key: string) => boolean) =>
  JSON.stringify(listNodes(eventData ?? []).flatMap(({ key = '', value }) => (isMeant(key) ? [value] : [])))

/** The settings with files, each with what its field is to hold. */
async function fetchFiles(event: Readonly<Preferences>, changed: readonly string[]): Promise<SettingChange[]> {
  const eventData = listNodes(event.eventData ?? []).flatMap(({ key = '', value }) =>
    // Those of the gallery of backgrounds are there.
    changed.includes(key) && key !== 'bg_background_files_selected' && isFileList(value) ? [{ key, value }] : [],
  )
  if (!event.eventToken || eventData.length === 0) return []
  const fields = await loadAssets({ ...event, eventData }, startDownloads(event), event.eventData)
  return eventData.flatMap(({ key }) => {
    const val = fields[toCamel(key) as keyof Preferences] as SettingChange['val']
    return val ? [{ key, val }] : []
  })
}

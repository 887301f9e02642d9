import { readPreferences } from '../core/preferences.ts'
import { getCatalogue, namesDefaultScenes } from '../event/aiScenes.ts'
import { fetchFields } from '../event/sync/fetchFields.ts'

/**
 * All scenes of the AI service; undefined when they can't be had. The preferences have those of the event by then, also when
 * the service was silent as the event was loaded, or has changed them since.
 */
export async function fetchCatalogue() {
  const catalogue = await getCatalogue()
  if (catalogue && namesDefaultScenes(readPreferences()))
    await fetchFields([{ key: 'pe_ai_default_scenes_ids', val: null }])
  return catalogue
}

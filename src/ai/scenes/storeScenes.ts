import { updatePreferences } from '../../core/preferences.ts'
import type { AIScene } from '../../core/records.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'

/** Makes these scenes of the AI service the ones that guests can choose. */
export function storeScenes(scenes: readonly AIScene[]) {
  // The change of the setting asks the service for them, which may take a while, or keeps these when it is silent.
  updatePreferences({ photoAISelectedScenes: [...scenes] })
  dataUploader([{ key: 'pe_ai_default_scenes_ids', val: JSON.stringify(scenes.map(({ id }) => id)) }])
}

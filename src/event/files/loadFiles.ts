import type { Preferences } from '../../core/preferences.ts'
import { loadAssets } from './assets.ts'
import { startDownloads } from './downloads.ts'
import { getOverlays } from './overlays.ts'

/** The preferences of an event with its templates and the files of its settings, which are on the device then. */
export async function loadFiles(preferences: Preferences, eventID: number | string): Promise<Preferences> {
  const downloads = startDownloads(preferences)
  const [withTemplates, assets] = await Promise.all([
    getOverlays(preferences, eventID, downloads),
    loadAssets(preferences, downloads),
  ])
  return { ...withTemplates, ...assets }
}

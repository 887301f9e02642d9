import type { Preferences } from '../core/preferences.ts'
import type { AIScene } from '../core/records.ts'
import { notBuilt } from '../platform/notBuilt.ts'

export type PhotoAIScenes = {
  /** Scenes of the AI service that the event offers. */
  defaultScenes: AIScene[]
  /** The event's own. */
  customScenes: AIScene[]
  customFilters: AIScene[]
  /** The settings that they were made of, with their parsed values. */
  keys: { key: string; data: unknown[] }[]
}

export async function getPhotoAIScenes(_preferences: Readonly<Preferences>): Promise<PhotoAIScenes> {
  notBuilt('getPhotoAIScenes')
  return { defaultScenes: [], customScenes: [], customFilters: [], keys: [] }
}

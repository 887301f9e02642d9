import { pickOne } from '../../core/values/random.ts'
import type { Photo } from '../photo/layers.ts'
import { putIntoScene, type Task } from './experience.ts'
import { listScenes } from './scenePictures.ts'

/**
 * Puts the guests of all photos into one scene; without any, in front of the event's background. When the last photo fails,
 * all stay as they were. An earlier one that fails keeps its place, or its guests would be missing.
 */
export async function bgRemovalExperience(photos: readonly Photo[], task: Task) {
  const scenes = await listScenes(task.experience.key)
  if (!scenes) return []
  const scene = pickOne(scenes)
  const changed: string[] = []
  for (const [index, photo] of photos.entries()) {
    if (task.signal.aborted) return []
    const path = await putIntoScene(scene, photos, index, task)
    if (!path && index === photos.length - 1) return []
    changed.push(path || photo.path)
  }
  return changed
}

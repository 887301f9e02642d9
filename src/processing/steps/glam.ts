import { copyAsset, exists, externalFiles } from '../../platform/files.ts'
import { REMOVAL_LIMIT, removeBackground } from '../background/removeBackground.ts'
import type { Step } from '../job.ts'
import type { Photo } from '../photo/layers.ts'

const backdrop = `${externalFiles}/resources/glam_bg.png`

/** Puts guests in front of a studio's light backdrop. A photo that can't be cut out stays as it is. */
export const makeGlamorous: Step = async (photos, job) => {
  const { template } = job.params
  if (!template) return undefined
  job.allow(REMOVAL_LIMIT)
  if (!(await exists(backdrop))) await copyAsset('img/glam_bg.png', backdrop)
  const changed: Photo[] = []
  for (const [index, photo] of photos.entries()) {
    if (job.signal.aborted) return undefined
    const path = await removeBackground(photos, index, template, job, { background: backdrop })
    changed.push(path ? { ...photo, path } : photo)
  }
  return changed
}

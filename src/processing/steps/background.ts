/*
 * Cuts the guests out of one photo after another and tells them how far it is; the new list is
 * handed over only when each photo has a path.
 */
import { t } from '../../i18n/i18n.ts'
import { REMOVAL_LIMIT, removeBackground } from '../background/removeBackground.ts'
import type { Step } from '../job.ts'
import type { Photo } from '../photo/layers.ts'

/** Gives the photos another background: all of them, or none. */
export const replaceBackgrounds: Step = async (photos, job) => {
  const { template } = job.params
  if (!template) return undefined
  job.allow(REMOVAL_LIMIT)
  const changed: Photo[] = []
  for (const [index, photo] of photos.entries()) {
    const count = photos.length > 1 ? `\n(${t('AI_PHOTO')} ${index + 1}/${photos.length})` : ''
    job.say({ text: t('REMOVE_BG_PROCESSING') + count })
    const path = await removeBackground(photos, index, template, job)
    // Without a result `changePhotos` keeps its earlier list, so copies already made are dropped.
    if (!path || job.signal.aborted) return undefined
    changed.push({ ...photo, path })
  }
  job.say('PROCESS_MEDIA')
  return changed
}

import { defaultPreferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import { externalCache } from '../platform/files.ts'
import { previewPath } from '../processing/filmFiles.ts'
import { chooseFlow } from '../processing/flows.ts'
import type { Job } from '../processing/job.ts'
import { isPreview, type ProcessParams } from '../processing/params.ts'
import { getMediaPath } from '../processing/photo/outputFiles.ts'

const template = { width: 180, height: 320 } as TemplateLayout
export const fileName = '1-20261224-180000.000-video.mp4'

/** Makes a film of a capture, without a screen to wait on. */
export async function makeResult(capture: Partial<ProcessParams>, changed: Partial<Job> = {}) {
  const params: ProcessParams = { sessionType: 'video', template, ...capture }
  const job: Job = {
    params,
    preferences: defaultPreferences,
    fileName,
    mediaPath: isPreview(params) ? previewPath : getMediaPath(fileName),
    folder: externalCache,
    signal: new AbortController().signal,
    say: () => {},
    allow: () => {},
    attempt: (work) => work(new AbortController().signal),
    add: async () => {},
    ...changed,
  }
  return chooseFlow(params)?.make(job)
}

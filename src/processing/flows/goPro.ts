import { ofDevice } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { fetchShots } from '../../devices/gopro/shots.ts'
import type { chooseFlow } from '../flows.ts'
import type { Flow, Job } from '../job.ts'
import type { ProcessParams } from '../params.ts'

/** The camera needs it to finish its files. */
const FINISHING = 3000
/** Long films come slowly through the air. */
const LONGEST = 120_000

/** Fetches what is still on the camera, and goes on as if the booth's own one had taken it. */
export const fromGoPro =
  (choose: typeof chooseFlow): Flow =>
  (params) => {
    const { fileArray, clips, originalVideo } = params
    const shots = fileArray ?? clips ?? (originalVideo ? [originalVideo] : [])
    const places = shots.flatMap((shot) => (shot.path === undefined ? [shot.place] : []))
    if (!places.length || places.length < shots.length) return undefined
    return async (job) => {
      const paths = await fetchFiles(places, job)
      if (!paths) return false
      const bring = <Taken>(shot: Taken, index = 0) => ({ ...shot, path: paths[index] ?? '' })
      const fetched: ProcessParams = {
        ...params,
        fileArray: fileArray?.map(bring),
        clips: clips?.map(bring),
        originalVideo: originalVideo && bring(originalVideo),
      }
      return !!(await choose(fetched)?.make({ ...job, params: fetched }))
    }
  }

async function fetchFiles(places: readonly number[], { folder, signal, say, allow }: Job) {
  say('PROCESS_GETTING_GOPRO')
  allow(LONGEST)
  const paths = await fetchShots(places, folder, signal, ofDevice(FINISHING))
  if (paths) say('PROCESS_MEDIA')
  else debugLog('Error retrieving files from GoPro')
  return paths
}

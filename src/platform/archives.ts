import type { Done } from '../../host/results.ts'
import { ask, gone, host } from './host.ts'

/**
 * Unpacks a zip file into a folder, over what lies there. Archives that reach outside of the folder, hold links or are
 * larger than any pack are refused. A second call for the same folder gets the answer of the one under way.
 */
export const unzip = (archive: string, folder: string): Promise<Done> =>
  ask(() => host.archives.unzip(archive, folder), gone)

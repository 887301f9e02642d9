import type { Done } from '../../host/results.ts'
import { ask, gone, host } from './host.ts'

/** Puts a report, given in base64, into the user's own folder for downloads. An older one of that name is replaced. */
export const saveReport = (name: string, content: string): Promise<Done> =>
  ask(() => host.downloads.saveReport(name, content), gone, true)

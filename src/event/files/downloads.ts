import { getNameFromPath } from '../../core/fileTypes.ts'
import { safeName } from '../../core/texts.ts'
import { download } from '../../platform/files.ts'
import { type BackendAccess, backendAddress, bearer } from '../backend.ts'

/** What one load of an event's files shares. A silent backend costs 30 seconds, so it is asked for nothing more then. */
export type Downloads = BackendAccess & { isSilent: boolean; takeTurn: ReturnType<typeof createTurns> }

export const startDownloads = ({ env, eventToken }: BackendAccess): Downloads => ({
  env,
  eventToken,
  isSilent: false,
  takeTurn: createTurns(32),
})

/** Loads one of the event's files. Only 200 means that it is there; 404 stands for a download that broke off, too. */
export const downloadAsset = (downloads: Downloads, fileID: number | string, path: string) =>
  downloads.takeTurn(async () => {
    if (downloads.isSilent) return 404
    const headers = { ...bearer(downloads.eventToken), responseType: 'blob' }
    const address = backendAddress(downloads.env, 'assets', fileID)
    const { status, silent } = await download(address, path, undefined, headers)
    downloads.isSilent ||= !!silent
    return status || 404
  })

/** Lets so many actions run side by side. The others wait for their turn. */
function createTurns(free: number) {
  const waiting: (() => void)[] = []
  return async <Result>(action: () => Promise<Result>) => {
    if (free > 0) free--
    else await new Promise<void>((resolve) => waiting.push(resolve))
    try {
      return await action()
    } finally {
      const next = waiting.shift()
      if (next) next()
      else free++
    }
  }
}

/** What one of the event's files is called on this device. */
export const nameOnDevice = (filename = '') => safeName(getNameFromPath(filename))

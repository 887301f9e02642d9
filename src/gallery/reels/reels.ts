// The event's finished show reels, as its backend lists them and as this device has them.
import { deleteFile } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { REEL_ORDERS } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import { createTurns } from '../../core/turns.ts'
import { externalFiles, listNames } from '../../platform/files.ts'
import { getEvent } from '../files/arrivals.ts'
import { listMirtelo } from './callMirtelo.ts'
import { type MirteloGalleryEntry, type MirteloReelRecord, sortArray } from './records.ts'
import { nameOfAddress, transfer } from './transfers.ts'

const folder = `${externalFiles}/mirtelo/gallery`

/** Those whose orders the backend has done with. None when it doesn't tell. */
function listEnded() {
  const { userToken, eventID } = readPreferences()
  return listMirtelo<MirteloReelRecord>([userToken ?? '', eventID ?? ''])
}

/** Those among them that are films, with their names on this device. */
const findFilms = (reels: Awaited<ReturnType<typeof listEnded>>) =>
  reels.flatMap(({ id, file = '' }) => {
    const name = nameOfAddress(file)
    return name ? { id, file, name } : []
  })

/** Brings this device's reels in line with the backend's. Without a list from there, nothing changes. */
export async function downloadMirteloFiles(onProgress: (done: number, total: number) => void) {
  const { signal } = getEvent()
  const reels = findFilms(await listEnded())
  if (reels.length === 0 || signal.aborted) return
  writeJson(REEL_ORDERS, Object.fromEntries(reels.map(({ name, id }) => [name, id])))
  const here = await listNames(folder)
  for (const name of here) {
    if (signal.aborted) return
    if (!reels.some((reel) => reel.name === name)) await deleteFile(`${folder}/${name}`)
  }
  const takeTurn = createTurns(4)
  let done = 0
  let isSilent = false
  const bring = async ({ name, file }: (typeof reels)[number]) => {
    if (!here.includes(name) && !isSilent && !signal.aborted) {
      const { silent } = await transfer(file, `${folder}/${name}`)
      if (silent) isSilent = true
    }
    onProgress(++done, reels.length)
  }
  await Promise.all(reels.map((reel) => takeTurn(() => bring(reel))))
}

/** Those on this device, in the order of the numbers in their names; none when their folder can't be read. */
export async function readMirteloGallery(): Promise<MirteloGalleryEntry[]> {
  const names = await listNames(folder)
  const orders = readJson<Record<string, number | string>>(REEL_ORDERS) ?? {}
  return sortArray(names.map((name) => ({ name, path: `${folder}/${name}`, id: orders[name] })))
}

/** The orders that nobody has to wait for any more: of reels that are finished, wherever they are, or can't be made. */
export async function findEndedOrders() {
  const [here, ended] = [await readMirteloGallery(), await listEnded()]
  const idsOf = (reels: readonly { id?: number | string }[]) => reels.map(({ id }) => String(id))
  return {
    finished: idsOf([...here, ...findFilms(ended)]),
    failed: idsOf(ended.filter(({ state }) => state === 'failed')),
  }
}

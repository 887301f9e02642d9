import type { Run } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { safeName } from '../../core/values/texts.ts'
import { download, externalCache, move, remove } from '../../platform/files.ts'
import { arrive, getEvent } from '../files/arrivals.ts'

/** What a file from the backend is called on this device; undefined for what is no address of one. */
export function nameOfAddress(address: unknown) {
  if (typeof address !== 'string' || !URL.canParse(address)) return undefined
  const name = getNameFromPath(new URL(address).pathname)
  return name ? safeName(decode(name)) : undefined
}

function decode(name: string) {
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}

/** `silent` when the server says nothing. Asking it for more would only make somebody wait. */
type Transfer = { ok: boolean; silent?: boolean }

/** Those under way, by where they lead. Whoever wants the same file meanwhile gets it, too. */
const underWay = new Map<string, { event: Run; end: Promise<Transfer> }>()

/** Loads a file for the event. It is in its folder only once it is whole, and never after the event's end. */
export function transfer(address: string, path: string): Promise<Transfer> {
  const event = getEvent()
  const running = underWay.get(path)
  if (running?.event === event) return running.end
  const end = load(address, path, event).finally(() => {
    if (underWay.get(path)?.end === end) underWay.delete(path)
  })
  underWay.set(path, { event, end })
  return end
}

async function load(address: string, path: string, { signal }: Run): Promise<Transfer> {
  const staged = `${externalCache}/${crypto.randomUUID()}`
  const { ok, status, silent, reason = '' } = await download(address, staged)
  if (status === 200 && !signal.aborted && (await arrive(() => move(staged, path))).ok) return { ok: true }
  if (ok) remove(staged)
  debugLog(`Error Mirtelo Download: ${getNameFromPath(path)} ${reason}`)
  return { ok: false, silent }
}

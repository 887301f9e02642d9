// The stored values on the host's disk. `core/store.ts` holds them for everybody.
import { connected, host } from './host.ts'
import { HostGone } from './rpc.ts'

/** All values by their keys. */
export const readValues = () => insist(() => host.store.readAll())

/** Keeps a value, or deletes it when there is none. Answers whether that is safe on the disk. */
export const writeValue = (key: string, text: string | undefined) =>
  insist(() => host.store.write(key, text)).then(
    () => true,
    () => false,
  )

/** A call that the host may have missed is made again: the same value twice does no harm. */
async function insist<Answer>(call: () => Promise<Answer>): Promise<Answer> {
  await connected()
  return call().catch((error) => {
    if (error instanceof HostGone) return insist(call)
    throw error
  })
}

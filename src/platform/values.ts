// The stored values on the host's disk. `core/store.ts` holds them for everybody.
import type { Written } from '../../host/store.ts'
import { host, insist } from './host.ts'

/** All values by their keys. */
export const readValues = () => insist(() => host.store.readAll())

/** Keeps values, and deletes those without a text. Settles when that is safe on the disk, or can't be. */
export const writeValues = (changes: ReadonlyMap<string, string | undefined>): Promise<Written> =>
  insist(() => host.store.write(Object.fromEntries([...changes].map(([key, text]) => [key, text ?? null])))).catch(
    () => ({ isFull: false, refused: [...changes.keys()] }),
  )

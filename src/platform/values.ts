// The stored values on the host's disk. `core/store.ts` holds them for everybody.
import { host, insist } from './host.ts'

/** All values by their keys. */
export const readValues = () => insist(() => host.store.readAll())

/** Keeps a value, or deletes it when there is none. Answers whether that is safe on the disk. */
export const writeValue = (key: string, text: string | undefined) =>
  insist(() => host.store.write(key, text)).then(
    () => true,
    () => false,
  )

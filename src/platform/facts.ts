// What the host knows before the first draw: the settings that the page may know, and the device. Ready before any other
// module asks, so that constants can be made of it.
import type { Facts } from '../../host/facts.ts'

declare global {
  /** Tests in Node have no host to fetch them from. */
  var boothFacts: Facts | undefined
  /** Where the host of a browser test answers. */
  var boothBase: string | undefined
}

export const facts: Facts = globalThis.boothFacts ?? (await (await fetch(`${globalThis.boothBase ?? ''}/facts`)).json())

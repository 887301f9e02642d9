// The server that shows a folder of the booth to the phones in the local network.
import type { Done } from '../../host/results.ts'
import { ask, gone, host } from './host.ts'

/** Answers its port, or why it doesn't run. It ends with this page at the latest. */
export const startStation = (folder: string): Promise<{ port: number } | { reason: string }> =>
  ask(() => host.station.start(folder), gone, true)

export const stopStation = (): Promise<Done> => ask(() => host.station.stop(), gone, true)

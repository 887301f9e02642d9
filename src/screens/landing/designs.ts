import { initRemoteConfig, RemoteConfigParameter, retrieveValueRC } from '../../core/internet/remoteConfig.ts'
import type { DemoEventEntry } from './activation/demoEvents.ts'

/** The first screen's designs, as reports name them. */
export type Design = 'old' | 'variant1'

export type DesignProps = {
  demoEvents: readonly DemoEventEntry[]
  /** Opens the choice of ways to activate an event. */
  setShowActivateEventOptions: () => void
  /** Asks before the address is opened. */
  setLeavingAppWarning: (address: string) => void
}

/** The design that the maker has chosen from afar; the empty text for none. What this booth doesn't know means the first. */
export async function detectABvariant(): Promise<Design | ''> {
  await initRemoteConfig()
  const word = retrieveValueRC(RemoteConfigParameter.LANDINGPAGE)
  return word === '' || word === 'variant1' ? word : 'old'
}

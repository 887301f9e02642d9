import { now, ofDevice, sleep } from '../core/clock.ts'
import { Languages } from '../core/enums.ts'
import { thisDevice } from '../core/internet/backend.ts'
import { internetConnection } from '../core/internet/network.ts'
import { readPreferences } from '../core/preferences.ts'
import { ManageGoPro } from '../devices/gopro/ManageGoPro.ts'
import { languagePart } from '../i18n/i18n.ts'
import { loadEventFromJSON } from './loadEvent.ts'
import { downloadZip } from './offline/offlineEvents.ts'

export type Refreshed = 'refreshed' | 'failed' | 'closed'

const LONGEST_WAY_BACK = 20_000

/** The language in which the backend is to describe a demo event. It knows three; others leave it the choice. */
export const describedIn = (language: string) =>
  [Languages.EN, Languages.ES, Languages.PT].find((known) => known === languagePart(language))

/**
 * Loads the current event again as its owner has left it at the backend. It stays as it was until all of it is there.
 * Answers as `loadEventFromJSON` does, and nothing for an event that no backend knows.
 */
export const loadEventAgain = () => ManageGoPro.shared.withInternet(load)

async function load(hasLeftNetwork: boolean) {
  const current = readPreferences()
  const { eventID, eventAccessKey: accessKey, eventToken, env, isDemoEvent, isTestingEvent, language } = current
  if (!eventID || !accessKey) return undefined
  if (hasLeftNetwork) await findInternet()

  const event = { ...thisDevice, eventID, accessKey, testing: isTestingEvent, onlineSync: current.onlineSyncMode }
  const fromZip = !eventToken
  if (fromZip && (await downloadZip(event)) !== 200) return false
  return loadEventFromJSON({
    ...event,
    fromZip,
    env,
    demo: isDemoEvent,
    language: describedIn(language),
    keepStatistics: true,
    current,
  })
}

/** This machine finds back to another network by itself. */
async function findInternet() {
  const begun = now()
  while (!(await internetConnection()) && now() - begun < ofDevice(LONGEST_WAY_BACK)) await sleep(ofDevice(1000))
}

export async function refreshEvent(): Promise<Refreshed | undefined> {
  const loaded = await loadEventAgain()
  if (loaded === undefined) return undefined
  if (loaded === true) return 'refreshed'
  return loaded && loaded.toLowerCase() === 'event closed' ? 'closed' : 'failed'
}

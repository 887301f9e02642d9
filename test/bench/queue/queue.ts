import { SharingAction } from '../../../src/core/enums.ts'
import { defaultPreferences, setPreferences } from '../../../src/core/preferences.ts'
import { openStore, saved } from '../../../src/core/store.ts'
import { connect } from '../../../src/platform/host.ts'
import { newRequest, readQueue, setQueue } from '../../../src/queue/records.ts'
import { SendOutQueue } from '../../../src/queue/SendOutQueue.ts'
import { addEventStats, updateStats } from '../../../src/statistics/statistics.ts'
import { onlineEvent } from '../../../src/test/onlineEvent.ts'
import { watchPage } from '../../watchPage.ts'

declare global {
  /** The longest time for which a run that finds these uploads online keeps the page from drawing. */
  function confirmUploads(names: string[]): Promise<number>
}

const { aws, email } = SharingAction

connect()
await openStore()

globalThis.confirmUploads = async (names) => {
  setPreferences({ ...defaultPreferences, ...onlineEvent })
  addEventStats([])
  const sent = {
    ...newRequest({ action: email, email: 'emma@example.com', body: 'Hi' }),
    uploaded: true,
    finished: true,
  }
  const upload = { ...newRequest({ action: aws }), uploaded: true }
  for (const name of names) updateStats(name, '')
  setQueue(names.map((path, insertTime) => ({ path, insertTime, sharing: [sent, sent, upload] })))

  await saved()
  const longest = watchPage()
  await SendOutQueue.shared.sendOutQueue([aws])
  SendOutQueue.shared.resetQueueProcessing()
  const held = longest()
  if (!readQueue()?.every(({ sharing }) => sharing.every(({ finished }) => finished))) throw new Error('not confirmed')
  return held
}

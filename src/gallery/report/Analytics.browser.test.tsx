/*
 * Drives the analytics page in a browser against a simulated cloud, and checks the banners, the
 * calls that arrive and the report in the downloads. Before each test the services are mended, an
 * event is loaded and one share is put into the statistics, so that there is something to send.
 * The clock is then stopped, and time moves on only where a test passes it, as `tap` does after
 * its click.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { MMKV_STATS } from '../../core/storageKeys.ts'
import { storageDel } from '../../core/store.ts'
import { externalFiles, listNames, remove, write } from '../../platform/files.ts'
import { getBanner } from '../../shell/banner.ts'
import { updateStatFileUploaded, updateStats } from '../../statistics/statistics.ts'
import { cloud } from '../../test/cloud.ts'
import { Analytics } from './Analytics.tsx'

const downloads = `${externalFiles}/home/Downloads`
const updated = { message: 'SETTING_SESSION_ANALYTICS_UPDATED_TEXT', kind: 'success', visible: true }
const failed = { message: 'ERROR_GENERIC', kind: 'error', visible: true }

const row = (name: string) => page.getByRole('button', { name: new RegExp(`^${name} analytics`) })

/** Rows answer one tap a second. Banners stay for three, and the clock stands still. */
async function tap(name: string) {
  await row(name).click()
  // This second comes off the three of a banner that the tap has shown, so the banner can still be
  // polled for afterwards.
  await pass(1000)
}

const reports = async () => (await cloud.calls('analytics')).map(({ body }) => (body as { name: string }).name)

beforeEach(async () => {
  // A test may leave a service broken, as the one without internet does with `probe`.
  for (const service of ['probe', 'events', 'analytics']) await cloud.mend(service)
  await cloud.forget('analytics')
  expect(await loadEventFromJSON({ env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey })).toBe(true)
  const name = '1-20240305-090700.000-photo-6x4.jpg'
  await updateStats(`${externalFiles}/gallery/${name}`, 'Email', 'emma@example.com')
  updateStatFileUploaded([name])
  // Calls made while the event was loaded must not count: later tests expect exactly one call, or
  // none.
  await cloud.forget('events')
  setSpeed(0)
})

test('the operator sends the statistics, and learns when the backend refuses them', async () => {
  await render(<Analytics pageKey="menu_analytics" />)
  await cloud.fail('events', { status: 503, held: true })
  await tap('Upload')
  // Success is announced before the backend has answered, so the banner is there while the request
  // is still held.
  await expect.poll(getBanner).toMatchObject(updated)
  // Mended before the request has arrived, the backend would accept it, and no failure would show.
  await cloud.untilHeld('events')
  await cloud.mend('events')
  await expect.poll(getBanner).toMatchObject(failed)
  await tap('Upload')
  await expect.poll(getBanner).toMatchObject(updated)
  await expect.poll(async () => (await cloud.calls('events')).at(-1)).toMatchObject({ status: 200 })
  await expect.poll(reports).toContain('session_statistics_updated')
})

test('whoever comes after the operator hears nothing of a backend that answers late', async () => {
  const screen = await render(<Analytics pageKey="menu_analytics" />)
  await cloud.fail('events', { status: 503, held: true })
  await tap('Upload')
  await expect.poll(getBanner).toMatchObject(updated)
  await cloud.untilHeld('events')
  await screen.unmount()
  await cloud.mend('events')
  await expect.poll(() => cloud.calls('events')).toMatchObject([{ status: 503 }])
  // That something does not happen cannot be polled for. The late answer gets real time to do its
  // harm, while the stopped clock keeps the banner up.
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(getBanner()).toMatchObject(updated)
})

test('without internet nothing is sent', async () => {
  await cloud.fail('probe', { status: 503 })
  await render(<Analytics pageKey="menu_analytics" />)
  await tap('Upload')
  const sheet = page.getByRole('dialog', { name: 'Error' })
  await expect.element(sheet).toHaveTextContent('Make sure you have an active internet connection and try again.')
  await sheet.getByRole('button', { name: 'OK' }).click()
  await pass(1000)
  await expect.element(sheet).not.toBeInTheDocument()
  expect(await cloud.calls('events')).toEqual([])
})

test('the report lies in the downloads, unless there is nothing to tell or no room for it', async () => {
  await render(
    <Analytics pageKey="menu_analytics" search={{ key: 'download_analytics', title: 'Download analytics' }} />,
  )
  await expect.element(row('Upload')).not.toBeInTheDocument()
  // The ends expected below alternate between FAIL and DONE, so a banner left by the tap before
  // cannot satisfy the poll.
  const expectBanner = async (end: 'DONE' | 'FAIL') => {
    await tap('Download')
    const message = `SETTING_SESSION_ANALYTICS_DOWNLOAD_${end}`
    await expect.poll(getBanner).toMatchObject({ message, visible: true })
  }
  // A file at the folder's path keeps the report from being saved.
  await write(downloads, 'no folder')
  await expectBanner('FAIL')
  await remove(downloads)
  await expectBanner('DONE')
  expect(await listNames(downloads)).toEqual([expect.stringMatching(/^[A-Za-z ]+ - 300102-stats\.pdf$/)])
  // The folder is fine by now. This time it fails because there are no statistics to report.
  storageDel(MMKV_STATS)
  await expectBanner('FAIL')
  await expect.poll(reports).toContain('session_statistics_downloaded')
})

/*
 * Drives `useSync` through a small gallery whose button shows the state and whose output shows the
 * list. The first test uploads files to an event's storage and lets the hook download them; the
 * other two write a station's page, serve it and answer in place of the Wi-Fi. The clock is moved
 * on by hand or sped up, so that intervals and tap guards pass without real waiting. Preferences
 * are set before the gallery is drawn, since they decide which of the two ways is active.
 */
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed, sleep } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import { getNetworkName, joinNetwork } from '../../platform/devices/wifi.ts'
import { externalFiles, remove, write } from '../../platform/files.ts'
import { startStation } from '../../platform/station.ts'
import { getAWSConfig } from '../../queue/bucket.ts'
import { putAWSObject } from '../../queue/putAWSObject.ts'
import { uploadCreds } from '../../queue/uploadCreds.ts'
import { getBanner } from '../../shell/banner.ts'
import { ScreenContext } from '../../shell/navigation.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { RetrieveAWSQueue } from '../files/RetrieveAWSQueue.ts'
import type { LocalGalleryRecord } from '../files/records.ts'
import { refreshGallery } from '../files/refreshGallery.ts'
import { stationFolder } from '../station/pages/copyMedia.ts'
import { mediaList } from '../station/pages/pageTexts.ts'
import { useSync } from './useSync.tsx'

// With `spy` the module's functions keep their own behaviour until a test gives them another
// answer.
vi.mock('../../platform/devices/wifi.ts', { spy: true })

/** As much of the gallery's screen as its synchronisation needs. */
function Gallery() {
  const [records, show] = useState<readonly LocalGalleryRecord[]>([])
  const refresh = async (cloudOrigin: boolean) => show(await refreshGallery(cloudOrigin))
  const sync = useSync({ refresh, isRefreshing: () => false, show, isManaging: false })
  return (
    <>
      <button type="button" onClick={sync.toggle}>
        {sync.loading ? 'loading' : (sync.mode ?? 'off')}
      </button>
      <output>{records.map(({ path, size = '?' }) => `${path} ${size}`).join('\n')}</output>
      {sync.sheets}
    </>
  )
}

/**
 * The button's text is the state itself, so all four are accepted. The anchors keep the buttons of
 * the sheets out.
 */
const toggle = () => page.getByRole('button', { name: /^(off|loading|online|local)$/ })
/**
 * An `output` element has the role "status" without being given one.
 */
const listed = () => page.getByRole('status').element().textContent

async function open(settings: Partial<Preferences>, focused = true) {
  setPreferences({ ...defaultPreferences, ...settings })
  const draw = (focused: boolean) => (
    <ScreenContext value={{ focused, visible: true }}>
      <Gallery />
    </ScreenContext>
  )
  // Later draws differ in the context's value only, so the gallery keeps its state when the focus
  // changes.
  const { rerender, unmount } = await render(draw(focused))
  return { focus: (focused: boolean) => rerender(draw(focused)), unmount }
}

/** Each try has an event of its own, since the storage outlives it. */
let { eventID } = onlineEvent

test('downloads begin when the operator wants them, and none begins after that', async () => {
  let photos = 0
  async function upload() {
    const bucket = getAWSConfig()
    if (!bucket) throw new Error('no bucket')
    const path = `${externalFiles}/originals/${++photos}-photo.jpg`
    await write(path, 'a photo')
    // One local file serves as both photo and thumbnail; only folder and ending of the key differ.
    const file = (folder: string, ending: string) => ({
      key: `${bucket.prefix}${folder}${photos}-photo.${ending}`,
      path,
    })
    expect(await putAWSObject(file('', 'jpg'), file('thumbs/', 'png'), bucket)).toBe(200)
  }
  await open({ ...onlineEvent, eventID: ++eventID })
  await uploadCreds()
  await upload()
  setSpeed(0)

  await toggle().click()
  expect(getBanner()).toMatchObject({ message: 'GALLERY_SYNC_TEXT', visible: true })
  // One interval of the hook, after which it looks for files for the first time.
  await pass(2000)
  await expect.poll(listed).toContain('1-photo.jpg')

  // While the storage is asked again, the operator has enough.
  await upload()
  const { shared } = RetrieveAWSQueue
  // Taken before the spy replaces it, so that the mock can still ask the storage itself.
  const { getAWSFiles } = shared
  let answer = () => {}
  // Holds the question back until `answer` is called, which leaves time to switch off in between.
  const asked = vi.spyOn(shared, 'getAWSFiles').mockImplementation(async () => {
    await new Promise<void>((resolve) => (answer = resolve))
    return getAWSFiles()
  })
  // The hook skips a tick while its previous round is still busy, so each poll moves the clock on
  // by another 2000 ms until the question comes. It stays at one question, since the held round
  // blocks the next.
  async function isAsked() {
    await pass(2000)
    return asked.mock.calls.length
  }
  await expect.poll(isAsked).toBe(1)
  await toggle().click()
  expect(getBanner().visible).toBe(false)
  // The file is found only now, when the run is already cancelled: it joins the pending ones but
  // is not fetched.
  answer()
  await expect.poll(() => shared.pendingFiles.length).toBe(1)
  // Five intervals of 2000 ms, in which a run that was still alive would have fetched the file.
  await pass(10_000)
  expect(shared.pendingFiles).toHaveLength(1)
})

/** What another booth's station shows. */
const serve = (...media: Parameters<typeof mediaList>[0]) =>
  write(
    `${stationFolder}/Gallery/index.html`,
    mediaList(media).replace('<ul>', '<ul><a href="javascript:alert(1)"></a><img src="x" onerror="alert(1)">'),
  )

/** Opens the gallery on a device that is to show it. */
async function openClient() {
  const started = await startStation(stationFolder)
  if ('reason' in started) throw new Error(started.reason)
  const drovanaStationURL = `http://127.0.0.1:${started.port}`
  const drovanaStationNetworkInfo = 'WIFI:S:Garden;T:WPA;P:secret of it;;'
  // Station mode makes the hook switch on by itself at the first draw, without a tap and without
  // the notice.
  const screen = await open({ drovanaStationMode: true, drovanaStationURL, drovanaStationNetworkInfo })
  return { ...screen, addressOf: (name: string) => `${drovanaStationURL}/Gallery/${name}` }
}

test('a station is joined and its list shown, again and again, as long as it answers', async () => {
  // The device is on another network than the station's "Garden", so the hook has to join first.
  vi.mocked(getNetworkName).mockResolvedValue('Home')
  vi.mocked(joinNetwork).mockResolvedValue({ ok: true })
  setSpeed(0)
  const film = '2-video.mp4'
  // The page gives no size for the film, so the "2,5" expected below has to come from the file:
  // 2.5 × 1024² = 2,621,440 bytes. The photo's "0,4" is taken from the page as it stands.
  await write(`${stationFolder}/Gallery/${film}`, 'x'.repeat(2.5 * 1024 ** 2))
  await serve({ name: '1-photo.jpg', size: '0,4' }, { name: film })
  const { addressOf } = await openClient()
  await expect.poll(listed).toBe(`${addressOf('1-photo.jpg')} 0,4\n${addressOf(film)} 2,5`)
  expect(joinNetwork).toHaveBeenCalledExactlyOnceWith({ name: 'Garden', password: 'secret of it', wep: false })

  // The next reading replaces the list as a whole; the first two files are gone from it.
  await serve({ name: '3-photo.jpg', size: '0,4' })
  await pass(10_000)
  await expect.poll(listed).toBe(`${addressOf('3-photo.jpg')} 0,4`)

  // Without its page the station gives no more lists, which ends the following with an error and
  // switches off.
  await remove(stationFolder)
  await pass(10_000)
  await expect.element(page.getByRole('dialog', { name: 'Error' })).toHaveTextContent(/server cannot be reached/)
  await expect.element(toggle()).toHaveTextContent('off')
  // A list had come before, so switching off does not empty the gallery.
  expect(listed()).toContain('3-photo.jpg')
})

test('a join that nobody waits for any more changes nothing, and one that fails says so', async () => {
  vi.mocked(getNetworkName).mockResolvedValue('Home')
  let answer = (_joined: Awaited<ReturnType<typeof joinNetwork>>) => {}
  // Each join stays open until the test calls `answer`, which belongs to the latest one.
  vi.mocked(joinNetwork).mockImplementation(() => new Promise((resolve) => (answer = resolve)))
  await serve({ name: '1-photo.jpg', size: '0,4' })
  const dialog = (name: string) => page.getByRole('dialog', { name })
  const { focus } = await openClient()
  await dialog('Reconnecting').getByRole('button', { name: 'Close' }).click()
  // Closing the sheet has cancelled the attempt, so even a successful join comes too late to
  // switch on.
  answer({ ok: true })
  await expect.element(dialog('Reconnecting')).not.toBeInTheDocument()
  await expect.element(toggle()).toHaveTextContent('off')

  // The toggle ignores taps within 1000 ms of the last one; a faster clock gets past that between
  // the clicks below.
  setSpeed(100)
  await toggle().click()
  await expect.element(dialog('Reconnecting')).toBeVisible()
  answer({ ok: false, reason: 'locationPermissionMissing' })
  await dialog('Error').getByRole('button', { name: 'OK' }).click()
  await expect.element(toggle()).toHaveTextContent('off')

  // Already on the station's network, a tap leads to the notice instead of a join. Loading begins
  // when the notice is closed.
  vi.mocked(getNetworkName).mockResolvedValue('Garden')
  await toggle().click()
  await dialog('All good!').getByRole('button', { name: 'OK' }).click()
  await expect.element(toggle()).toHaveTextContent('local')

  // Somebody looks at a file meanwhile.
  await focus(false)
  await serve()
  await sleep(20_000)
  expect(listed()).toContain('1-photo.jpg')
  await focus(true)
  await expect.poll(listed).toBe('')
})

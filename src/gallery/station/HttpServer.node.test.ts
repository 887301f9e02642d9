/*
 * Runs the station's real web server and asks it over HTTP for what guests' phones would load.
 * Photos are written straight into the gallery folder, `HttpServer.generateHTML` turns them into
 * pages, and `getShown` reads the photo numbers back from the start page and the media list. The
 * file functions are spied on but do their real work, except where a test replaces `link`.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { forgetEvent } from '../../activation/closing/leaveEvent.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { copyAsset, exists, externalFiles, link, list, remove, write } from '../../platform/files.ts'
import { forgetResult, noteResult } from '../../queue/results.ts'
import { HttpServer } from './HttpServer.ts'

vi.mock('../../platform/files.ts', { spy: true })

const gallery = `${externalFiles}/gallery`
const station = `${externalFiles}/drovana`
/**
 * A higher number is also a later time, so the newest photo has the highest: number 6 is taken at
 * 18:16. Numbers have to stay below 50 for the minute to remain one.
 */
const nameOf = (number: number) => `${number}-20260912-18${10 + number}00.000-photo-4x6.jpg`
const take = (number: number) => write(`${gallery}/${nameOf(number)}`, `photo ${number}`)

/**
 * Gives the text of a page that is there, and otherwise the bare status, so that a test can expect
 * 404 where it would expect content.
 */
const get = async (path: string) => {
  const answer = await fetch(`http://127.0.0.1:${HttpServer.port}${path}`)
  return answer.ok ? answer.text() : answer.status
}

/**
 * Counts downwards, as the pages do: `range(30, 11)` has 30 - 11 + 1 = 20 numbers, from 30 to 11.
 */
const range = (first: number, last: number) => Array.from({ length: first - last + 1 }, (_, index) => first - index)

/** The numbers of the photos on the start page, and of those in the media list. */
const getShown = () =>
  Promise.all(
    ['/', '/Gallery/'].map(async (path) =>
      Array.from(String(await get(path)).matchAll(/"(\d+)-2026/g), ([, number]) => Number(number)),
    ),
  )

beforeEach(async () => {
  // The old event is left before the preferences are set, because leaving switches the station off
  // in them.
  await forgetEvent()
  setPreferences({ ...defaultPreferences, eventID: 7, activateDrovana: true })
  expect(await HttpServer.startServer()).toBe(true)
})

test('guests find the newest photos, and none that somebody threw away or has yet to decide about', async () => {
  for (const number of [1, 2, 3, 4, 5, 6]) await take(number)
  const mediaPath = `file://${gallery}/${nameOf(6)}`
  // A photo with a noted result still waits for the guest's decision, so number 6 is on neither
  // page and can't be fetched by its name either.
  await noteResult({ mediaPath, sessionType: 'photo' } as Parameters<typeof noteResult>[0])
  await HttpServer.generateHTML()
  expect(await getShown()).toEqual([
    [5, 4, 3, 2],
    [5, 4, 3, 2, 1],
  ])
  expect([await get(`/Gallery/${nameOf(1)}`), await get(`/Gallery/${nameOf(6)}`)]).toEqual(['photo 1', 404])

  forgetResult(mediaPath)
  await remove(`${gallery}/${nameOf(5)}`)
  // With the limit the start page showed four of five photos, and the media list all of them.
  // Without it both show the same.
  updatePreferences({ activatePhotoLimit: false })
  await HttpServer.generateHTML()
  expect(await getShown()).toEqual([
    [6, 4, 3, 2, 1],
    [6, 4, 3, 2, 1],
  ])
  expect(await get(`/Gallery/${nameOf(5)}`)).toBe(404)
})

test('the page has the logo and the contact details of the event, as long as there are any', async () => {
  const logo = `${externalFiles}/resources/Rosa: our logo.png`
  await copyAsset('art/party/logo.png', logo)
  updatePreferences({ appBrandingEventLogo: logo, contactName: 'Rosa', weblink: 'www.example.com' })
  await HttpServer.generateHTML()
  // The colon has to be encoded, or a browser would take "Rosa:" for the scheme of an address. The
  // space may stay.
  expect(await get('/')).toContain('src="Rosa%3A our logo.png"')
  expect(await get('/Rosa%3A%20our%20logo.png')).toContain('PNG')
  expect(await get('/contact.vcf')).toContain('FN:Rosa\r\nURL:www.example.com')

  await remove(logo)
  // With neither a name nor a link there is nothing to put on a card, and the one from the first
  // run has to go.
  updatePreferences({ contactName: null as never, weblink: '' })
  await HttpServer.generateHTML()
  expect(await get('/')).toContain('src="/WebServerSource/images/ws_img_Logo-landscape.png"')
  expect(await get('/WebServerSource/images/ws_img_Logo-landscape.png')).toContain('PNG')
  expect(await get('/contact.vcf')).toBe(404)
})

test('guests find the newest photos while all others are still being copied', async () => {
  for (let number = 1; number <= 30; number++) await take(number)
  updatePreferences({ activatePhotoLimit: false })
  let goOn = () => {}
  const goesOn = new Promise<void>((resolve) => (goOn = resolve))
  // Holds back the copy of the oldest photo only. It is the last in line, so the run can't end
  // before `goOn`.
  vi.mocked(link).mockImplementation(async (from, to) => {
    if (from.endsWith(nameOf(1))) await goesOn
    return write(to, 'a copy')
  })
  // Lets the run go on even if an expectation fails, or it would wait forever.
  onTestFinished(() => {
    goOn()
    vi.mocked(link).mockReset()
  })
  const pages = HttpServer.generateHTML()
  // The twenty newest are on the start page while photo 1 is still held back.
  await expect.poll(async () => (await getShown())[0]).toEqual(range(30, 11))
  goOn()
  await pages
  expect(await getShown()).toEqual([range(30, 1), range(30, 1)])
})

test('a photo that comes while the pages are written is on them at the end', async () => {
  const first = HttpServer.generateHTML()
  await take(1)
  // The first run may have looked for media before the photo was there. These two calls ask again,
  // and settle only after a run that began later.
  await Promise.all([HttpServer.generateHTML(), HttpServer.generateHTML()])
  expect(await getShown()).toEqual([[1], [1]])
  await first
})

test('an event that is left while its pages are written leaves nothing, and the next one gets its own', async () => {
  for (let number = 1; number < 40; number++) await take(number)
  HttpServer.generateHTML()
  // The newest photo is copied first, so its copy shows that the run is under way with others
  // still to come.
  await expect.poll(() => exists(`${station}/Gallery/${nameOf(39)}`)).toBe(true)
  // Leaving sets the port to 0, so it is read beforehand.
  const { port } = HttpServer
  await forgetEvent()
  // Asking again after the event was left must not bring any page back.
  HttpServer.generateHTML()
  await expect(fetch(`http://127.0.0.1:${port}`)).rejects.toThrow()
  expect((await list(station)) ?? []).toEqual([])
  expect(readPreferences().drovanaDeviceIP).toBe('')

  setPreferences({ ...defaultPreferences, eventID: 8, activateDrovana: true })
  await take(2)
  expect(await HttpServer.startServer()).toBe(true)
  await HttpServer.generateHTML()
  expect(await getShown()).toEqual([[2], [2]])
})

test('a device that shows another station has none of its own', async () => {
  // Comes before the change of mode, since `stopServer` does nothing on a device that shows
  // another station.
  await HttpServer.stopServer()
  updatePreferences({ drovanaStationMode: true })
  await HttpServer.generateHTML()
  expect([await HttpServer.startServer(), await HttpServer.stopServer()]).toEqual([false, false])
  expect(await exists(`${station}/index.html`)).toBe(false)
})

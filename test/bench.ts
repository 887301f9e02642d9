// How quickly the booth answers guests, beside what the bare work takes without the booth.
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { env } from 'node:process'
import { setTimeout as wait } from 'node:timers/promises'
import type { Page } from 'playwright-core'
import { type Booth, openBooth } from './booth.ts'
import setUpBrowser, { openBrowser } from './browser.ts'
import { buildPage } from './buildPage.ts'
import openClouds from './clouds.ts'
import { plugInDslr } from './devices/dslr.ts'
import { plugInPrintBox } from './devices/printBox.ts'
import { measureGallery } from './gallery/measureGallery.ts'
import { askByEmail, awaitResult, openScanner, openWedding, readNotices, readOutbox, startPhotos } from './guests.ts'
import { photographPlain } from './plugged/photographPlain.ts'
import { eventFolder, putObject } from './storage.ts'

const ROUNDS = 5
/** What most booths have. */
const display = { width: 1080, height: 1920 }
/** All of it lasts a minute. */
const LONGEST = 10 * 60_000

/** What is measured, with the milliseconds that it may take. A name allows it twice the time of that, or so many times. */
const goals = {
  'The first screen shows': 3000,
  'A plain page': undefined,
  'A tap is answered': 100,
  'The first tap after a session': ['A tap is answered', 1.5],
  'Live view, while the camera opens': undefined,
  'Live view, with the camera open': 500,
  'From the last shutter to the finished strip': ['Its picture, drawn and packed once', 1.5],
  'Its picture, drawn and packed once': undefined,
  'From the finished strip to the screen': 200,
  'From the tap on "stop" to the clip': 'Its film, remuxed once',
  'Its film, remuxed once': undefined,
  'From a recording of ten seconds to the film': ["FFmpeg's own time for it", 1.1],
  "FFmpeg's own time for it": undefined,
  'One run of FFmpeg that does as much': undefined,
  'From the last tap to the message': undefined,
  'The upload alone': undefined,
  'A run over 1,500 results holds up the page for': 50,
  'An event with a file of every kind': 'Its files alone',
  'Its files alone': undefined,
  'A settings tree fills the preferences': ['Its text is parsed', 10],
  'Its text is parsed': undefined,
  'A setting changes in an event with all of them': 'The record is written',
  'The record is written': undefined,
  'A page of 60 settings': 'Its markup, set as HTML',
  'Its markup, set as HTML': undefined,
  'A changed setting shows': 33,
  'A gallery of 1,000 photos shows': 300,
  'Scrolling through it holds up the page for': 50,
  'The other camera shows': ['A camera in a plain page', 1.5],
  'A camera in a plain page': undefined,
  'From picture to picture, while scanning': ['From picture to picture', 1.03],
  'From picture to picture': undefined,
  'From the tap on "print" to the print box': ['Its pass through FFmpeg', 1.3],
  'Its pass through FFmpeg': undefined,
  'A photo of the DSLR': ['gphoto2 alone', 1.3],
  'gphoto2 alone': undefined,
} satisfies Record<string, number | string | [string, number] | undefined>

type Measured = keyof typeof goals
const times = new Map<Measured, number[]>()
const note = (what: Measured, milliseconds: number) => times.set(what, [...(times.get(what) ?? []), milliseconds])

function median(what: Measured) {
  const sorted = times.get(what)?.sort((one, other) => one - other) ?? []
  return sorted[sorted.length >> 1] ?? Number.NaN
}

const show = (milliseconds: number) => milliseconds.toFixed(milliseconds < 10 ? 1 : 0)

export default async function bench() {
  const giveUp = () => {
    throw new Error('The booth no longer answers')
  }
  setTimeout(giveUp, LONGEST).unref()

  const closers = [await openClouds(), await setUpBrowser()]
  await measureAnswers()
  await measureResults()
  await measureClips()
  await measureFilms()
  await measureQueue()
  await measureEvents()
  await measureSettings()
  for (const { opening, scrolling } of await measureGallery(ROUNDS, display)) {
    note('A gallery of 1,000 photos shows', opening)
    note('Scrolling through it holds up the page for', scrolling)
  }
  await measureDevices()
  closers.push(await openBrowser(['--use-fake-device-for-media-stream=device-count=2,fps=60']))
  await measureCameras()
  for (const close of closers.reverse()) await close?.()

  for (const [what, given] of Object.entries(goals)) {
    const [bare, times] = Array.isArray(given) ? given : [given, 2]
    const goal = typeof bare === 'string' ? times * median(bare as Measured) : bare
    const time = `${show(median(what as Measured))} ms`
    console.log(`${what.padEnd(44)} ${time.padStart(8)}${goal ? `   (goal: ${show(goal)} ms)` : ''}`)
  }
}

/** From the opened page to the live view. */
async function measureAnswers() {
  const booth = await openBooth({ open: false, display })
  await booth.context.addInitScript(markClicks)
  for (let round = 0; round < ROUNDS; round++) {
    const page = await booth.openPage()
    note('The first screen shows', await untilDrawn(page, '[data-route=Landingscreen] button'))
    await page.goto(booth.cloud.address, { waitUntil: 'commit' })
    note('A plain page', await untilDrawn(page, 'body'))
    await page.close()
  }

  await booth.openPage()
  await openWedding(booth)
  for (let round = 0; round < ROUNDS; round++) {
    await booth.page.close()
    const page = await booth.openPage()
    for (const [tap, live] of [
      ['A tap is answered', 'Live view, while the camera opens'],
      ['The first tap after a session', 'Live view, with the camera open'],
    ] as const) {
      await readNotices(page)
      await page.getByRole('button', { name: 'Photo', exact: true }).click()
      note(tap, await untilDrawn(page, '[data-route=Session] button'))
      await page.getByRole('button', { name: '1', exact: true }).click()
      note(live, await untilDrawn(page, '[data-route=Session] video'))
      await page.getByRole('button', { name: 'Close' }).click()
    }
  }
  await booth.close()
}

/** From the last shutter to the message, with next to no waits between the photos. */
async function measureResults() {
  const booth = await openBooth({ open: false, display, speed: 10 })
  await booth.context.addInitScript(markShots)
  await booth.context.addInitScript(markResults)
  const page = await booth.openPage()
  await openWedding(booth)
  for (let round = 0; round < ROUNDS; round++) {
    await startPhotos(page, 'strip')
    note('From the last shutter to the finished strip', await untilDrawn(page, 'img[src*="/gallery/"]'))
    note('From the finished strip to the screen', await page.evaluate(sinceFinished))
    const name = await awaitResult(page)
    note('Its picture, drawn and packed once', await page.evaluate(drawPlain, `/kalvion/files/print-strips/${name}`))

    await askByEmail(page, 'a@a.io')
    const begun = performance.now()
    await page.getByRole('button', { name: 'Confirm' }).click()
    while ((await readOutbox(booth)).length <= round);
    note('From the last tap to the message', performance.now() - begun)
    note('The upload alone', await uploadPlain(booth, name))
    await readNotices(page)
  }
  await booth.close()
}

/** Clips of the booth's own camera, from the moment they end. */
async function measureClips() {
  env.NODE_ENV = 'production'
  const booth = await openBooth({ pageFolder: await buildPage('clips') })
  await booth.page.waitForFunction(() => 'film' in globalThis)
  for (let round = 0; round < ROUNDS; round++) {
    const { clip, remux } = await booth.page.evaluate(() => film(3))
    note('From the tap on "stop" to the clip', clip)
    note('Its film, remuxed once', remux)
  }
  await booth.close()
}

/** A film without effects, which is already six runs of FFmpeg. */
async function measureFilms() {
  const booth = await openBooth({ pageFolder: await buildPage('films') })
  await booth.page.waitForFunction(() => 'makeFilm' in globalThis)
  for (let round = 0; round < ROUNDS; round++) {
    const { film, runs, single } = await booth.page.evaluate(() => makeFilm())
    note('From a recording of ten seconds to the film', film)
    note("FFmpeg's own time for it", runs)
    note('One run of FFmpeg that does as much', single)
  }
  await booth.close()
}

/** At the end of an evening, with a guest at the booth. */
async function measureQueue() {
  const booth = await openBooth({ pageFolder: await buildPage('queue') })
  await booth.page.waitForFunction(() => 'confirmUploads' in globalThis)
  const names = Array.from({ length: 1500 }, (_, number) => `${number}-20260912-201500.000-photo-6x4.jpg`)
  for (const name of names) await putObject(booth, `${eventFolder(218900)}/${name}`, Buffer.from('a picture'))
  for (let round = 0; round < ROUNDS; round++)
    note(
      'A run over 1,500 results holds up the page for',
      await booth.page.evaluate((names) => confirmUploads(names), names),
    )
  await booth.close()
}

/** From an event's code to the record of the current event. */
async function measureEvents() {
  env.NODE_ENV = 'production'
  const booth = await openBooth({ pageFolder: await buildPage('events') })
  const { page, cloud, data } = booth
  await page.waitForFunction(() => 'load' in globalThis)
  const { files: code } = await (await fetch(`${cloud.address}/events/codes`)).json()
  for (let round = 0; round < ROUNDS; round++) {
    await cloud.forget('events')
    note('An event with a file of every kind', await page.evaluate((code) => load(code), code))
    const files = (await cloud.calls('events')).filter(({ path }) => path.includes('/assets/'))
    note('Its files alone', await downloadPlain(code, `${cloud.address}/events`, files, join(data, 'cache')))
    const { mapping, parsing } = await page.evaluate(() => map())
    note('A settings tree fills the preferences', mapping)
    note('Its text is parsed', parsing)
    const { changing, writing } = await page.evaluate(() => change())
    note('A setting changes in an event with all of them', changing)
    note('The record is written', writing)
  }
  await booth.close()
}

async function downloadPlain(code: string, backend: string, files: { path: string }[], folder: string) {
  const { event_id, key } = JSON.parse(code)
  const { token } = await (await fetch(`${backend}/prod/events/qr?i=${event_id}&t=${key}`)).json()
  const begun = performance.now()
  await Promise.all(
    files.map(async ({ path }, position) => {
      const answer = await fetch(backend + path, { headers: { authorization: `Bearer ${token}` } })
      await writeFile(join(folder, `plain-${position}`), new Uint8Array(await answer.arrayBuffer()))
    }),
  )
  return performance.now() - begun
}

/** A long settings page, drawn again and again as in a booth that has run for a while. */
async function measureSettings() {
  // The page is built for people, while this file was loaded for development.
  env.NODE_ENV = 'production'
  const booth = await openBooth({ pageFolder: await buildPage('settings'), display })
  await booth.page.waitForFunction(() => 'measure' in globalThis)
  for (let round = 0; round < ROUNDS; round++) {
    const { page, markup, change } = await booth.page.evaluate(() => measure())
    note('A page of 60 settings', page)
    note('Its markup, set as HTML', markup)
    note('A changed setting shows', change)
  }
  await booth.close()
}

/** What is plugged in, beside the bare programs that the booth drives it with. */
async function measureDevices() {
  env.NODE_ENV = 'production'
  const box = await plugInPrintBox()
  const pageFolder = await buildPage('plugged')
  const photo = await readFile('docs/booth.jpg')
  const camera = await plugInDslr(photo)
  const settings = { QUENVAR_PORT: String(box.port), DSLR_PORT: camera.port }
  const booth = await openBooth({ pageFolder, settings })
  await booth.page.waitForFunction(() => 'photograph' in globalThis)
  for (let round = 0; round < ROUNDS; round++) {
    const { begun, pass } = await booth.page.evaluate(() => print())
    while (box.prints.length <= round) await wait(10)
    note('From the tap on "print" to the print box', performance.timeOrigin + Number(box.prints.at(-1)?.begun) - begun)
    note('Its pass through FFmpeg', pass)
    note('A photo of the DSLR', await booth.page.evaluate(() => photograph()))
  }
  await booth.close()
  for (const time of await photographPlain(camera.port, ROUNDS)) note('gphoto2 alone', time)
  await Promise.all([box.unplug(), camera.unplug()])
}

/** The live picture of a booth with two cameras. */
async function measureCameras() {
  const booth = await openBooth({ open: false, display })
  await booth.context.addInitScript(markClicks)
  await booth.context.addInitScript(openSlowly)
  const page = await booth.openPage()
  await openScanner(page)
  await untilDrawn(page, 'video')
  for (let round = 0; round < ROUNDS; round++)
    note('From picture to picture, while scanning', await page.evaluate(watchPictures))
  await page.getByRole('button', { name: 'Close' }).click()

  await openWedding(booth)
  await page.getByRole('button', { name: 'Settings' }).click()
  await page.getByRole('button', { name: 'Camera', exact: true }).click()
  await untilDrawn(page, 'video')
  for (let round = 0; round < ROUNDS; round++) {
    note('From picture to picture', await page.evaluate(watchPictures))
    await page.locator('video').evaluate((video) => video.setAttribute('data-before', ''))
    await page.getByRole('tab', { name: round % 2 ? 'Front' : 'Back' }).click()
    note('The other camera shows', await untilDrawn(page, 'video:not([data-before])'))
  }
  await page.goto(booth.cloud.address)
  for (let round = 0; round < ROUNDS; round++)
    note('A camera in a plain page', await page.evaluate(openCameraPlain, round % 2))
  await booth.close()
}

/** Runs in the page: the milliseconds between two pictures of its camera. */
async function watchPictures() {
  const video = document.querySelector('video') as HTMLVideoElement
  const next = () =>
    new Promise<{ at: number; count: number }>((resolve) =>
      video.requestVideoFrameCallback((at, { presentedFrames: count }) => resolve({ at, count })),
    )
  const first = await next()
  await new Promise((resolve) => setTimeout(resolve, 2000))
  const last = await next()
  return (last.at - first.at) / (last.count - first.count)
}

/** Runs in the page, before its own scripts: a drawn camera opens at once, while one on a cable takes its time. */
function openSlowly() {
  const { mediaDevices } = navigator
  const open = mediaDevices.getUserMedia.bind(mediaDevices)
  mediaDevices.getUserMedia = async (constraints) => {
    await new Promise((resolve) => setTimeout(resolve, 300))
    return open(constraints)
  }
}

/** Runs in the page: closes its camera, and opens the one at this place of the browser's list. */
async function openCameraPlain(place: number) {
  const begun = performance.mark('plain').startTime
  const before = document.querySelector('video')?.srcObject as MediaStream | undefined
  for (const track of before?.getTracks() ?? []) track.stop()
  const cameras = (await navigator.mediaDevices.enumerateDevices()).filter(({ kind }) => kind === 'videoinput')
  const stream = await navigator.mediaDevices.getUserMedia({
    video: { deviceId: { exact: cameras[place]?.deviceId }, width: 1920, height: 1080 },
  })
  const video = Object.assign(document.createElement('video'), { muted: true, autoplay: true, srcObject: stream })
  document.body.replaceChildren(video)
  await new Promise((resolve) => video.requestVideoFrameCallback(resolve))
  await new Promise(requestAnimationFrame)
  return performance.mark('plain').startTime - begun
}

/** Runs in the page, before its own scripts. */
function markClicks() {
  addEventListener('click', ({ timeStamp }) => performance.mark('since', { startTime: timeStamp }), true)
}

/** Runs in the page, before its own scripts: a photo is on its canvas, and becomes a file. */
function markShots() {
  const take = OffscreenCanvas.prototype.transferToImageBitmap
  OffscreenCanvas.prototype.transferToImageBitmap = function () {
    performance.mark('since')
    return take.call(this)
  }
}

/** Runs in the page, before its own scripts: a result that is there opens its screen. */
function markResults() {
  let shown = false
  const look = () => {
    const shows = !!document.querySelector('[data-route=SharingPage]')
    if (shows && !shown) performance.mark('finished')
    shown = shows
  }
  new MutationObserver(look).observe(document, { childList: true, subtree: true })
}

/** Runs in the page, after `untilDrawn`. */
function sinceFinished() {
  const [finished, drawn] = ['finished', 'drawn'].map((name) => performance.getEntriesByName(name).at(-1)?.startTime)
  return Number(drawn) - Number(finished)
}

/** How long it took from the last mark, or else from the page's opening, until people see what the selector finds. */
const untilDrawn = (page: Page, selector: string) =>
  page.evaluate(async (selector) => {
    const nextFrame = () => new Promise(requestAnimationFrame)
    let found = document.querySelector(selector)
    for (; !found; found = document.querySelector(selector)) await nextFrame()
    if (found instanceof HTMLImageElement) await found.decode()
    if (found instanceof HTMLVideoElement) {
      const video = found
      await new Promise((resolve) => video.requestVideoFrameCallback(resolve))
    }
    await nextFrame()
    const since = performance.getEntriesByName('since').at(-1)?.startTime ?? 0
    return performance.mark('drawn').startTime - since
  }, selector)

/** Runs in the page: makes a picture of one that is finished. */
async function drawPlain(source: string) {
  const begun = performance.mark('plain').startTime
  const picture = new Image()
  picture.src = source
  await picture.decode()
  const canvas = document.createElement('canvas')
  canvas.width = picture.width
  canvas.height = picture.height
  canvas.getContext('2d')?.drawImage(picture, 0, 0)
  await new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.92))
  return performance.mark('plain').startTime - begun
}

async function uploadPlain(booth: Booth, name: string) {
  const content = await readFile(join(booth.data, 'files/gallery', name))
  const begun = performance.now()
  await putObject(booth, `bench/${name}`, content)
  return performance.now() - begun
}

// The live picture of a booth with two cameras.
import { env } from 'node:process'
import { openBooth } from '../booth.ts'
import { openBrowser } from '../browser.ts'
import { openScanner, openWedding } from '../guests.ts'
import { display, markClicks, measured, ROUNDS, untilDrawn } from '../measured.ts'

export default measured(
  {
    'The other camera shows': ['A camera in a plain page', 1.5],
    'A camera in a plain page': undefined,
    'From picture to picture, while scanning': ['From picture to picture', 1.03],
    'From picture to picture': undefined,
  },
  async (note) => {
    const shared = env.BROWSER
    const close = await openBrowser(['--use-fake-device-for-media-stream=device-count=2,fps=60'])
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
    await close()
    env.BROWSER = shared
  },
)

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

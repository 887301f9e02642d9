// From the last shutter to the message, with next to no waits between the photos.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { type Booth, openBooth } from '../booth.ts'
import { askByEmail, awaitResult, openWedding, readNotices, readOutbox, startPhotos } from '../guests.ts'
import { display, measured, ROUNDS, untilDrawn } from '../measured.ts'
import { putObject } from '../storage.ts'

export default measured(
  {
    'From the last shutter to the finished strip': ['Its picture, drawn and packed once', 1.5],
    'Its picture, drawn and packed once': undefined,
    'From the finished strip to the screen': 200,
    'From the last tap to the message': undefined,
    'The upload alone': undefined,
  },
  async (note) => {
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
  },
)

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

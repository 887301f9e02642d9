// The gallery at the end of a long evening, as its operator opens it and scrolls through it.
import { copyFile } from 'node:fs/promises'
import { join } from 'node:path'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, openWedding, readNotices, startPhotos } from '../guests.ts'
import { display, measured, ROUNDS } from '../measured.ts'
import { watchPage } from '../watchPage.ts'

const FILES = 1000

export default measured(
  {
    'A gallery of 1,000 photos shows': 300,
    'Scrolling through it holds up the page for': 50,
  },
  async (note) => {
    const booth = await openBooth({ display })
    await openWedding(booth)
    await startPhotos(booth.page, 'single')
    await fillGallery(booth, await awaitResult(booth.page))
    await booth.context.addInitScript(`globalThis.watchPage = ${watchPage}`)
    for (let round = 0; round < ROUNDS; round++) {
      await booth.page.close()
      const page = await booth.openPage()
      await readNotices(page)
      note('A gallery of 1,000 photos shows', await page.evaluate(openGallery))
      note('Scrolling through it holds up the page for', await page.evaluate(scrollThrough))
    }
    await booth.close()
  },
)

/** All guests look the same, but to the browser each picture is another one. */
async function fillGallery({ data }: Booth, name: string) {
  const gallery = join(data, 'files/gallery')
  const [small, rest] = [name.replace('.jpg', '.png'), name.slice(name.indexOf('-'))]
  for (let session = 2; session <= FILES; session++) {
    await copyFile(join(gallery, name), join(gallery, `${session}${rest}`))
    await copyFile(
      join(gallery, 'thumbnails', small),
      join(gallery, 'thumbnails', `${session}${rest}`.replace('.jpg', '.png')),
    )
  }
}

/** Runs in the page. */
async function openGallery() {
  const begun = performance.now()
  document.querySelector<HTMLElement>('[data-route=Main] [aria-label=Gallery]')?.click()
  const readTiles = () => [...document.querySelectorAll<HTMLImageElement>('[data-route=Gallery] img[src*=thumbnails]')]
  while (readTiles().length === 0) await new Promise(requestAnimationFrame)
  // The first row.
  await Promise.all(
    readTiles()
      .slice(0, 3)
      .map((tile) => tile.decode()),
  )
  await new Promise(requestAnimationFrame)
  return performance.now() - begun
}

/** Runs in the page: from the first photo to the last, as a finger would fling the list. */
async function scrollThrough() {
  const tile = document.querySelector('[data-route=Gallery] img[src*=thumbnails]')
  let list = tile?.parentElement
  while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement
  if (!list) throw new Error('Nothing scrolls')

  const longest = (globalThis as unknown as { watchPage: typeof watchPage }).watchPage()
  const [begun, end] = [performance.now(), list.scrollHeight - list.clientHeight]
  for (let part = 0; part < 1; part = (performance.now() - begun) / 4000) {
    list.scrollTop = ((1 - Math.cos(part * Math.PI)) / 2) * end
    await new Promise(requestAnimationFrame)
  }
  return longest()
}

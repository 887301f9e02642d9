// The television follows guests through their session, as long as it is there.
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import ordinary from '../../cloud/events/examples/ordinary.ts'
import testEvent from '../../cloud/events/examples/testEvent.ts'
import { awaitResult, loadEvent, lookFirst, openLink, startPhotos } from '../guests.ts'
import { openTelevisionBooth, type TelevisionBooth } from '../television.ts'

let television: TelevisionBooth

beforeEach(async () => {
  television = await openTelevisionBooth({ speed: 4 })
  return television.close
})

/** An event whose television shows everything that it can. */
async function load(name: string, id: number, settings: Record<string, string> = {}) {
  const { booth, plugIn, opens } = television
  const both = ['photo_carousel', 'animations', 'thank_you', 'liveview'].map((row) => [`show_both_tv_${row}`, 'true'])
  await booth.cloud.changeSettings(id, {
    tv_functions_no_tv: 'false',
    tv_functions_show_both: 'true',
    ...Object.fromEntries(both),
    ...settings,
  })
  await loadEvent(booth, name)
  const opened = opens()
  const { unplug } = await plugIn()
  return { screen: await opened, unplug }
}

const home = (page: Page) => page.getByRole('button', { name: 'Photo', exact: true })

/** The newest result's code, once it is online. */
async function scanCode(screen: Page) {
  const code = screen.getByRole('listitem').first().getByRole('img', { name: /^http/ })
  return openLink({ text: (await code.getAttribute('aria-label')) ?? '' } as Parameters<typeof openLink>[0])
}

/** Answers what asks for all texts that were there since: some only stand for a moment. */
async function recordTexts(screen: Page) {
  const texts = await screen.evaluateHandle(() => {
    const texts: (string | null)[] = []
    const look = () => texts.push(document.body.textContent)
    new MutationObserver(look).observe(document.body, { childList: true, subtree: true, characterData: true })
    return texts
  })
  return () => texts.evaluate((texts) => texts.join('\n'))
}

test('a strip is taken, made and shown on the television, whose code opens it; without one the booth does it all', async () => {
  const { page } = television.booth
  const { screen, unplug } = await load('testEvent', testEvent.id)
  const texts = await recordTexts(screen)
  await startPhotos(page, 'strip')
  await page.getByText('Look at the TV!').waitFor()
  const name = await awaitResult(screen)
  expect(await texts()).toMatch(/1\/4.*3 Photos Left.*2 Photos Left.*1 Photo Left.*Processing file/s)
  await page.locator('[data-route=Thanks]').waitFor()
  await home(page).waitFor()
  expect((await scanCode(screen)).name).toBe(name)

  await lookFirst(page)
  await startPhotos(page, 'strip')
  await screen.getByText('1/4').waitFor()
  await unplug()
  await page.locator('[data-route=Thanks]').waitFor()
  await home(page).waitFor()
  await lookFirst(page)
  await startPhotos(page, 'strip')
  expect(await awaitResult(page)).not.toBe(name)
  expect(await page.getByText('Look at the TV!').count()).toBe(0)
})

test('guests of a video see how long they are filmed, and their film', async () => {
  const { page } = television.booth
  const { screen } = await load('ordinary', ordinary.id, { show_video: 'true', video_maximum_duration: '8' })
  await page.getByRole('button', { name: 'Video', exact: true }).click()
  await screen.getByText(/^\d\.\d$/).waitFor()
  const name = await awaitResult(screen)
  expect(name).toMatch(/\.mp4$/)
  await home(page).waitFor()
  expect((await scanCode(screen)).name).toBe(name)
})

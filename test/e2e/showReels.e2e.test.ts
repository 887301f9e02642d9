// The film of the evening: ordered by the operator, made by the event's backend, and found on the booth.
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, loadEvent, openFromMenu, openLink, startPhotos, tapButtons, tapRow } from '../guests.ts'
import { colors, drawColor, readColors } from '../plainPictures.ts'
import { eventFolder, putObject } from '../storage.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

test('an operator orders a reel of three photos, in another order, and shares it once it is made', async () => {
  const { page, cloud } = booth
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
  await loadEvent(booth, 'testEvent')
  const photos: string[] = []
  for (let taken = 0; taken < 3; taken++) {
    await startPhotos(page, 'single')
    photos.push(await awaitResult(page))
    await button('Confirm').click()
    await button('Photo').waitFor()
  }
  // Once they are online, other pictures take their places there: photos look too much alike.
  for (const [index, color] of colors.entries()) {
    const key = `${eventFolder(300102)}/${photos[index]}`
    await expect.poll(async () => (await fetch(`${cloud.address}/storage/us/${key}`)).status).toBe(200)
    await putObject(booth, key, drawColor(color))
  }

  await openFromMenu(page, 'Advanced tools')
  await tapRow(page, 'Create a new Mirtelo')
  await tapButtons(page, /Square/, 'Select', /Dance floor 2/, 'Use selected template', ...photos)
  await drag(photos[2] ?? '', photos[0] ?? '')
  await tapButtons(page, 'Confirm', 'Create Mirtelo', 'Confirm')
  await page.getByText('All done!').waitFor()
  const order = (await cloud.calls('events')).find(({ method, path }) => method === 'POST' && path.endsWith('/mirtelo'))
  expect(order?.body).toMatchObject({ media1: photos[2], media2: photos[0], media3: photos[1], media4: '' })
  await tapButtons(page, 'OK')

  // A busy machine films for long, and then the banner may be gone again before anybody looks.
  await page.getByText('Your Mirtelo file has been created!').waitFor({ state: 'attached', timeout: 0 })
  await tapRow(page, 'Manage Mirtelo')
  await tapButtons(page, /^Dance floor Square 1/, 'General')
  const link = await page.getByRole('img', { name: /^http/ }).getAttribute('aria-label')
  const { content } = await openLink({ text: `Our evening: ${link}` })
  expect(readColors(content)).toEqual(['blue', 'red', 'lime'])
})

async function drag(from: string, to: string) {
  const { page } = booth
  const middleOf = async (name: string) => {
    const { x, y, width, height } = (await page.getByRole('button', { name: `Move: ${name}` }).boundingBox()) ?? {}
    return [Number(x) + Number(width) / 2, Number(y) + Number(height) / 2] as const
  }
  const [start, end] = [await middleOf(from), await middleOf(to)]
  await page.mouse.move(...start)
  await page.mouse.down()
  await page.mouse.move(...end, { steps: 10 })
  await page.mouse.up()
}

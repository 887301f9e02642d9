// What an operator makes for the AI on one booth, guests can choose on another.
import { copyFile, readdir } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import testEvent from '../../cloud/events/examples/testEvent.ts'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, loadEvent, tapButtons, tapRow } from '../guests.ts'

let operator: Booth
let guests: Booth

beforeEach(async () => {
  operator = await openBooth({ speed: 4 })
  guests = await openBooth({ speed: 4, services: operator.cloud.address })
  return async () => void (await Promise.all([operator.close(), guests.close()]))
})

async function openAISettings({ page }: Booth) {
  await tapButtons(page, 'Settings')
  await tapButtons(page, 'Photo AI')
}

const listFiles = ({ data }: Booth, folder: string) => readdir(join(data, 'files', folder)).catch(() => [])

/** What the service was to make. */
const requests = async () => (await operator.cloud.calls('ai')).filter(({ method }) => method === 'POST')

test('a scene that an operator makes is there for guests of another booth, until it is removed', async () => {
  await operator.cloud.changeSettings(testEvent.id, { pe_ai_basic_enabled: 'true' })
  for (const booth of [operator, guests]) await loadEvent(booth, 'testEvent')
  const { page } = operator
  await openAISettings(operator)
  await tapRow(page, 'Generate AI Photo Scenes')
  await page.getByRole('textbox').fill('A "quiet" forest 🌲 with a filename')
  await tapButtons(page, 'Generate', 'Add to Custom Scenes')
  await page.getByText('The generated AI image has been added.').waitFor()

  const folder = 'custom-ai-scenes'
  await expect.poll(() => listFiles(guests, folder)).toHaveLength(1)

  // A scene that nobody has named says only what it does.
  await tapButtons(guests.page, 'AI Photo', 'Faceswap')
  await awaitResult(guests.page)
  expect(await requests()).toMatchObject([{ path: '/image' }, { path: '/faceswap' }])
  await tapButtons(guests.page, 'Confirm')

  await tapButtons(page, 'Back')
  await tapRow(page, 'Manage Custom AI Photo Scenes')
  await tapButtons(page, 'Select Files to Remove', 'Faceswap', 'Remove Selected Files (1)', 'Confirm')
  await page.getByText('The selected Custom Scenes have been removed.').waitFor()
  await tapButtons(guests.page, 'AI Photo')
  await guests.page.getByRole('button', { name: /Astronaut/ }).waitFor()
  expect(await guests.page.getByRole('button', { name: 'Faceswap', exact: true }).count()).toBe(0)
  for (const booth of [operator, guests]) await expect.poll(() => listFiles(booth, folder)).toEqual([])
})

test('four pictures and some words become a style that guests of another booth can choose', async () => {
  for (const booth of [operator, guests]) await loadEvent(booth, 'testEvent')
  const { page, stick } = operator
  const names = ['hat.png', 'dog.png', 'desert.png', 'sun.png']
  for (const name of names) await copyFile('assets/img/example_bg.png', join(stick, name))
  await openAISettings(operator)
  await tapRow(page, 'Customize Filters')
  await tapButtons(page, 'Import Custom Composition')
  await tapRow(page, 'Custom Composition')
  for (const name of names) await tapButtons(page, 'Select file', new RegExp(name))
  await tapButtons(page, 'Confirm')
  await page.getByRole('textbox').fill('Everybody in the desert')
  await tapButtons(page, 'Add Custom Composition')
  await page.getByRole('dialog').getByRole('textbox').fill('"Hat & dog"')
  await tapButtons(page, 'Done')
  await page.getByText('Succesfully Uploaded All Files').waitFor()

  const composed = async (booth: Booth) =>
    (await listFiles(booth, 'custom-ai-pro')).filter((name) => name.includes('_comp_'))
  await expect.poll(() => composed(guests)).toHaveLength(4)
  await tapButtons(guests.page, 'AI Photo')
  await guests.page.getByText('Compositions').click()
  await tapButtons(guests.page, '"Hat & dog"', 'Next', 'Take a selfie')
  await awaitResult(guests.page)
  expect(await requests()).toMatchObject([{ path: '/workflow', body: { prompt: 'Everybody in the desert' } }])
  await tapButtons(guests.page, 'Confirm')

  await tapButtons(page, 'Back')
  await tapRow(page, 'Manage Filters')
  await tapButtons(page, 'Select Files to Remove', /4 images/, 'Remove Selected Files (1)', 'Confirm')
  await page.getByText('The selected files have been removed').waitFor()
  for (const booth of [operator, guests]) await expect.poll(() => composed(booth)).toEqual([])
})

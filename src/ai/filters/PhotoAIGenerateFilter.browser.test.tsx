import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { pass, setSpeed, sleep } from '../../core/clock.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { readListSetting } from '../../event/lists.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { externalCache, listNames } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { listStyles } from '../guests/styles/listStyles.ts'
import { getCustomFilters } from '../workflows.ts'
import { PhotoAIGenerateFilter } from './PhotoAIGenerateFilter.tsx'

const event = { env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey }
const entries = 'customize_filters_custom_filter_prompts'

const button = (name: string) => page.getByRole('button', { name })
const sheet = (name: string) => page.getByRole('dialog', { name })
const prompt = page.getByRole('textbox', { name: 'Describe your custom filter' })
const banner = page.getByRole('status')

let stop = () => {}
beforeEach(async () => {
  await Promise.all([cloud.mend('ai'), cloud.mend('events'), cloud.endJobs(0), cloud.forget('ai')])
  expect(await loadEventFromJSON(event)).toBe(true)
  stop = WebSocketWatcher()
})
afterEach(() => stop())

const open = () =>
  render(
    <>
      <PhotoAIGenerateFilter pageKey="" pageTitle="Generate Custom Filter" />
      <NoticeBanner />
    </>,
  )

async function generate() {
  await button('Generate').click()
  await expect.element(button('Add Custom Filter')).toBeEnabled()
}

async function add(name: string) {
  const naming = sheet('Name your Custom Filter')
  await expect.element(naming).not.toBeInTheDocument()
  await button('Add Custom Filter').click()
  const confirm = naming.getByRole('button', { name: 'Add Custom Filter' })
  await expect.element(confirm).toBeDisabled()
  await naming.getByRole('textbox').fill(name)
  await confirm.click()
}

/** What the AI service was told to make. */
const sent = async () =>
  (await cloud.calls('ai'))
    .filter(({ method, path }) => method === 'POST' && path.endsWith('/workflow'))
    .map(({ body }) => body as Record<string, string>)

test('a filter that was made from words is a style for guests, with a look of its own', async () => {
  const words = 'A "filename": {brave} 🦊, Anna\'s & co in the woods'
  const name = '"filename" 🦊'
  await open()
  await prompt.fill(words)
  await generate()
  await generate()
  // Without words it would do nothing for guests.
  await prompt.fill('')
  await expect.element(button('Add Custom Filter')).toBeDisabled()
  await prompt.fill(words)
  await add(name)
  await expect.element(banner).toHaveTextContent('The generated filter has been added to the custom filters.')
  await expect.element(button('Add Custom Filter')).toBeDisabled()

  const [first, second] = await sent()
  expect(second).toMatchObject({ filter_id: '6', prompt: words, preview: 'true', width: '800', mode: 'async' })
  expect(second?.seed).toMatch(/^\d{10}$/)
  expect(second?.seed).not.toBe(first?.seed)
  const { styles } = listStyles({}, readPreferences(), await getCustomFilters(), 'solo')
  expect(styles).toContainEqual(expect.objectContaining({ id: 6, title: name, prompt: words, seed: second?.seed }))
  expect(styles).toContainEqual(expect.objectContaining({ title: 'Old photo' }))
  await expect.poll(async () => JSON.stringify(await readJsonEvent(event))).toContain(second?.seed)
})

test.each<[what: string, fail: () => unknown]>([
  ['refuses', () => cloud.fail('ai', { status: 500, only: 'POST' })],
  ['gives up', () => cloud.endJobs('error')],
  ['loses the picture', () => cloud.fail('ai', { status: 404, only: '/pictures/' })],
  ['never ends', () => cloud.endJobs('never')],
])('a service that %s leaves the words, and can be asked again', async (_, fail) => {
  await open()
  await prompt.fill('A fox')
  await fail()
  await button('Generate').click()
  await expect.poll(sent).toHaveLength(1)
  // A quicker clock wouldn't do: a job that begins under it takes the service's real time.
  setSpeed(0)
  await expect.poll(() => pass(10_000).then(() => sheet('Error').query())).toBeTruthy()
  setSpeed(1)
  await button('OK').click()
  await expect.element(button('Add Custom Filter')).toBeDisabled()
  await cloud.endJobs(0)
  await cloud.mend('ai')
  await generate()
  expect((await sent()).map(({ prompt }) => prompt)).toEqual(['A fox', 'A fox'])
})

test('a picture that comes after the page was left is dropped', async () => {
  await cloud.endJobs(500)
  const { unmount } = await open()
  await prompt.fill('A fox')
  await button('Generate').click()
  await expect.poll(sent).toHaveLength(1)
  await unmount()
  await sleep(2000)
  expect((await cloud.calls('ai')).filter(({ path }) => path.includes('/pictures/'))).toEqual([])
  expect(await listNames(`${externalCache}/made`)).toEqual([])
})

test('a filter whose page is left while it is added is there, and its picture has gone from the cache', async () => {
  const { unmount } = await open()
  await prompt.fill('A fox')
  await generate()
  await add('Fox')
  await unmount()
  await expect.poll(() => readListSetting(entries)).toContainEqual(expect.objectContaining({ name: 'Fox' }))
  await expect.poll(() => listNames(`${externalCache}/made`)).toEqual([])
})

const hear = (val: string) => UpdatingEventData.shared.updateEventData([{ key: entries, val }])

test.each<[what: string, fail: () => unknown]>([
  ['the backend refuses', () => cloud.fail('events', { status: 500, only: 'POST' })],
  ['the list of filters is none', () => hear('oops')],
])('when %s, nothing is written, and the picture can be added again', async (_, fail) => {
  const before = readListSetting(entries)
  await open()
  await prompt.fill('A fox')
  await generate()
  await fail()
  await add('Fox')
  await expect.element(banner).toHaveTextContent('Error uploading file. Please try again.')
  await cloud.mend('events')
  await hear(JSON.stringify(before))
  expect(readListSetting(entries)).toEqual(before)
  // A second tap within a second would confirm nothing.
  await sleep(1000)
  await add('Fox')
  await expect.element(banner).toHaveTextContent('The generated filter has been added to the custom filters.')
  expect(readListSetting(entries)).toEqual([...(before ?? []), expect.objectContaining({ name: 'Fox' })])
})

import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { sleep } from '../../core/clock.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { readListSetting } from '../../event/lists.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { externalCache, listNames, read } from '../../platform/files.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { cloud } from '../../test/cloud.ts'
import { listStyles } from '../guests/styles/listStyles.ts'
import { getCustomFilters } from '../workflows.ts'
import { PhotoAICustomComposition } from './PhotoAICustomComposition.tsx'

const event = { env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey }
const files = 'customize_filters_custom_composition_files'
const relation = 'customize_filters_custom_composition_relation'

const button = (name: string | RegExp) => page.getByRole('button', { name })
const banner = page.getByRole('status')
const prompt = page.getByRole('textbox', { name: 'Describe your custom composition' })
const success = 'Succesfully Uploaded All Files'

let stop = () => {}
beforeEach(async () => {
  await cloud.mend('events')
  expect(await loadEventFromJSON(event)).toBe(true)
  stop = WebSocketWatcher()
  await render(
    <>
      <PhotoAICustomComposition pageKey="" pageTitle="Import Custom Composition" />
      <NoticeBanner />
    </>,
  )
})
afterEach(() => stop())

/** A picture that only its content tells from others. */
async function draw(name: string, megabytes = 0) {
  const picture = await (await fetch('/assets/art/wedding/plain.png')).blob()
  return new File([picture, name, new Uint8Array(megabytes * 1_000_000)], name, { type: 'image/png' })
}

async function choose(...pictures: File[]) {
  await button(/^Custom Composition/).click()
  for (const picture of pictures) {
    chooseFile(picture)
    await button('Select file').first().click()
    await expect.element(page.getByText(picture.name)).toBeVisible()
  }
  await button('Confirm').click()
}

async function add(name: string) {
  const naming = page.getByRole('dialog', { name: 'Name your Custom Composition' })
  await button('Add Custom Composition').click()
  const confirm = naming.getByRole('button', { name: 'Done' })
  await expect.element(confirm).toBeDisabled()
  await naming.getByRole('textbox').fill(name)
  await confirm.click()
}

const findStyle = async (title: string) =>
  listStyles({}, readPreferences(), await getCustomFilters(), 'solo').styles.find((style) => style.title === title)

test('four pictures and some words become one style for guests', async () => {
  const names = ['a hat.png', "Anna's dog.png", 'filename.png', 'sea.png']
  const words = 'A "filename" 🐕 with {us}'
  await expect.element(button('Add Custom Composition')).toBeDisabled()
  await choose(...(await Promise.all(names.map((name) => draw(name)))))
  await expect.element(button('Add Custom Composition')).toBeDisabled()
  await prompt.fill(words)
  await cloud.forget('events')
  await add('Sea 🌊')
  await expect.element(banner).toHaveTextContent(success)
  await expect.element(prompt).toHaveValue('')

  const style = await findStyle('Sea 🌊')
  expect(style).toMatchObject({ id: 8, prompt: words })
  const contents = await Promise.all((style?.compositions ?? []).map((address) => read(address.replace('file://', ''))))
  expect(contents.map((content) => names.find((name) => content?.endsWith(name)))).toEqual(names)
  expect((await cloud.calls('events')).filter(({ body }) => JSON.stringify(body)?.includes(files))).toHaveLength(1)
  await expect.poll(async () => JSON.stringify(await readJsonEvent(event))).toContain('Sea 🌊')
})

const hear = (val: string) => UpdatingEventData.shared.updateEventData([{ key: relation, val }])

test.each<[what: string, text: string, fail?: () => unknown]>([
  ['a picture is too large', 'Error. File size exceeded. Select a file less than 5 MB'],
  [
    'the backend refuses',
    'An error has occurred, please try again.',
    () => cloud.fail('events', { status: 500, only: 'POST' }),
  ],
  ['the list of compositions is none', 'An error has occurred, please try again.', () => hear('oops')],
])('when %s, nothing is written, and all that was chosen stays', async (what, text, fail) => {
  const before = [files, relation].map((key) => readListSetting(key))
  await choose(await draw('hat.png'), await draw('dog.png', fail ? 0 : 6))
  await prompt.fill('With a dog')
  await fail?.()
  await add(what)
  await expect.element(banner).toHaveTextContent(text)
  await cloud.mend('events')
  await hear(JSON.stringify(before[1]))
  expect([files, relation].map((key) => readListSetting(key))).toEqual(before)

  await expect.element(prompt).toHaveValue('With a dog')
  await expect.poll(() => listNames(`${externalCache}/picked`)).toHaveLength(2)
  // A second tap within a second would confirm nothing.
  await sleep(1000)
  if (!fail) {
    await button(/^Custom Composition/).click()
    await button('Remove: dog.png').click()
    await button('Confirm').click()
  }
  await add(what)
  await expect.element(banner).toHaveTextContent(success)
  expect((await findStyle(what))?.compositions).toHaveLength(fail ? 2 : 1)
})

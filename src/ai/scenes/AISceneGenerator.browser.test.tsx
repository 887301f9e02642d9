import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import files from '../../../cloud/events/examples/files.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { App } from '../../app/App.tsx'
import { collectScreens } from '../../app/collectScreens.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { readListSetting } from '../../event/lists.ts'
import { getKeyboardHeight } from '../../platform/browser/keyboard.ts'
import { append, exists, externalCache, list } from '../../platform/files.ts'
import { reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { touch } from '../../test/finger.ts'
import { followWindow } from '../../ui/layout.ts'
import { AISceneGenerator } from './AISceneGenerator.tsx'

const event = { env: 'prod', eventID: files.id, accessKey: files.accessKey }

let stop = () => {}
beforeEach(async () => {
  await Promise.all(['ai', 'events'].flatMap((service) => [cloud.mend(service), cloud.forget(service)]))
  expect(await loadEventFromJSON(event)).toBe(true)
  stop = WebSocketWatcher()
})
afterEach(() => stop())

const button = (name: string) => page.getByRole('button', { name, exact: true })
const add = button('Add to Custom Scenes')
async function open() {
  await page.viewport(800, 1280)
  return render(
    <div style={{ height: '100vh' }}>
      <AISceneGenerator pageKey="pe_ai_create_scene" pageTitle="Generate AI Photo Scenes" />
      <NoticeBanner />
    </div>,
  )
}
async function make(prompt: string) {
  await page.getByRole('textbox').fill(prompt)
  await button('Generate').click()
}

const made = () => list(`${externalCache}/made`)
const scenes = () => readPreferences().photoAICustomScenes ?? []
const pictures = async () => (await cloud.calls('ai')).filter(({ method }) => method === 'POST')

test('what an operator describes becomes a scene of the event, on every booth', async () => {
  const screen = await open()
  await page.getByRole('tab', { name: 'Cartoon' }).click()
  await page.getByRole('switch', { name: 'Add Face Replacement' }).click()
  await button('Square 1:1').click()
  const prompt = 'A "filename" of balloons 🎈, and it’s {"id":1} at night'
  await make(prompt)
  await expect.element(add).toBeEnabled()
  const sent = { prompt, width: '768', height: '768', change_faces: 'false', style: 'toon' }
  expect(await pictures()).toMatchObject([{ path: '/image-fx', body: sent }])

  await add.click()
  await expect.element(page.getByText('The generated AI image has been added.')).toBeVisible()
  await expect.element(add).toBeDisabled()
  const isAdded = ({ category, prompt: words }: { category: string; prompt?: string }) =>
    category === 'cartoon' && words === prompt
  await expect.poll(() => scenes().filter(isAdded)).toHaveLength(1)
  await screen.unmount()
  await expect.poll(made).toEqual([])

  // As another booth gets it.
  expect(await loadEventFromJSON(event)).toBe(true)
  const [scene, ...others] = scenes().filter(isAdded)
  expect(others).toEqual([])
  expect(await exists(scene?.preview.replace('file:///', '') ?? '')).toBe(true)
  expect(scenes().some(({ prompt }) => prompt === 'Heroes of a comic')).toBe(true)
})

test('each kind of scene has ideas of its own, and begins without the picture of another', async () => {
  await open()
  const field = page.getByRole('textbox')
  const ideas = new Set<string>()
  async function think() {
    await expect.element(field).toHaveValue('')
    await expect.element(button('Generate')).toBeDisabled()
    for (const _ of [1, 2]) {
      await button('Random prompt').click()
      ideas.add((field.element() as HTMLTextAreaElement).value)
    }
  }
  await think()
  await button('Generate').click()
  await expect.element(add).toBeEnabled()
  await page.getByRole('tab', { name: 'World Swap' }).click()
  await expect.element(add).toBeDisabled()
  await expect.poll(made).toEqual([])
  await think()
  expect(ideas.size).toBe(4)
})

test.each([
  ['refuses', { status: 500 }],
  ['loses the picture', { status: 404, only: 'GET /pictures' }],
])('operators learn that the service %s, and may try again', async (_, failure) => {
  await cloud.fail('ai', failure)
  await open()
  await make('A castle')
  await page.getByRole('dialog', { name: 'Error' }).getByRole('button', { name: 'OK' }).click()
  await expect.element(add).toBeDisabled()
  await cloud.mend('ai')
  await button('Generate').click()
  await expect.element(add).toBeEnabled()
})

test.each<[string, () => unknown, string]>([
  ['the backend refuses', () => cloud.fail('events', { status: 500, only: 'POST' }), 'Error uploading file.'],
  [
    'is too large',
    async () => append((await made())?.[0]?.path ?? '', ' '.repeat(2_000_000)),
    'Error. File size exceeded. Select a file less than 2 MB',
  ],
  [
    'could not get its prompt',
    () => updatePreferences({ eventData: [{ key: 'pe_ai_faceswap_prompts', value: 'Once upon a time' }] }),
    'Error uploading file.',
  ],
])('a picture that %s is not added, and stays', async (_, spoil, message) => {
  await open()
  await make('A castle')
  await expect.element(add).toBeEnabled()
  await spoil()
  const before = readListSetting('pe_ai_faceswap_prompts')
  await add.click()
  await expect.element(page.getByText(message)).toBeVisible()
  await expect.element(add).toBeEnabled()
  expect(readListSetting('pe_ai_faceswap_prompts')).toEqual(before)
  expect(scenes().some(({ prompt }) => prompt === 'A castle')).toBe(false)
})

test('a picture that comes after the page was left is dropped', async () => {
  await cloud.fail('ai', { held: true })
  const screen = await open()
  await make('A castle')
  await expect.element(page.getByRole('dialog', { name: 'Generating file...' })).toBeVisible()
  await screen.unmount()
  await cloud.mend('ai')
  await expect.poll(pictures).toMatchObject([{ status: 200 }])
  expect((await cloud.calls('ai')).filter(({ path }) => path.startsWith('/pictures'))).toEqual([])
  expect((await made()) ?? []).toEqual([])
})

test('on a lying phone, the keyboard hides nothing of what an operator writes', async () => {
  await page.viewport(915, 412)
  followWindow()
  reset('Gallery')
  const Page = () => <AISceneGenerator pageKey="pe_ai_create_scene" />
  await render(<App screens={{ ...collectScreens(), Gallery: { screen: Page } }} />)
  const field = page.getByRole('textbox')
  // What still moves on a busy machine is not under the finger.
  await expect
    .poll(async () => {
      field.element().scrollIntoView({ block: 'center' })
      await touch(field)
      return getKeyboardHeight()
    })
    .toBeGreaterThan(0)
  const room = innerHeight - getKeyboardHeight()
  await expect.poll(() => field.element().getBoundingClientRect().bottom).toBeLessThanOrEqual(room)
})

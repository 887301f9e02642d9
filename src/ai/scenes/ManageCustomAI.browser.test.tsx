import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import files from '../../../cloud/events/examples/files.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { callBackend, readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { readListSetting } from '../../event/lists.ts'
import { exists } from '../../platform/files.ts'
import { ManageCustomAI } from './ManageCustomAI.tsx'

const event = { env: 'prod', eventID: files.id, accessKey: files.accessKey }
const button = (name: string) => page.getByRole('button', { name, exact: true })
const listTiles = () =>
  page
    .getByRole('button', { name: /swap|Generative|Cartoon/ })
    .elements()
    .map((tile) => tile.textContent)

beforeEach(async () => {
  expect(await loadEventFromJSON(event)).toBe(true)
})

test('operators remove scenes with their prompts and files', async () => {
  await render(<ManageCustomAI />)
  await button('Select Files to Remove').click()
  // The couple is a cartoon, too.
  await button('Faceswap').nth(0).click()
  await button('Generative').click()
  await button('Remove Selected Files (2)').click()
  await button('Confirm').click()
  await expect.element(button('Select Files to Remove')).toBeVisible()
  await expect.poll(listTiles).toEqual(['Cartoon', 'Faceswap', 'Worldswap'])

  for (const key of ['pe_ai_generative_files', 'pe_ai_generative_prompts']) expect(readListSetting(key)).toEqual([])
  const paths = ['friends', 'couple'].map((name) => `/kalvion/files/custom-ai-scenes/guests-${name}.png`)
  expect(await Promise.all(paths.map(exists))).toEqual([false, true])
  const atBackend = JSON.stringify(await readJsonEvent(event))
  expect(['on the moon', 'in a jungle'].map((prompt) => atBackend.includes(prompt))).toEqual([false, true])
})

test('a scene that another booth removes leaves this one, and an empty page says so', async () => {
  const stop = WebSocketWatcher()
  await render(<ManageCustomAI />)
  await expect.element(button('Cartoon')).toBeDisabled()
  const parts = [
    { name: 'id_event', value: String(event.eventID) },
    { name: 'pe_ai_cartoon_files', value: '[]' },
  ]
  await callBackend(readPreferences(), ['events'], { method: 'POST', parts })
  await expect.poll(listTiles).not.toContain('Cartoon')
  stop()

  updatePreferences({ photoAICustomScenes: [] })
  await expect.element(page.getByText('There are no AI scenes available.')).toBeVisible()
  await expect.element(button('Select Files to Remove')).toBeDisabled()
})

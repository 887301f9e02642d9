import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { pass } from '../../core/clock.ts'
import { cloud } from '../../test/cloud.ts'
import { StyleSelector } from '../guests/styles/StyleSelector.tsx'
import { PhotoAIGenerateBackground } from './PhotoAIGenerateBackground.tsx'

const event = { env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey }

let stop = () => {}
beforeEach(async () => {
  await Promise.all(['ai', 'events'].flatMap((service) => [cloud.mend(service), cloud.forget(service)]))
  expect(await loadEventFromJSON(event)).toBe(true)
  stop = WebSocketWatcher()
  await page.viewport(800, 1280)
})
afterEach(() => stop())

const button = (name: string) => page.getByRole('button', { name, exact: true })
const add = button('Add to Filters')
const open = () =>
  render(
    <div style={{ height: '100vh' }}>
      <PhotoAIGenerateBackground pageKey="SETTINGS_AI_GENERATE_BG" pageTitle="Generate AI Background" />
      <NoticeBanner />
    </div>,
  )
async function make(prompt: string) {
  await page.getByRole('textbox').fill(prompt)
  await button('Generate').click()
  await expect.element(add).toBeEnabled()
}

const guests = { styleChoice: null, setStyleChoice() {}, setCustomizeStyle() {}, onClose() {} }

test('guests choose a background by the words that it was made of, on every booth', async () => {
  const screen = await open()
  await button('Landscape 16:9').click()
  await make('“A filename in the sand” 🏖, with waves')
  const sent = { width: 768, height: 512, model: 'sdxl_refiner' }
  expect((await cloud.calls('ai')).filter(({ path }) => path === '/image')).toMatchObject([{ body: sent }])
  await page.getByRole('textbox').fill('What comes next')
  await add.click()
  await expect.element(page.getByText('The generated AI image has been added.')).toBeVisible()
  await expect.element(add).toBeDisabled()
  await screen.unmount()

  expect(await loadEventFromJSON(event)).toBe(true)
  await render(<StyleSelector {...guests} />)
  await page.getByRole('tab', { name: 'Background' }).click()
  const picture = () => button('A filename in the sand').element().querySelector('img')?.naturalWidth
  await expect.poll(picture).toBeGreaterThan(0)
})

test('a background that the backend refuses can be added again', async () => {
  await open()
  await make('🏖')
  await cloud.fail('events', { status: 500, only: 'POST' })
  await add.click()
  await expect.element(page.getByText('Error uploading file.')).toBeVisible()
  await cloud.mend('events')
  // Nobody taps again as soon as a test does, and the button drops such a tap.
  await pass(100)
  await add.click()
  await expect.element(page.getByText('The generated AI image has been added.')).toBeVisible()
})

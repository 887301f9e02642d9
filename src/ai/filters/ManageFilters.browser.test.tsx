import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { externalCache, externalFiles, list, put } from '../../platform/files.ts'
import { describeUpload } from '../uploads.tsx'
import { getCustomFilters } from '../workflows.ts'
import { ManageFilters } from './ManageFilters.tsx'

const event = { env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey }
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const sheet = page.getByRole('dialog', { name: 'Composition' })

beforeEach(async () => {
  expect(await loadEventFromJSON(event)).toBe(true)
})

const open = () => render(<ManageFilters pageKey="pe_ai_manage_filters" pageTitle="Manage Filters" />)

test('operators see what they have made, and remove it with all that belongs to it', async () => {
  await open()
  const composition = button(/Composition$/)
  await expect.element(composition).toHaveTextContent('3 images')
  await composition.click()
  await expect.element(sheet.getByText('All together at the wedding')).toBeVisible()
  await sheet.getByRole('button', { name: 'Previous' }).click()
  await expect.element(sheet.getByText('Image (3/3)')).toBeVisible()
  await sheet.getByRole('button', { name: 'Next' }).click()
  await expect.element(sheet.getByText('Image (1/3)')).toBeVisible()
  await sheet.getByRole('button', { name: 'Close' }).last().click()
  await expect.element(button('Clothes').first()).toBeDisabled()

  await button('Select Files to Remove').click()
  await composition.click()
  await button('Custom').click()
  await button('Clothes').first().click()
  await button('Background').first().click()
  await button('Remove Selected Files (4)').click()
  await button('Confirm').click()
  await expect.element(button('Select Files to Remove')).toBeVisible()

  const files = (await getCustomFilters()).map(({ name }) => name.replace(/_\d+_/, ' '))
  expect(files).toEqual(['background Beach at sunset.png', 'clothes Flower jumper.png'])
  const atBackend = JSON.stringify(await readJsonEvent(event))
  const words = ['composition-', 'Old photo', 'Blue suit', 'Arch of roses', 'Flower jumper', 'Beach at sunset']
  expect(words.filter((word) => atBackend.includes(word))).toEqual(words.slice(4))
})

test('what was uploaded here leaves nothing behind', async () => {
  const stop = WebSocketWatcher()
  const uri = `${externalCache}/picked/hat`
  await put(uri, await (await fetch('/assets/art/wedding/plain.png')).blob())
  await describeUpload('clothes').save([{ uri, name: 'my hat.png' }])
  stop()
  const listHats = async () => {
    const folders = await Promise.all(['custom-ai-pro', 'resources'].map((name) => list(`${externalFiles}/${name}`)))
    return folders.flatMap((files = []) => files.filter(({ name }) => name.includes('hat')))
  }
  expect(await listHats()).not.toEqual([])
  await open()
  await button('Select Files to Remove').click()
  await button('Clothes').last().click()
  await button('Remove Selected Files (1)').click()
  await button('Confirm').click()
  await expect.element(button('Select Files to Remove')).toBeVisible()
  expect(await listHats()).toEqual([])
})

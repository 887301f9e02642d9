// From the catalogue to the event, on the booth and at its backend, and back.
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass } from '../../core/clock.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { readListSetting } from '../../event/lists.ts'
import { getRoute, push } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'

const event = { env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey }
const key = 'pe_ai_default_scenes_ids'
/** Astronaut, pirate captain, and one that the service no longer has. */
const stored = ['101', 102, 999]

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const isChosen = (name: string) => button(name).element().ariaPressed === 'true'
const getScenes = () => readPreferences().photoAISelectedScenes?.map(({ id }) => id)

const openCatalogue = () => push('SettingsPage', { activePage: 'pe_ai_default_scenes' })

/** Two taps in one second do one thing. */
async function press(name: string) {
  await button(name).click()
  await pass(1000)
}

async function readBackend() {
  const answer = await readJsonEvent(event)
  return typeof answer === 'object' ? readListSetting(key, { eventData: answer.event.data ?? null }) : answer
}

const expectStored = (ids: unknown[]) =>
  expect.poll(async () => [readListSetting(key), await readBackend()]).toEqual([ids, ids])

beforeEach(async () => {
  await cloud.mend('ai')
  await cloud.changeSettings(event.eventID, { [key]: JSON.stringify(stored) })
  await render(<StackView screens={collectScreens()} />)
})

test('operators choose scenes, and take them back', async () => {
  expect(await loadEventFromJSON(event)).toBe(true)
  openCatalogue()
  await expect.element(button('Save Selected Scenes (2)')).toBeVisible()
  expect(['Astronaut', 'Pirate captain', 'Superhero'].map(isChosen)).toEqual([true, true, false])
  await button('Superhero').click()
  await button('Astronaut').click()
  await button('Forest elf').click()
  await press('Save Selected Scenes (3)')
  await expectStored([102, 107, 103])
  await expect.poll(getScenes).toEqual([102, 103, 107])

  // What wasn't saved is gone after a look at the others.
  await button('Astronaut').click()
  await press('Manage AI Photo Selections')
  await button('Select Files to Remove').click()
  // Their pictures alone tell them apart.
  await page.getByRole('button', { name: /^$/ }).last().click()
  await press('Remove Selected Files (1)')
  await expectStored([102, 103])
  await press('Back')
  await expect.element(button('Save Selected Scenes (2)')).toBeVisible()

  await button('Select all').click()
  await button('Deselect all').click()
  await press('Close')
  await expectStored([])
  expect(getScenes()).toEqual([])
})

test('a look at the catalogue changes nothing, whether the AI service answers or not', async () => {
  await cloud.fail('ai', { status: 500 })
  expect(await loadEventFromJSON(event)).toBe(true)
  openCatalogue()
  await expect.element(page.getByText('Make sure you have an active internet connection')).toBeVisible()
  // There is nothing to choose, and a tap would stand for a choice once the service answers.
  expect(button('Select all').query()).toBeNull()
  await press('Manage AI Photo Selections')
  await expect.element(page.getByText('Make sure you have an active internet connection').last()).toBeVisible()
  await press('Back')
  await press('Close')
  expect(getRoute()).toBe('Main')

  await cloud.mend('ai')
  openCatalogue()
  await expect.element(button('Save Selected Scenes (2)')).toBeVisible()
  await press('Close')
  await expectStored(stored)
})

import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass } from '../../core/clock.ts'
import { defaultPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { MMKV_UPDATES_READ } from '../../core/storageKeys.ts'
import { storageGet, storageSet } from '../../core/store.ts'
import { getRoute, pressBackKey, push, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { followWindow } from '../../ui/layout.ts'

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (name: string) => page.getByRole('heading', { name, exact: true })
const marks = () => JSON.parse(storageGet(MMKV_UPDATES_READ) ?? 'null')

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  await cloud.mend('events')
  setPreferences({ ...defaultPreferences, eventID: 7 })
  storageSet(MMKV_UPDATES_READ, 'broken')
  reset('CloseEvent')
  push('Updates')
})

const open = () => render(<StackView screens={{ ...collectScreens(), ...emptyScreens('CloseEvent') }} />)

test('an operator reads one of the news, and marks the others as read', async () => {
  await open()
  await button(/^Before the season starts/).click()
  await expect.element(heading('Three things to check')).toBeVisible()
  expect(marks()).toEqual([4])
  await button('Back').click()

  await button('Seen').click()
  await expect.element(button('Mark as Read')).toBeDisabled()
  await button('Select all').click()
  await button('Deselect all').click()
  await button(/^What a message may not do/).click()
  await button(/^Before the season starts/).click()
  await button(/^Share your photos/).click()
  await button('Mark as Read (3)').click()
  expect(marks()).toEqual([4, 5, 1])
  await expect.element(heading('Updates')).toBeVisible()

  await button('Seen').click()
  pressBackKey()
  await expect.element(heading('Updates')).toBeVisible()
  expect(getRoute()).toBe('Updates')
})

test('news follow the language, and stay when none can be had', async () => {
  await cloud.fail('events', { status: 503 })
  await open()
  await expect.element(page.getByText('No New Updates')).toBeVisible()
  await cloud.mend('events')
  updatePreferences({ language: 'es-ES' })
  await expect.element(button(/^Comparte tus fotos/)).toBeVisible()
  updatePreferences({ language: 'fr' })
  await pass(500)
  await expect.element(button(/^Comparte tus fotos/)).toBeVisible()
})

/*
 * Plays an operator's way through the clip planner, from the usual single clip to adding, changing
 * and removing one, and compares the page with the stored plan along the way.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass } from '../../../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../../../core/preferences.ts'
import { VideoClips } from './VideoClips.tsx'

beforeEach(() => updatePreferences({ eventID: 7, videoMaximumDuration: 8 }))

const button = (name: string | RegExp) => page.getByRole('button', { name })
/**
 * An empty setting is read as an empty list, which JSON.parse alone would reject.
 */
const stored = () => JSON.parse(readPreferences().videoExtraClips || '[]')

test('clips are planned, and removed after a question', async () => {
  await render(<VideoClips />)
  await expect.element(button('Clip 1')).toBeVisible()
  // Clip 1 is on the page although nothing is stored, and it cannot be deleted.
  expect([button('Delete').elements().length, stored().length]).toEqual([0, 0])
  // Two quick clicks must add one clip only. Two are stored afterwards because the first addition
  // also writes down the default clip.
  await button(/^Add/).dblClick()
  await expect.element(button('Clip 2')).toBeVisible()
  expect(stored()).toHaveLength(2)

  await button('Clip 2').click()
  await expect.element(button(/^Recording time.*3.0 s/)).toBeVisible()
  await page.getByRole('switch').click()
  await button(/^Clip Speed.*Normal speed \(1x\)/).click()
  await page.getByText('Fast motion (4x)').click()
  await button('Confirm').click()
  await expect.element(button(/^Clip Speed.*Fast motion \(4x\)/)).toBeVisible()
  // The default clip took its 8 seconds from the preference, the added one min(3, 8) = 3.
  expect(stored()).toMatchObject([{ recordTime: 8 }, { recordTime: 3, reverse: true, speed: 0.25 }])

  // Adding and deleting share a tap guard of 1000 ms, so the time must pass before the next
  // guarded click counts.
  await pass(1000)
  await button('Delete').click()
  await button('Cancel').click()
  expect(stored()).toHaveLength(2)
  await pass(1000)
  await button('Delete').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect.element(button('Clip 2')).not.toBeInTheDocument()
  expect(stored()).toHaveLength(1)
})

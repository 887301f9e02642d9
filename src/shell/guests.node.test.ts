import { expect, test } from 'vitest'
import { getGuestFolder } from '../core/guest.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../core/preferences.ts'
import type { ExperienceItem } from '../core/records.ts'
import { exists, write } from '../platform/files.ts'
import './guests.ts'
import { goBack, push, reset } from './navigation.ts'

const qrToStartData = { email: 'emma@example.com' }

test('what belongs to a guest ends when the last of their screens has left', async () => {
  setPreferences({ ...defaultPreferences, passcode: 12345 })
  reset('Main')
  // An experience is chosen before its session starts.
  push('ExperienceDetail', { item: {} as ExperienceItem })
  setPreferences({ ...readPreferences(), photoAISelectedID: 7, qrToStartData })
  push('Session', { sessionType: 'photo' })
  const folder = getGuestFolder()
  await write(`${folder}/1.jpg`, 'a photo')
  push('Process', { run: 0 })
  push('SharingPage', {})

  // Who takes the photos again is the same guest, and the thanks still show what was chosen.
  goBack()
  goBack()
  push('Thanks', { sessionType: 'photo' })
  expect(getGuestFolder()).toBe(folder)
  expect(readPreferences()).toMatchObject({ photoAISelectedID: 7, qrToStartData })

  reset('Main')
  expect(readPreferences()).toMatchObject({ photoAISelectedID: null, qrToStartData: null, passcode: 12345 })
  await expect.poll(() => exists(folder)).toBe(false)

  // What comes late doesn't reach the next guest, and goes with them.
  push('Session', { sessionType: 'photo' })
  expect(getGuestFolder()).not.toBe(folder)
  await write(`${folder}/late.jpg`, 'a photo')
  reset('Main')
  await expect.poll(() => exists(folder)).toBe(false)
})

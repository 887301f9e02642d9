/*
 * Drives the real slider in a browser and checks that a change reaches the listener and the store
 * alike, then checks the icons without rendering anything.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { moveFingers } from '../../test/finger.ts'
import { VolumeButton } from './VolumeButton.tsx'
import { readVolume, volumeIcon } from './volume.ts'

test('a finger makes the experiences quieter, and that stays', async () => {
  const heard: number[] = []
  const show = () => render(<VolumeButton onChange={(volume) => heard.push(volume)} />)
  const { unmount } = await show()
  expect(readVolume()).toBe(1)
  await page.getByRole('button', { name: 'Volume' }).click()
  const lift = await moveFingers(page.getByRole('slider'), [[0, -75]], [[0, 0]], [[0, 30]])
  await lift()
  await expect.poll(readVolume).toBe(0.3)
  expect(heard.at(-1)).toBe(0.3)

  // A fresh component has no state of the old one, so the 0.3 it shows must come from outside it.
  // The slider starts closed again, hence the second click.
  await unmount()
  await show()
  await page.getByRole('button', { name: 'Volume' }).click()
  await expect.element(page.getByRole('slider')).toHaveValue('0.3')
})

test.each([
  [0.7, 'sound_on'],
  [0.5, 'sound_medium'],
  [0.3, 'sound_low'],
  [0, 'sound_off'],
] as const)('a volume of %d has its icon', (volume, icon) => {
  expect(volumeIcon(volume)).toBe(icon)
})

import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { App } from '../../app/App.tsx'
import { collectScreens } from '../../app/collectScreens.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { externalFiles, read, remove, write } from '../../platform/files.ts'
import { getRoute } from '../../shell/navigation.ts'
import { pickFiles } from './pickFiles.ts'

const stick = `${externalFiles}/drives/KINGSTON`
const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  // Fingers are slower than these.
  setSpeed(10)
  await render(<App screens={collectScreens()} />)
})

test('several files are chosen from a stick that is plugged in meanwhile', async () => {
  const picked = pickFiles({ types: ['image/*'], several: true })
  await expect.element(page.getByText('Plug in a USB stick')).toBeVisible()
  await write(`${stick}/logos/gold.png`, 'gold')
  await write(`${stick}/beach.jpg`, 'beach')
  await write(`${stick}/song.mp3`, 'song')
  await button('beach.jpg').click()
  await button('KINGSTON').click()
  await button('logos').click()
  await button('gold.png').click()
  await button('Select (2)').click()
  const files = await picked
  expect(files).toMatchObject([
    { name: 'beach.jpg', type: 'image/jpeg', size: 5 },
    { name: 'gold.png', type: 'image/png', size: 4 },
  ])
  await remove(stick)
  expect(await Promise.all(files.map(({ uri }) => read(uri)))).toEqual(['beach', 'gold'])
  await expect.poll(getRoute).toBe('Main')
})

test('a stick that is pulled out takes its folder along, and nobody there closes the screen', async () => {
  await write(`${stick}/logos/gold.png`, 'gold')
  const picked = pickFiles()
  await button('KINGSTON').click()
  await button('logos').click()
  await expect.element(button('gold.png')).toBeVisible()
  await remove(stick)
  await expect.element(page.getByText('Plug in a USB stick')).toBeVisible()
  setSpeed(0)
  await pass(600_000)
  expect(await picked).toEqual([])
  expect(getRoute()).toBe('Main')
})

import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { App } from '../../app/App.tsx'
import { collectScreens } from '../../app/collectScreens.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { keep } from '../../platform/filePicker.ts'
import { copyAsset, externalFiles, move, read, remove, write } from '../../platform/files.ts'
import { getRoute } from '../../shell/navigation.ts'
import { pickFiles } from './pickFiles.ts'

vi.mock('../../platform/filePicker.ts', { spy: true })

const stick = `${externalFiles}/drives/KINGSTON`
/** A stick before it is plugged in. */
const prepared = `${externalFiles}/KINGSTON`
const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  // Fingers are slower than these.
  setSpeed(10)
  await render(<App screens={collectScreens()} />)
})

test('several files are chosen from a stick that is plugged in meanwhile', async () => {
  const picked = pickFiles({ types: ['image/*'], several: true })
  await expect.element(page.getByText('Plug in a USB stick')).toBeVisible()
  await write(`${prepared}/logos/gold.png`, 'gold')
  await write(`${prepared}/beach.jpg`, 'beach')
  await write(`${prepared}/song.mp3`, 'song')
  await move(prepared, stick)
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

test('guests before a lock see sticks only, and small copies of what is there', async () => {
  await copyAsset('art/guests/couple.png', `${externalFiles}/home/Pictures/operator.png`)
  await copyAsset('art/guests/couple.png', `${stick}/couple.png`)
  await copyAsset('videos/default_attractscreen_tall.mp4', `${stick}/dance.mp4`)
  const all = pickFiles({ types: ['image/*'] })
  await expect.element(button('operator.png')).toBeVisible()
  await button('Close').click()
  expect(await all).toEqual([])
  // It is in view until it has left.
  await expect.element(button('operator.png')).not.toBeInTheDocument()

  pickFiles({ types: ['image/*', 'video/*'], sticksOnly: true })
  for (const name of ['couple.png', 'dance.mp4']) {
    const preview = () => button(name).element().querySelector('img')
    await expect.poll(() => Math.max(preview()?.naturalWidth ?? 0, preview()?.naturalHeight ?? 0)).toBe(400)
  }
  expect(page.getByText('operator.png').elements()).toEqual([])
  expect(page.getByText('Pictures').elements()).toEqual([])
})

test('a long copy tells how far it is, and can be called off', async () => {
  await write(`${stick}/wedding.mp4`, 'film')
  const picked = pickFiles()
  vi.mocked(keep).mockImplementationOnce(async (_, signal, onProgress) => {
    onProgress(45, 100)
    await new Promise((resolve) => signal.addEventListener('abort', resolve))
    return undefined
  })
  await button('wedding.mp4').click()
  const sheet = page.getByRole('dialog', { name: 'Copying... 45 %' })
  await sheet.getByRole('button', { name: 'Close' }).click()
  await expect.poll(() => sheet.elements()).toEqual([])
  await button('wedding.mp4').click()
  expect(await picked).toMatchObject([{ name: 'wedding.mp4', type: 'video/mp4', size: 4 }])
})

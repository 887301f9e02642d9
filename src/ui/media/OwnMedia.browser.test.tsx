/*
 * Checks that uploaded media tell their end exactly once, whatever became of the files, and which
 * of several files is shown. Clock and random numbers are set by hand and shared by the tests, so
 * a test that changes them affects those after it.
 */
import { StrictMode } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { setRandom } from '../../core/values/random.ts'
import { assetPath } from '../../platform/files.ts'
import { OwnMedia } from './OwnMedia.tsx'

const picture = assetPath('scenes/home-wide.svg')
const animation = assetPath('lotties/ThankYouWideAnimation.json')
const film = assetPath('art/party/closing.mp4')

test.each([
  ['no file', null],
  ['files still on their way', '[{"id":4,"filename":"a.mp4"}]'],
  ['a missing animation', 'missing.json'],
  ['a missing video', 'missing.mp4'],
  ['a missing picture', 'missing.png'],
  ['a picture', picture],
  ['an animation', animation],
  ['a video', film],
])('%s tells its end once', async (_, files) => {
  // At this speed the 4000 ms that a picture stands take about 40.
  setSpeed(100)
  const onEnd = vi.fn()
  await render(<OwnMedia files={files} once onEnd={onEnd} />)
  await expect.poll(() => onEnd.mock.calls.length).toBe(1)
  setSpeed(0)
  // Goes well past the 120,000 ms that a film may last, so a timer left running would call a
  // second time.
  await pass(200_000)
  expect(onEnd).toHaveBeenCalledTimes(1)
})

test('of several files each time one is drawn, and without any another one shows', async () => {
  const shown = async (files: string[]) => {
    const { container, unmount } = await render(<OwnMedia files={files} instead={picture} />)
    const getSource = () => container.querySelector('img')?.src
    await expect.poll(getSource).toBeTruthy()
    const source = getSource()
    await unmount()
    return source?.split('/').at(-1)
  }
  const files = ['home-tall', 'home-phone'].map((name) => assetPath(`scenes/${name}.svg`))
  // Of two files 0 draws the first and 0.9 the second.
  setRandom(() => 0)
  expect(await shown(files)).toBe('home-tall.svg')
  setRandom(() => 0.9)
  expect(await shown(files)).toBe('home-phone.svg')
  expect(await shown([])).toBe('home-wide.svg')
  setRandom()
})

test('a film also plays where React runs each effect twice', async () => {
  // Strict mode cleans up effects and runs them again while the video stays in the page. A cleanup
  // that let go of it regardless would leave it at 0.
  const { container } = await render(<OwnMedia files={film} />, { wrapper: StrictMode })
  await expect.poll(() => container.querySelector('video')?.currentTime).toBeGreaterThan(0)
})

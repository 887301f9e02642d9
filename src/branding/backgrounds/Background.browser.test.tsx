import { expect, onTestFinished, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { assetPath, copy, externalFiles } from '../../platform/files.ts'
import { Background } from './Background.tsx'
import { findBackground } from './chooseBackground.ts'

vi.mock('./chooseBackground.ts', { spy: true })

const [one, other] = ['one', 'other'].map((name) => `${externalFiles}/looks/${name}.mp4`) as [string, string]
const videos = () => [...document.querySelectorAll('video')]
const shown = () => videos().map(({ src }) => /\w+(?=\.mp4)/.exec(src)?.[0])

/** One film shows, and the other has just loaded when `appear` is called. */
async function change() {
  setPreferences(defaultPreferences)
  for (const film of [one, other]) await copy(assetPath('art/party/closing.mp4'), film)
  // The background hears of it after this listener, and a video says that it is ready before both do.
  const loaded = new Promise((resolve) =>
    document.addEventListener('loadeddata', () => setTimeout(resolve), { capture: true, once: true }),
  )
  const { rerender } = await render(<Background usedBg={one} />)
  await loaded

  const hold = (event: Event) => event.stopPropagation()
  const appear = () => {
    document.removeEventListener('loadeddata', hold, true)
    videos()[1]?.dispatchEvent(new Event('loadeddata'))
  }
  document.addEventListener('loadeddata', hold, true)
  onTestFinished(appear)
  await rerender(<Background usedBg={other} />)
  await expect.poll(() => videos()[1]?.readyState).toBeGreaterThan(1)
  expect(shown()).toEqual(['one', 'other'])
  return { rerender, appear }
}

test('a film that is removed while the next one loads says nothing about that one', async () => {
  const { appear } = await change()
  videos()[0]?.dispatchEvent(new Event('error'))
  await new Promise((resolve) => setTimeout(resolve, 300))
  appear()
  await expect.poll(shown).toEqual(['other'])
})

test('who changes back just as the next film appears sees the first again', async () => {
  const { rerender, appear } = await change()
  let answer = (_: string) => {}
  vi.mocked(findBackground).mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        answer = resolve
      }),
  )
  await rerender(<Background usedBg={one} />)
  answer(one)
  appear()
  await expect.poll(shown).toEqual(['one'])
})

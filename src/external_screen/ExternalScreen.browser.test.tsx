import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { updatePreferences } from '../core/preferences.ts'
import { connectTelevision } from '../test/television.ts'
import { ExternalScreen } from './ExternalScreen.tsx'

const readScreen = ({ body }: Document) =>
  [...body.querySelectorAll('div > div')].find((view) => view.checkVisibility())?.textContent ?? ''

test('the newest view covers the others, and those before it are back once it has gone', async () => {
  const { television } = await connectTelevision()
  updatePreferences({ tvFunctionsShowSession: true })
  await render(<ExternalScreen mosaicOnly />)
  const first = await render(<ExternalScreen>First</ExternalScreen>)
  const second = await render(<ExternalScreen>Second</ExternalScreen>)
  const shown = () => readScreen(television)
  await expect.poll(shown).toBe('Second')
  await second.unmount()
  await expect.poll(shown).toBe('First')
  await first.unmount()
  await expect.poll(shown).toBe('')
})

test.each(['tvFunctionsSlideshow', 'tvFunctionsMosaic'])('%s covers a session only when it is over', async (mode) => {
  const { television } = await connectTelevision()
  updatePreferences({ exScreenPhotoSessionInProgress: true, [mode]: true })
  await render(<ExternalScreen>Session</ExternalScreen>)
  const layers = () => television.querySelectorAll('[data-layout]').length
  await new Promise((resolve) => setTimeout(resolve, 500))
  const during = layers()
  updatePreferences({ exScreenPhotoSessionInProgress: false })
  await expect.poll(layers).toBeGreaterThan(during)
})

test('a session goes on behind a television that is pulled out, and shows on the next one', async () => {
  const { television, unplug } = await connectTelevision()
  let drawn = 0
  const Session = () => `Drawn ${++drawn}`
  const screen = await render(
    <ExternalScreen>
      <Session />
    </ExternalScreen>,
  )
  await expect.poll(() => readScreen(television)).toBe('Drawn 1')
  unplug()
  await expect.poll(() => readScreen(television)).toBe('')
  await screen.rerender(
    <ExternalScreen>
      <Session />
    </ExternalScreen>,
  )
  expect(drawn).toBeGreaterThan(1)
})

import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { ScreenContext } from '../../shell/navigation.ts'
import { touch } from '../../test/finger.ts'
import { Covered } from '../../ui/Covered.tsx'
import { InactivityHandler } from './InactivityHandler.tsx'

const pressed = vi.fn()
const button = page.getByRole('button', { name: 'Photo', includeHidden: true })
const film = () => document.querySelector('video')

beforeEach(() => {
  pressed.mockClear()
  setSpeed(0)
})
afterEach(() => setSpeed(1))

const screen = (focused = true, covered = false) => (
  <ScreenContext value={{ focused, visible: true }}>
    <Covered when={covered}>
      <InactivityHandler>
        <button type="button" style={{ position: 'fixed', inset: 0 }} onClick={pressed}>
          Photo
        </button>
      </InactivityHandler>
    </Covered>
  </ScreenContext>
)

function open(settings: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, eventToken: 'token', appBrandingEnableAttractScreen: true, ...settings })
  return render(screen())
}

test.each([
  ['touch', () => touch(page.elementLocator(document.body))],
  ['click', () => userEvent.click(document.body)],
  ['key press', () => userEvent.keyboard('{Enter}')],
])('guests are called when nobody touches the booth, and the first %s only wakes it', async (_, wake) => {
  await open()
  ;(button.element() as HTMLElement).focus()
  await pass(30_000)
  await touch(button)
  expect(pressed).toHaveBeenCalledTimes(1)
  await pass(30_000)
  expect(film()).toBeNull()
  await pass(1000)
  await expect.poll(() => film()?.currentTime).toBeGreaterThan(0)
  expect(film()).toMatchObject({ muted: false, loop: true })

  await wake()
  await expect.poll(film).toBeNull()
  expect(pressed).toHaveBeenCalledTimes(1)
  await touch(button)
  expect(pressed).toHaveBeenCalledTimes(2)
})

test('it neither calls nor waits below another screen or a lock', async () => {
  const { rerender } = await open()
  for (const below of [screen(false), screen(true, true)]) {
    await rerender(below)
    await pass(100_000)
    await rerender(screen())
    await pass(30_000)
    expect(film()).toBeNull()
  }
  await pass(1000)
  await expect.poll(film).not.toBeNull()
  await rerender(screen(true, true))
  expect(film()).toBeNull()
  await rerender(screen())
  await expect.poll(film).not.toBeNull()
})

const broken = `${externalFiles}/resources/broken`
test.each<[string, Partial<Preferences>]>([
  ['a theme that was never fetched', { appBrandingAppThemesLanding: 'birthday' }],
  ['a mirror theme that was never fetched', { mirrorBoothEnabled: true, mirrorboothEnableAttractScreen: true }],
  ['a deleted upload', { appBrandingAttractScreenImage: '/kalvion/files/resources/gone.mp4' }],
  ...['mp4', 'png', 'json'].map((kind): [string, Partial<Preferences>] => [
    `a broken ${kind}`,
    { appBrandingAttractScreenImage: `${broken}.${kind}` },
  ]),
])('the built-in film plays in place of %s', async (_, settings) => {
  for (const kind of ['mp4', 'png', 'json']) await write(`${broken}.${kind}`, 'broken')
  await open(settings)
  await pass(31_000)
  const playing = () => pass(0).then(() => film()?.src.includes('default_attractscreen') && film()?.currentTime)
  await expect.poll(playing).toBeGreaterThan(0)
  await expect.poll(() => film()?.closest('[data-ready]')).toHaveAttribute('data-ready', 'true')
})

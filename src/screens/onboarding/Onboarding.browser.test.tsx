import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { MMKV_ONBOARDING_SEEN, REMOTE_CONFIG } from '../../core/storageKeys.ts'
import { storageGet, writeJson } from '../../core/store.ts'
import { getEntries, getRoute, pressBackKey, push, rebuild, reset } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { cloud } from '../../test/cloud.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const row = (name: string) => page.getByRole('switch', { name, exact: true })
const isSeen = () => storageGet(MMKV_ONBOARDING_SEEN)

async function open(design: string, params: Routes['Onboarding'] = {}) {
  setPreferences({ ...defaultPreferences, eventID: 7 })
  writeJson(REMOTE_CONFIG, { values: { onboarding: design }, at: Date.now() })
  if (params.fromSettings) push('Onboarding', params)
  else reset('Onboarding', params)
  rebuild()
  await render(<StackView screens={collectScreens()} />)
}

/** What the browser says about each permission. */
let states: Partial<Record<PermissionName, PermissionState>>

beforeEach(async () => {
  await cloud.forget('analytics')
  states = {}
  vi.spyOn(navigator.permissions, 'query').mockImplementation(
    async ({ name }) => ({ state: states[name] ?? 'granted' }) as PermissionStatus,
  )
  vi.spyOn(Notification, 'requestPermission').mockImplementation(async () =>
    states.notifications === 'denied' ? 'denied' : 'granted',
  )
})

/** The browser asks for the camera, and nobody answers. */
async function openUnanswered(design: string) {
  states.camera = 'prompt'
  const ask = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockReturnValue(new Promise(() => {}))
  setSpeed(0)
  await open(design)
  await expect.poll(() => ask.mock.calls.length).toBe(1)
}

test.each(['old', '', 'constructor'])(
  '"%s" has no tour: home follows, whatever becomes of the questions',
  async (design) => {
    states.camera = 'prompt'
    const ask = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockReturnValue(new Promise(() => {}))
    setSpeed(0)
    await open(design)
    await expect.poll(() => ask.mock.calls.length).toBe(1)
    await pass(4900)
    expect([getRoute(), isSeen()]).toEqual(['Onboarding', undefined])
    await pass(100)
    expect([getRoute(), isSeen()]).toEqual(['Main', 'true'])
    expect(getEntries().filter(({ phase }) => phase !== 'leaving')).toHaveLength(1)
  },
)

test('who leaves before the time is over is not led home again', async () => {
  await openUnanswered('old')
  await pass(3000)
  reset('Search')
  await pass(5000)
  expect([getRoute(), isSeen()]).toEqual(['Search', undefined])
})

test.each([
  ['variant1', ['New to Kalvion?', 'Show me around', '6 modes powering your experiences', 'Next']],
  ['variant1', ['New to Kalvion?', 'I’ll explore on my own']],
  ['variant2', ['Your Event, your way', 'Next', 'Track the event in taps', 'Start Now']],
  ['variant2', ['Your Event, your way', 'Skip']],
])('the tour of %s leads by %s to the permissions and home', async (design, road) => {
  // On a busy machine the second tap would come too late to be one of a double tap.
  setSpeed(0)
  await open(design)
  for (const [index, name] of road.entries()) {
    if (index % 2) {
      await button(name).click()
      await expect.element(button(name)).not.toBeInTheDocument()
      // The second tap of a double tap meets the next step's button.
      document.querySelector<HTMLElement>('footer button')?.click()
      await pass(500)
    } else await expect.element(page.getByRole('heading', { name })).toBeInViewport()
  }
  await expect.element(row('Access to Camera')).toBeChecked()
  expect(isSeen()).toBe(undefined)
  await button('All good!').click()
  await expect.poll(getRoute).toBe('Main')
  expect(isSeen()).toBe('true')
  const reported = async () =>
    (await cloud.calls('analytics')).filter(({ path }) => path === '/events').map(({ body }) => body)
  await expect
    .poll(reported)
    .toEqual(
      expect.arrayContaining(
        ['onboarding', 'onboarding_skipped'].map((name) =>
          expect.objectContaining({ name, parameters: expect.objectContaining({ onboarding: design }) }),
        ),
      ),
    )
})

test('the slides go round until a finger takes them over, and from the first of them on again', async () => {
  setSpeed(0)
  await open('variant1')
  const fling = async (distance: number) => {
    const picture = document.querySelector('section:not([inert]) img')
    for (const [type, clientX] of [
      ['pointerdown', 300],
      ['pointerup', 300 + distance],
    ] as const)
      picture?.dispatchEvent(new PointerEvent(type, { clientX, clientY: 300, isPrimary: true, bubbles: true }))
    await pass(0)
  }
  const slide = () => [...document.querySelectorAll('section')].findIndex((section) => !section.inert) + 1

  await expect.poll(slide).toBe(1)
  await fling(-200)
  expect(slide()).toBe(1)
  await button('Show me around').click()
  await expect.poll(slide).toBe(2)
  for (const next of [3, 4, 2]) {
    await pass(3000)
    await expect.poll(slide).toBe(next)
  }

  await fling(-200)
  await expect.poll(slide).toBe(3)
  await pass(10_000)
  await fling(-200)
  await fling(-200)
  await expect.poll(slide).toBe(4)
  await fling(200)
  await fling(200)
  await expect.poll(slide).toBe(2)
  await pass(3000)
  await expect.poll(slide).toBe(3)
})

test('from the settings: what the browser refuses for good is explained, and can be mended', async () => {
  states = { microphone: 'denied', notifications: 'denied' }
  await open('variant1', { fromSettings: true })
  const help = page.getByText('Your browser decides about this.')
  for (const name of ['Open Settings', 'Request All', 'Access to Microphone', 'Receive Notifications']) {
    await (name.includes(' to ') || name.startsWith('Receive') ? row(name) : button(name)).click()
    await expect.element(help).toBeVisible()
    await button('Understood').click()
    await expect.element(help).not.toBeInTheDocument()
    await pass(500)
  }
  await expect.element(row('Access to Microphone')).not.toBeChecked()
  expect(getRoute()).toBe('Onboarding')

  await button('Open Settings').click()
  states = {}
  await button('Understood').click()
  await expect.element(row('Access to Microphone')).toBeChecked()
  await expect.element(button('Request All')).not.toBeInTheDocument()
  await expect.element(help).not.toBeInTheDocument()
  await pass(500)
  await button('Close').click()
  await expect.poll(getRoute).toBe('Main')
  expect(isSeen()).toBe('true')
})

test('a row asks for what it stands for, and the back key leaves without a trace', async () => {
  states.microphone = 'prompt'
  const ask = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => {
    states.microphone = 'granted'
    return new MediaStream()
  })
  await open('old', { fromSettings: true })
  await row('Access to Microphone').click()
  await expect.element(row('Access to Microphone')).toBeChecked()
  expect(ask.mock.calls).toEqual([[{ video: false, audio: true }]])
  await expect.element(button('Close')).toBeVisible()
  pressBackKey()
  expect([getRoute(), isSeen()]).toEqual(['Main', undefined])
})

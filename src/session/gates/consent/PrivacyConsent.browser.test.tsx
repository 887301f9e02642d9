/*
 * Runs the consent screen inside the real stack of screens, from the tap on the main screen to the
 * start of a session. Each test goes through open, which sets the preferences, renders the app and
 * waits for the start button. Preferences, route, clock speed and language are shared by the whole
 * module, so a test has to set what it relies on.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../../core/preferences.ts'
import { changeLanguage } from '../../../i18n/i18n.ts'
import { getRoute, goBack, push, reset } from '../../../shell/navigation.ts'
import { fling, touch } from '../../../test/finger.ts'
import { pressLostTaps } from '../../../ui/touch/lostTaps.ts'
import { startSession } from '../../start.ts'

// With spy the real startSession still runs, and its calls are recorded as well.
vi.mock('../../start.ts', { spy: true })

const button = (name: string) => page.getByRole('button', { name, exact: true })
const start = button('Start Session')
const tick = page.getByRole('checkbox')

/** A guest has tapped a session's button on the main screen. */
async function open(session: string, settings: Partial<Preferences> = {}) {
  // The spy outlives a test, so calls of an earlier one would be counted here.
  vi.mocked(startSession).mockClear()
  // asksConsent needs both of them, otherwise the tap would lead past this screen.
  const asks = { inSessionConsent: true, disclaimerAllFunctions: true }
  setPreferences({ ...defaultPreferences, eventID: 7, ...asks, ...settings })
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
  await button(session).click()
  await expect.element(start).toBeVisible()
}

test('a session starts once its guests have agreed, and only once', async () => {
  await open('Photo')
  await expect.element(page.getByText('The capture and processing of your photos')).toBeVisible()
  await expect.element(start).toBeDisabled()
  await tick.click()
  await expect.element(start).toBeEnabled()
  await tick.click()
  await expect.element(start).toBeDisabled()
  await tick.click()
  // The second tap of the pair falls within the guard's 1000 ms, so startSession gets a single
  // call.
  await start.dblClick()
  await expect.poll(getRoute).toBe('Session')
  expect(vi.mocked(startSession).mock.calls).toEqual([['photo']])
})

test('guests agree while a long text still glides', async () => {
  pressLostTaps()
  // 300 lines are far more than the screen holds, so the fling has something to move.
  await open('Photo', { gdprDescriptionText: 'Read this.\n'.repeat(300) })
  await fling(page.getByText('Read this.').nth(9), [0, -200])
  await touch(tick)
  await expect.element(tick).toBeChecked()
})

test.each([
  { what: 'the words that an event brings for all languages', value: 'I agree.' },
  {
    what: 'those of another language of the booth',
    value: 'J’accepte les conditions générales et je donne mon consentement.',
  },
  { what: 'what the operator has written', value: 'Yes to all of it', shown: 'Yes to all of it' },
])('guests agree in their language: $what', async ({ value, shown = 'Acepto los términos' }) => {
  // The default stays the same in all three rows. A value equal to it, or to a known translation,
  // is shown in Spanish; the operator's own words stay as written.
  const eventData = [{ key: 'gdpr_disclaimer_text', option: 'textarea', default: 'I agree.', value }]
  await open('Photo', { eventData, gdprDisclaimerText: value })
  changeLanguage('es')
  await expect.element(tick).toHaveTextContent(shown)
  await expect.element(page.getByText('La captura y el procesamiento de tus fotos')).toBeVisible()
  // The other tests find their buttons by English names.
  changeLanguage('en')
})

test('a session that can’t start leads back to the notice of why', async () => {
  // With gdprDefaultOn the row is ticked from the beginning, so the start button can be tapped at
  // once.
  const videoTemplateDesign = { ...defaultPreferences.videoTemplateDesign, is4k: [true] }
  await open('Video', { gdprDefaultOn: true, videoTemplateDesign })
  await start.click()
  await expect.element(page.getByText('You are currently using a 4K template')).toBeVisible()
  expect(getRoute()).toBe('Main')
  expect(startSession).not.toHaveBeenCalled()
})

test('guests who walk away leave the main screen to the next ones, but not out of a session', async () => {
  await open('Photo')
  setSpeed(0)
  await pass(50_000)
  // The touch begins the wait anew: 50 and 59 seconds add up to 109, yet the screen is still
  // there.
  window.dispatchEvent(new Event('pointerdown'))
  await pass(59_000)
  expect(getRoute()).toBe('PrivacyConsent')
  // Another screen on top takes the focus away, and the wait rests for as long as it is there.
  push('Search')
  await pass(120_000)
  expect(getRoute()).toBe('Search')
  goBack()
  // Back in focus, the wait counts its full minute from zero.
  await pass(60_000)
  expect(getRoute()).toBe('Main')
})

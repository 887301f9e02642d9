/*
 * Checks how long the television thanks the guests, that the end is told only once, and when the
 * event's logo appears. The booth's clock stands still and is moved on by `pass`, so the times can
 * be checked to the millisecond. A simulated television supplies the document in which the tests
 * look for what is drawn.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { assetPath, externalFiles, remove, write } from '../../platform/files.ts'
import { connectTelevision } from '../../test/television.ts'
import { animationFolder, builtInFile } from '../animations/slots.ts'
import { ExternalThanksView } from './ExternalThanksView.tsx'

const logo = assetPath('art/guests/couple.png')
const own = `${externalFiles}/own.json`
const layer = { ty: 4, ip: 0, op: 9, st: 0, ks: {}, shapes: [] }
/**
 * At one frame a second the last frame is also the length: `seconds(2)` plays for 2000 ms.
 */
const seconds = (op: number) => JSON.stringify({ fr: 1, ip: 0, op, w: 100, h: 100, layers: [layer] })

let television: Document
beforeEach(async () => {
  setSpeed(0)
  setPreferences({ ...defaultPreferences, eventID: 1, eventToken: 'event', exScreenPhotoSessionInProgress: true })
  television = (await connectTelevision()).television
  // Without the folder no animation comes with the booth, unless a test writes one.
  await remove(animationFolder)
})

test.each<[string, number, string, Partial<Preferences>?]>([
  ['an animation that is over', 2000, 'svg'],
  ['a long animation', 3000, 'svg', { exScreenThanksAnimation: own }],
  ['a picture', 3000, 'img', { exScreenThanksAnimation: logo }],
])('%s thanks guests for %i ms, once', async (_, time, selector, settings = {}) => {
  // Both files exist in each case, and the settings decide. The built-in one ends by itself after
  // 2000 ms, the own one of 9 seconds is cut off at 3000, and a picture is shown until then.
  await Promise.all([write(builtInFile('thanks', false), seconds(2)), write(own, seconds(9))])
  updatePreferences(settings)
  const end = vi.fn()
  await render(<ExternalThanksView animationFinished={end} />)
  await expect.poll(() => television.querySelector(selector)).toBeTruthy()
  await pass(time - 1)
  expect(end).not.toHaveBeenCalled()
  // Goes well past the limit of 3000 ms, where a second call would show.
  await pass(5000)
  expect(end).toHaveBeenCalledOnce()
})

test('without any animation guests have the time to read the booth’s own thanks', async () => {
  const end = vi.fn()
  await render(<ExternalThanksView animationFinished={end} />)
  await pass(1000)
  // Real time, in which the search for the animation can come to its answer while the booth's
  // clock stands. The clock then reaches 1000 + 1999 = 2999 ms, one short of the limit.
  await new Promise((resolve) => setTimeout(resolve, 300))
  await pass(1999)
  expect(end).not.toHaveBeenCalled()
  await pass(1)
  expect(end).toHaveBeenCalledOnce()
})

// In the second case the switch belongs to the other mode, so it doesn't count. In the third the
// null replaces the logo set for each case, as `settings` is spread last.
test.each<[boolean, Partial<Preferences>]>([
  [true, { tvFunctionsShowSession: true, showSessionTvToggleCompanyLogo: true }],
  [false, { tvFunctionsShowSession: true, showBothTvToggleCompanyLogo: true }],
  [false, { tvFunctionsShowBoth: true, showBothTvToggleCompanyLogo: true, appBrandingEventLogo: null }],
])('the event’s logo is there: %s, with %o', async (isThere, settings) => {
  updatePreferences({ appBrandingEventLogo: logo, ...settings })
  await render(<ExternalThanksView animationFinished={() => {}} />)
  await expect.poll(() => television.querySelector('[data-layout]')).toBeTruthy()
  expect(!!television.querySelector('img[src*=couple]')).toBe(isThere)
})

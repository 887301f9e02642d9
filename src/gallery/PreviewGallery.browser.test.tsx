/*
 * Opens the preview of the event's web gallery on the real stack of screens and looks into its
 * frame. One test shows the gallery and closes it, one has an event without a gallery, and one
 * tries to leave through a link inside the frame.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../app/collectScreens.ts'
import { StackView } from '../app/StackView.tsx'
import { getGalleryUrl } from '../core/internet/addresses.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../core/preferences.ts'
import { request } from '../platform/internet/http.ts'
import { getEntries, getRoute, push } from '../shell/navigation.ts'
import { emptyScreens } from '../test/emptyScreens.ts'
import { onlineEvent } from '../test/onlineEvent.ts'

// With `spy` the real functions keep working, and a single test can still replace their answers.
vi.mock('../core/internet/addresses.ts', { spy: true })
vi.mock('../platform/internet/http.ts', { spy: true })

/** Only taps reach in there: it comes from elsewhere. */
const gallery = page.frameLocator(page.getByTitle('Preview Web Gallery'))

/**
 * The screens below are replaced by empty ones, so that only the preview is drawn in full. An
 * event of `{}` leaves just the default preferences.
 */
async function open(event: Partial<Preferences> = onlineEvent) {
  setPreferences({ ...defaultPreferences, ...event })
  push('PreviewWebGallery')
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'Landingscreen') }} />)
  // It slides in.
  await expect.poll(() => getEntries().every(({ phase }) => phase === 'there')).toBe(true)
}

test('an operator sees the event’s public gallery, and comes back', async () => {
  await open()
  await gallery.getByText('The first pictures will be here soon').click({ force: true })
  await page.getByRole('button', { name: 'Close' }).click()
  expect(getRoute()).toBe('Main')
})

test('an event without a gallery says so', async () => {
  await open({})
  await expect.element(page.getByText('This event has no web gallery.')).toBeVisible()
})

test('no link in there leads the booth away', async () => {
  // A link to `_top` would replace the whole page around the frame, here the test's own.
  const address = 'data:text/html,<a target="_top" href="about:blank">Away</a>'
  vi.mocked(getGalleryUrl).mockResolvedValue(address)
  // The made-up address needs a made-up answer too, so that the preview opens without a server.
  vi.mocked(request).mockResolvedValue({ ok: true, status: 200, headers: {}, text: '', json: () => undefined })
  await open()
  await gallery.getByText('Away').click()
  // The second click can only succeed if the first has left the gallery where it was.
  await gallery.getByText('Away').click()
})

/*
 * Plays an operator's visit to the effects gallery in a real browser. The stack starts on the
 * settings page with the hint. The hint opens the gallery, whose films are in a frame, and closing
 * leads back to the hint. The second visit meets a failing page, and in the end the hint itself is
 * closed.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { setSpeed } from '../../../core/clock.ts'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import { push } from '../../../shell/navigation.ts'
import { cloud } from '../../../test/cloud.ts'
import { emptyScreens } from '../../../test/emptyScreens.ts'

const button = (name: string) => page.getByRole('button', { name })
/**
 * A locator searches only when it is used, so it can be made before there is a frame.
 */
const films = page.frameLocator(page.getByTitle('Effects gallery'))

test('operators see what each effect does, unless its page fails', async () => {
  setPreferences({ ...defaultPreferences, eventID: 7 })
  // A button that opens a page takes one tap in a second.
  setSpeed(20)
  push('SettingsPage', { activePage: 'menu_video_effects' })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'Landingscreen') }} />)
  await button('Need some inspiration?').click()
  await films.getByText('Hyper Zoom').click()
  await button('Close').click()

  // Set while the gallery is closed, so that the second opening meets it.
  await cloud.fail('pages', { status: 503 })
  await button('Need some inspiration?').click()
  await expect.element(page.getByText('Make sure you have an active internet connection')).toBeVisible()
  await button('Close').click()
  await cloud.mend('pages')

  // The gallery is gone by now, so this is the hint's own button.
  await button('Close').click()
  await expect.element(button('Need some inspiration?')).not.toBeInTheDocument()
})

/*
 * Plays an operator's two visits to the view settings, inside the real stack of screens with an
 * empty `Main` below. The first visit is closed without applying and must store nothing; the
 * second applies and must store all three values. The clock stands still unless `pass` moves it,
 * which makes the tap guard and the delayed closing visible.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { followWindow } from '../../ui/layout.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })

test('an operator tries out views of the gallery, and keeps one', async () => {
  setSpeed(0)
  // Takes the three view settings out, as in preferences stored before these existed. The type
  // demands them, hence the cast.
  const { galleryGridSize, galleryLogoSize, gallerySortOrder, ...older } = defaultPreferences
  setPreferences(older as Preferences)
  followWindow()
  reset('Main', {})
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main') }} />)

  push('AdjustGallery')
  await button('X-Large').click()
  await expect.element(button('X-Large')).toHaveAttribute('aria-pressed', 'true')
  await button('Close').click()
  expect(readPreferences()).toEqual(older)
  await pass(1000)

  push('AdjustGallery')
  // Nothing is stored for these, so the defaults are shown as chosen.
  await expect.element(button('M')).toHaveAttribute('aria-pressed', 'true')
  await expect.element(button('Default')).toHaveAttribute('aria-pressed', 'true')
  // A record of before has none of this yet.
  await expect.element(button('Apply')).toBeEnabled()
  await button('L').click()
  await button('Group by Session Type').click()
  await button('Apply').click()
  // The logo size is stored too, although only its default was shown and nobody tapped it.
  expect(readPreferences()).toEqual({
    ...older,
    galleryGridSize: 'large',
    galleryLogoSize: 'default',
    gallerySortOrder: 'group',
  })
  // What is stored now equals what is shown, so there is nothing left to apply.
  await expect.element(button('Apply')).toBeDisabled()
  // It closes by itself: a tap would leave the gallery, too.
  await button('Close').click()
  expect(getRoute()).toBe('AdjustGallery')
  // Exactly the delay between applying and going back.
  await pass(200)
  expect(getRoute()).toBe('Main')
})

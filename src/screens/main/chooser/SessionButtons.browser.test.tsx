/*
 * Renders the session buttons in a real browser and checks what depends on layout: that each can
 * be tapped at many screen sizes, that names fit in every language, that a tap reports its session
 * and that a faulty design gives way to the built-in button. `offer` sets the preferences first,
 * and they are shared by the whole file, so each test calls it before rendering.
 */
import { afterAll, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { defaultPreferences, type Preferences, setPreferences } from '../../../core/preferences.ts'
import { changeLanguage } from '../../../i18n/i18n.ts'
import { tables } from '../../../i18n/tables.ts'
import { externalFiles, write } from '../../../platform/files.ts'
import { followWindow } from '../../../ui/layout.ts'
import { MainHeader } from '../header/MainHeader.tsx'
import { SessionButtons } from './SessionButtons.tsx'
import { navArray } from './sessions.ts'

// `followWindow` starts at once and returns the function that `afterAll` runs at the end.
afterAll(followWindow())

const nothing = () => {}
/**
 * From one session up to all of them.
 */
const counts = navArray.map((_, index) => index + 1)
const places: Partial<Preferences>[] = [
  {},
  { appBrandingButtonPositioningPosition: 'circular_path' },
  { mirrorBoothEnabled: true },
  { mirrorBoothEnabled: true, mirrorboothButtonPositioningPosition: 'row' },
  { mirrorBoothEnabled: true, mirrorboothButtonPositioningPosition: 'row_bottom' },
]

/** An event with so many sessions. */
function offer(count: number, settings: Partial<Preferences>) {
  // Switches on the first `count` sessions and the rest off: with 3, the indexes 0 to 2 are
  // offered.
  const offered = Object.fromEntries(navArray.map((item, index) => [item.offered, index < count]))
  // `settings` comes last, so a test can override anything set before it.
  setPreferences({ ...defaultPreferences, eventID: 7, showAppAnimations: false, ...offered, ...settings })
}

/** A finger finds the button up to the middle of each edge. */
function isFree(button: Element) {
  // A button in a scrolling row may be out of view, where no point would hit it.
  button.scrollIntoView({ inline: 'center', block: 'nearest' })
  const { left, right, top, bottom } = button.getBoundingClientRect()
  const [x, y] = [(left + right) / 2, (top + bottom) / 2]
  // Two pixels inside each edge: a button from 100 to 180 across and 50 to 90 down is probed at
  // (102, 70), (178, 70), (140, 52) and (140, 88).
  const edges = [
    [left + 2, y],
    [right - 2, y],
    [x, top + 2],
    [x, bottom - 2],
  ] as const
  // The topmost element may be an icon inside the button, hence `contains`. Outside the viewport
  // the browser gives null, which counts as not free.
  return edges.every((point) => button.contains(document.elementFromPoint(...point)))
}

test.each([
  [412, 915],
  [915, 412],
  [800, 1280],
  [1280, 800],
  [800, 1422],
  [1422, 800],
  [1024, 600],
  [600, 1024],
])('on %i × %i points every button can be tapped, wherever the buttons stand', async (width, height) => {
  await page.viewport(width, height)
  for (const settings of places) {
    for (const count of counts) {
      offer(count, settings)
      const { container, unmount } = await render(
        <>
          <MainHeader online showPassword={nothing} />
          <SessionButtons onPress={nothing} onGames={settings.mirrorBoothEnabled ? nothing : undefined} />
        </>,
      )
      // Queried anew at each call, since elements can be replaced while the pictures are looked
      // for.
      const buttons = () => [...container.querySelectorAll('nav button, [aria-label=Settings], [aria-label=Gallery]')]
      // The header adds two, and the games button a third where the mirror booth is on: 4 sessions
      // make 6 or 7.
      expect(buttons()).toHaveLength(count + (settings.mirrorBoothEnabled ? 3 : 2))
      // They grow in first, and look for their pictures.
      const covered = () => buttons().filter((button) => !isFree(button))
      const message = `${count} with ${JSON.stringify(settings)}`
      await expect.poll(covered, { message }).toEqual([])
      // On a kiosk nobody looks for one beyond the edge.
      const row = container.querySelector('nav [class*=row]')
      // Equal widths mean that nothing is left to scroll. 1024 × 600 is held to this, 412 × 915 is
      // not.
      if (row && Math.min(width, height) >= 600) expect(row.scrollWidth, message).toBe(row.clientWidth)
      await unmount()
    }
  }
})

test.each([
  [412, 915],
  [600, 1024],
  [1024, 600],
  [800, 1280],
])('on %i × %i points the sessions’ names fit their buttons in every language', async (width, height) => {
  await page.viewport(width, height)
  // The language outlives the test, so it is set back even when an expectation fails.
  onTestFinished(() => changeLanguage('en'))
  offer(navArray.length, {})
  const { container } = await render(<SessionButtons onPress={nothing} />)
  // Content larger than its box in either direction counts as cut.
  const isCut = (piece: Element) => piece.scrollWidth > piece.clientWidth || piece.scrollHeight > piece.clientHeight
  const cut = () =>
    [...container.querySelectorAll('nav button, nav span')].filter(isCut).map((piece) => piece.textContent)
  for (const language of tables.keys()) {
    changeLanguage(language)
    // Polled, because the new texts appear only after the next render.
    await expect.poll(cut, { message: language }).toEqual([])
  }
})

test.each(places)('with %j a tap reports its session', async (settings) => {
  offer(3, settings)
  const onPress = vi.fn()
  await render(<SessionButtons onPress={onPress} />)
  await page.getByRole('button', { name: 'Slomo' }).click()
  // The nested array demands exactly one call with exactly one argument.
  expect(onPress.mock.calls).toEqual([[expect.objectContaining({ key: 'slomo' })]])
})

test.each(['broken.png', 'broken.json'])('with the design %s the built-in button stands there', async (name) => {
  const buttonDesignPhoto = `${externalFiles}/resources/${name}`
  // The file exists but holds no picture or animation, so it is found and then fails to load.
  await write(buttonDesignPhoto, 'no design')
  offer(2, { buttonDesignPhoto })
  await render(<SessionButtons onPress={nothing} />)
  // The visible text proves the fallback, as the picture button carries its name only in
  // `aria-label`.
  await expect.element(page.getByText('Photo', { exact: true })).toBeVisible()
})

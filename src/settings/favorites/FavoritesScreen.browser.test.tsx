/*
 * Drives the favourites page in a real browser, from three stored favourites to what the
 * preferences hold afterwards. Each test starts from the same list, and those that edit it compare
 * the draft on the screen with what "Done" stores. Fingers are played by touch events sent through
 * the browser's debugging protocol.
 */
import { beforeEach, expect, test } from 'vitest'
import { cdp, page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { getEntries, pressBackKey } from '../../shell/navigation.ts'
import { FavoritesScreen } from './FavoritesScreen.tsx'

const button = (name: string | RegExp) => page.getByRole('button', { name })
const stored = () => readPreferences().favoriteMenuItems.map(({ title, order }) => `${title} ${order}`)

async function choose(option: string) {
  await button('More').click()
  await button(option).click()
  // The sheet keeps its screen from being touched until it has gone.
  await pass(1000)
}

beforeEach(async () => {
  setSpeed(0)
  // By their order the page shows Tools 2, Camera 5, Printer 9, which is not the sequence stored
  // here.
  updatePreferences({
    favoriteMenuItems: [
      { key: 'menu_camera', title: 'Camera', section: 'Essentials', order: 5 },
      { key: 'menu_tools', title: 'Tools', order: 2 },
      { key: 'menu_print', title: 'Printer', section: 'Print & Sharing', order: 9 },
    ],
  })
  // A size at which the tests' browser shows the page as large as it is: a finger is placed in its points.
  await page.viewport(400, 700)
  await render(
    <div style={{ height: '100vh' }}>
      <FavoritesScreen />
      <NoticeBanner />
    </div>,
  )
})

test('a favourite opens its page', async () => {
  await button('Camera').click()
  expect(getEntries().at(-1)?.params).toEqual({
    activePage: 'menu_camera',
    pageTitle: 'Camera',
    pageSection: 'Essentials',
    fromFavoriteSettings: true,
  })
})

test('a star that is taken away counts only with "Done"', async () => {
  await choose('Manage Favorites')
  await button('Camera').click()
  await expect.element(button('Camera')).toHaveAttribute('aria-pressed', 'false')
  // Leaving by the back key drops the draft, so Camera has its star again when the mode is
  // reopened.
  pressBackKey()
  await choose('Manage Favorites')
  await expect.element(button('Camera')).toHaveAttribute('aria-pressed', 'true')
  await button('Camera').click()
  // Two taps take the star away and give it back. Tools still comes before Printer in the end,
  // since saving sorts by the old orders 2 and 9.
  for (let tap = 0; tap < 2; tap++) await button('Tools').click()
  await button('Done').click()
  await expect.element(button('Camera')).not.toBeInTheDocument()
  expect(stored()).toEqual(['Tools 2', 'Printer 9'])
  await expect.element(page.getByText('Favorite Settings has been updated.')).toBeVisible()
})

test('rows are dragged by finger and by keyboard, and "Done" keeps their sequence', async () => {
  await choose('Reorder Favorites')
  const titles = () =>
    page
      .getByRole('button', { name: /Camera|Tools|Printer/ })
      .elements()
      .map((handle) => handle.ariaLabel)
  // The list begins as Tools, Camera, Printer; dropping the last row on the first moves it to the
  // front.
  await drag('Printer', 'Tools')
  await expect.poll(titles).toEqual(['Printer', 'Tools', 'Camera'])
  await button('Close').click()
  await choose('Reorder Favorites')
  expect(titles()).toEqual(['Tools', 'Camera', 'Printer'])

  await drag('Printer', 'Tools')
  ;(button('Camera').element() as HTMLElement).focus()
  // Space picks the row up, the arrow moves it one place, and the second space drops it: Camera
  // passes Tools.
  await userEvent.keyboard(' ')
  await userEvent.keyboard('{ArrowUp}')
  await userEvent.keyboard(' ')
  await expect.poll(titles).toEqual(['Printer', 'Camera', 'Tools'])
  await button('Done').click()
  expect(stored()).toEqual(['Printer 0', 'Camera 1', 'Tools 2'])
})

/** With a real touch, which the browser might take for scrolling. */
async function drag(from: string, to: string) {
  const center = (name: string) => {
    const { x, y, width, height } = button(name).element().getBoundingClientRect()
    return { x: x + width / 2, y: y + height / 2 }
  }
  const finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    cdp().send('Input.dispatchTouchEvent', { type, touchPoints })
  // Measured before the drag, because the target row moves away once the dragged one is over it.
  const end = center(to)
  await finger('touchStart', center(from))
  await finger('touchMove', end)
  await expect.element(button(from)).toHaveAttribute('aria-pressed', 'true')
  // The drag began only after its delay of 50 ms, so the move before that didn't count. One more
  // pixel gives it a move to react to.
  await finger('touchMove', { ...end, y: end.y - 1 })
  // Once the target row has left its place, letting go changes the sequence.
  await expect.poll(() => center(to).y).not.toBe(end.y)
  await finger('touchEnd')
}

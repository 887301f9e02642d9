import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../core/clock.ts'
import { updatePreferences } from '../core/preferences.ts'
import { CustomKeyboard } from './keyboard/CustomKeyboard.tsx'
import { letters, numbers } from './keyboard/layouts.ts'
import { Loader } from './Loader.tsx'
import { FlatListItem } from './lists/FlatListItem.tsx'
import { SettingsFooter } from './page/SettingsFooter.tsx'
import { SettingsTabMenu } from './page/SettingsTabMenu.tsx'
import { TemplateFormats } from './page/TemplateFormats.tsx'
import { Snackbar } from './Snackbar.tsx'
import { followMouse } from './touch/mouse.ts'

beforeEach(() => setSpeed(0))

test('a tab is reported once for two quick taps, the active one too', async () => {
  const changed = vi.fn()
  const tabs = ['Layout', 'Export'].map((label) => ({ label, value: label }))
  await render(<SettingsTabMenu menuItems={tabs} activeTab="Layout" activeItemChanged={changed} />)
  await page.getByRole('tab', { name: 'Export' }).click()
  await page.getByRole('tab', { name: 'Layout' }).click()
  await pass(500)
  await page.getByRole('tab', { name: 'Layout' }).click()
  expect(changed.mock.calls).toEqual([['Export'], ['Layout']])
})

test('of two quick taps on a footer one counts, unless its button is disabled', async () => {
  const [top, bottom] = [vi.fn(), vi.fn()]
  const texts = { topButtonText: 'Confirm', bottomButtonText: 'Close' }
  const footer = (disabled: boolean) => (
    <SettingsFooter {...texts} topButtonPress={top} bottomButtonPress={bottom} topButtonDisabled={disabled} />
  )
  const tap = (name: string) => (page.getByRole('button', { name }).element() as HTMLElement).click()
  const { rerender } = await render(footer(false))
  tap('Confirm')
  await pass(50)
  tap('Close')
  expect([top.mock.calls.length, bottom.mock.calls.length]).toEqual([1, 0])
  await pass(50)
  await rerender(footer(true))
  tap('Confirm')
  tap('Close')
  expect([top.mock.calls.length, bottom.mock.calls.length]).toEqual([1, 1])
})

test('a format is portrait until another one is tapped', async () => {
  const choose = vi.fn()
  await render(<TemplateFormats selectedFormat="Square" setSelectedFormat={choose} />)
  await expect.element(page.getByRole('button', { pressed: true })).toHaveTextContent('Square 1:1')
  await page.getByRole('button', { name: 'Landscape 16:9' }).click()
  expect(choose.mock.calls).toEqual([['Portrait'], ['Landscape']])
})

test('a banner that was tapped away comes back with the next message only', async () => {
  const { container, rerender } = await render(<Snackbar visible text="Saved" />)
  const banner = container.querySelector<HTMLElement>('[role=status]')
  await expect.element(banner).toBeVisible()
  await page.getByText('Saved').click()
  await expect.element(banner).not.toBeVisible()
  await rerender(<Snackbar visible text="Saved again" />)
  await expect.element(banner).not.toBeVisible()
  await rerender(<Snackbar visible={false} text="Saved again" />)
  await rerender(<Snackbar visible text="Saved again" />)
  await expect.element(banner).toBeVisible()
})

test('the ring shows whole per cent and keeps them while a time is missing', async () => {
  const ring = (progressTime?: number, totalProgressTime?: number) => (
    <Loader progressLoader progressTime={progressTime} totalProgressTime={totalProgressTime} />
  )
  const { rerender } = await render(ring(12.4, 30))
  const share = () => page.getByRole('progressbar').element().getAttribute('aria-valuenow')
  expect(share()).toBe('40')
  await rerender(ring(12.4, 0))
  expect(share()).toBe('40')
  await rerender(ring(29.6, 30))
  expect(share()).toBe('100')
  await rerender(ring(0.4, 30))
  expect(share()).toBe('0')
})

test('rows of a list appear when they scroll into view, or at once without animations', async () => {
  updatePreferences({ showAppAnimations: true })
  await render(
    <div style={{ height: 100, overflow: 'auto' }} data-testid="list">
      <div style={{ height: 300 }}>Above</div>
      <FlatListItem>Below</FlatListItem>
    </div>,
  )
  const row = () => getComputedStyle(page.getByText('Below').element()).opacity
  await new Promise(requestAnimationFrame)
  expect(row()).toBe('0')
  page.getByTestId('list').element().scrollTo(0, 300)
  await expect.poll(row).toBe('1')
  page.getByTestId('list').element().scrollTo(0, 0)
  await expect.poll(row).toBe('0')
  updatePreferences({ showAppAnimations: false })
  await expect.poll(row).toBe('1')
})

test.each([letters, { rows: numbers.rows.slice(0, 3) }])('a finger between keys types too', async (layout) => {
  await page.viewport(800, 1280)
  const keys = { addLetter() {}, removeLetter() {}, moveBack() {}, moveForward() {} }
  await render(
    <div style={{ padding: 20 }}>
      <CustomKeyboard {...keys} layout={layout} />
    </div>,
  )
  const boxes = page
    .getByRole('button')
    .elements()
    .map((key) => key.getBoundingClientRect())
  const [{ left, top }, { right, bottom }] = [boxes.at(0), boxes.at(-1)] as [DOMRect, DOMRect]
  const missed = []
  for (let x = left + 1; x < right; x += 4)
    for (let y = top + 1; y < bottom; y += 4)
      if (!document.elementFromPoint(x, y)?.closest('button')) missed.push([x, y])
  expect(missed).toEqual([])
})

test('the pointer shows while a mouse is used', async () => {
  followMouse()
  await render(<button type="button">Photo</button>)
  const button = page.getByRole('button')
  const cursor = () => getComputedStyle(button.element()).cursor
  expect(cursor()).toBe('none')
  await userEvent.hover(button)
  await expect.poll(cursor).toBe('pointer')
  button.element().dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'touch', bubbles: true }))
  expect(cursor()).toBe('none')
})

/*
 * Tries the code field and the swatches in a browser, inside a small page that holds the selected
 * colour in its state. Whatever the component proposes is added to `told` in the order of the
 * calls, and comes back in capitals as the selected colour. Steps of the clock let the tap guard
 * and the messages run out.
 */
import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import { colorSwatches } from '../../core/themeColors.ts'
import { ColorOptions } from './ColorOptions.tsx'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const code = page.getByRole('textbox')
const wrong = page.getByText('This is not a valid hex color code.')
const stored = () => readPreferences().appColorSwatches
/**
 * The line between own and fixed swatches is read as '|', so one list shows both order and
 * grouping.
 */
const shown = () =>
  [...document.querySelectorAll('button[aria-pressed], hr')].map((tile) => tile.getAttribute('aria-label') ?? '|')

let told: string[]

beforeEach(async () => {
  told = []
  function Page() {
    const [color, setColor] = useState('rgba(0,0,0,0.1)')
    function update(next: string) {
      told.push(next)
      // Capitals tell the two sides apart: `told` has '#abc' as typed, while the field shows
      // '#ABC' once it has come back.
      setColor(next.toUpperCase())
    }
    return <ColorOptions selectedColor={color} updateColor={update} showColorPicker={() => told.push('picker')} />
  }
  await render(<Page />)
})

test.each([
  ['#abc', '#ABC'],
  ['#aabbcc80', '#AABBCC80'],
  ['#12G', undefined],
  ['#aabbccd', undefined],
  ['abc', undefined],
  ['', undefined],
])('the code "%s" gives %s', async (typed, color) => {
  // The starting colour has an alpha of 0.1, and 0.1 × 255 rounds to 26, which is 1A.
  await expect.element(code).toHaveValue('#0000001A')
  await code.fill(typed)
  // Typing alone must propose nothing.
  expect(told).toEqual([])
  await userEvent.keyboard('{Enter}')
  await expect.element(code).toHaveValue(color ?? typed)
  expect(told).toEqual(color ? [typed] : [])
  expect(wrong.elements()).toHaveLength(color ? 0 : 1)
  await pass(2000)
  await expect.element(wrong).not.toBeInTheDocument()
})

test('a field that was only looked at says nothing and changes nothing', async () => {
  await code.click()
  await userEvent.keyboard('{Enter}')
  await expect.element(code).not.toHaveFocus()
  await expect.element(wrong).not.toBeInTheDocument()
  expect(told).toEqual([])
})

test('the pen shows on a colour that lets the squares through', () => {
  expect(getComputedStyle(button('Choose Color').element()).color).toBe('rgb(0, 0, 0)')
})

test('operators collect swatches, and delete only their own', async () => {
  // '#000' is refused since black is among the fixed swatches. The other two end up with the
  // newest in front.
  for (const color of ['#abc', '#12345680', '#000']) {
    await code.fill(color)
    await button('Add').click()
    // Lets the guard run out, or the next tap on Add would be dropped.
    await pass(1000)
  }
  await expect.element(page.getByText('This color has already been added to your swatches.')).toBeVisible()
  expect(shown()).toEqual(['#12345680', '#AABBCC', '|', ...colorSwatches])

  await button('#FFFFFF').click()
  expect(told.at(-1)).toBe('#FFFFFF')
  await expect.element(button('Delete')).not.toBeInTheDocument()

  await button('#12345680').click()
  await button('Delete').click()
  expect(told.at(-1)).toBe('#AABBCC')
  // A second tap is no second wish.
  await button('Delete').click()
  expect(stored()).toEqual(['#AABBCC', ...colorSwatches])
  await pass(1000)
  await button('Delete').click()
  // With the last own swatch gone, the selection moves to a fixed one, which can't be deleted.
  expect(told.at(-1)).toBe('#89B875')
  await expect.element(button('Delete')).not.toBeInTheDocument()
  expect(shown()).toEqual(colorSwatches)
})

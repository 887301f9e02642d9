/*
 * Drags and presses the markers of a rendered `RangeSlider` and compares its labels and reported
 * values with worked-out places. `show` wraps it in a parent that keeps the value, as the slider
 * forgets its own once a marker is let go. Final values gather in `set`, those on the way in
 * `moves`.
 */
import { useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { moveFingers } from '../../test/finger.ts'
import { RangeSlider } from './RangeSlider.tsx'
import type { FixedLength, Range } from './rules.ts'

type Options = { seconds?: number; singleSlider?: boolean; length?: FixedLength; disableAllChanges?: boolean }

/** Its way is 200 points long. */
async function show(start: Range, options: Options = {}) {
  const set: Range[] = []
  const moves: Range[] = []
  function Slider() {
    const [value, setValue] = useState(start)
    const keep = (next: Range) => {
      set.push(next)
      setValue(next)
    }
    return (
      <div style={{ width: 342, padding: 60 }}>
        <RangeSlider
          label="Time"
          value={value}
          setValue={keep}
          setValueChanges={(next) => moves.push(next)}
          {...options}
        />
      </div>
    )
  }
  const { container } = await render(<Slider />)
  return { set, moves, labels: () => [...container.querySelectorAll('span')].map((label) => label.textContent) }
}

test('a finger moves a marker up to the other one, and both stay there', async () => {
  const { set, labels } = await show([0.2, 0.75], { seconds: 12 })
  expect(labels()).toEqual(['2.4 s', '9.0 s'])
  // 40 of 200 points is 0.2, so the marker goes to 0.4. 160 would take it to 1, but the other
  // marker stops it at 0.75, which is 9.0 of 12 seconds.
  const lift = await moveFingers(page.getByRole('slider').first(), [[0, 0]], [[40, 30]], [[160, 30]])
  await expect.poll(labels).toEqual(['9.0 s', '9.0 s'])
  // The finger is still down, so nothing is final yet.
  expect(set).toEqual([])
  await lift()
  await expect.poll(() => set).toEqual([[0.75, 0.75]])
  // Where both meet, the first marker has to be the one that can be grabbed. 50 points back are
  // 0.25, from 0.75 to 0.5.
  await (await moveFingers(page.getByRole('slider').first(), [[0, 0]], [[-50, 0]]))()
  await expect.poll(() => set[1]).toEqual([0.5, 0.75])
})

test.each<[string, Options, Range, string[]]>([
  ['of fixed length ends within the film', { seconds: 12, length: { seconds: 3, of: 12 } }, [0.75, 0.75], ['9.0 s']],
  ['as long as the film stays at its start', { seconds: 3, length: { seconds: 3, of: 3 } }, [0, 0], ['0.0 s']],
  ['that is a level goes to its end', { singleSlider: true }, [1, 1], ['100%']],
])('a marker %s', async (_, options, last, texts) => {
  const { set, moves, labels } = await show([0, 1], options)
  // 220 points ask for 1.1, which is cut to the last start: (12 - 3) / 12 = 0.75 for the short
  // one, 0 for one as long as the film, 1 for a level.
  await (await moveFingers(page.getByRole('slider'), [[0, 0]], [[100, 0]], [[220, 0]]))()
  await expect.poll(() => set).toEqual([last])
  expect(labels()).toEqual(texts)
  // A marker that can't leave 0 reports no change on the way, though letting go still sets its
  // value.
  if (last[0]) expect(moves.at(-1)).toEqual(last)
})

test('keys move a marker too, and what is full length has none', async () => {
  const { set } = await show([0.5, 1])
  page.getByRole('slider').first().element().focus()
  await userEvent.keyboard('{ArrowRight}{ArrowRight}')
  expect(set).toEqual([
    [0.51, 1],
    [0.52, 1],
  ])
  const { labels } = await show([0, 1], { seconds: 10, disableAllChanges: true })
  expect(labels()).toEqual(['0.0 s', '10.0 s'])
  // Both are from the first slider, which is still on the page.
  expect(page.getByRole('slider').elements()).toHaveLength(2)
})

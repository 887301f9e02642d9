/*
 * Flings a paragraph aside and taps a button right after it, three times over, counting both. The
 * tap must not get lost in what the browser still does with the fling.
 */
import { useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { fling, touch } from '../../test/finger.ts'
import { useFling } from './useFling.ts'

function Booth() {
  const [flings, setFlings] = useState(0)
  const [taps, setTaps] = useState(0)
  return (
    <>
      <p style={{ height: 200, touchAction: 'pan-y' }} {...useFling(() => setFlings(flings + 1))}>
        {flings} flings
      </p>
      <button type="button" onClick={() => setTaps(taps + 1)}>
        {taps} taps
      </button>
    </>
  )
}

test('a tap right after a fling counts', async () => {
  await render(<Booth />)
  for (let times = 1; times <= 3; times++) {
    // 150 to the right is beyond the 80 needed and far more than twice the 5 down, so it counts as
    // a fling to the right.
    await fling(page.getByRole('paragraph'), [150, 5])
    await touch(page.getByRole('button'))
    await expect.element(page.getByRole('button')).toHaveTextContent(`${times} taps`)
    await expect.element(page.getByRole('paragraph')).toHaveTextContent(`${times} flings`)
  }
})

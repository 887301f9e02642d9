import { useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { moveFingers, touch } from '../../test/finger.ts'
import { useHold } from './useHold.ts'

test('a finger that stays presses neither its button nor what comes up under it', async () => {
  const pressed: string[] = []
  function Booth() {
    const [isOpen, setOpen] = useState(false)
    const hold = useHold(() => setOpen(true))
    return (
      <>
        <button type="button" {...hold} onClick={() => pressed.push('Tile')}>
          Tile
        </button>
        {isOpen && (
          <button type="button" style={{ position: 'fixed', inset: 0 }} onClick={() => pressed.push('Film')}>
            Film
          </button>
        )}
      </>
    )
  }
  await render(<Booth />)
  const lift = await moveFingers(page.getByText('Tile'), [[0, 0]])
  await expect.element(page.getByText('Film')).toBeVisible()
  await lift()
  expect(pressed).toEqual([])
  await touch(page.getByText('Film'))
  expect(pressed).toEqual(['Film'])
})

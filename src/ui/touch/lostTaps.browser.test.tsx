import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { fling, moveFingers, touch } from '../../test/finger.ts'
import { claimSideways } from './claimSideways.ts'
import { pressLostTaps } from './lostTaps.ts'

pressLostTaps()

const button = page.getByRole('button', { name: 'Photo' })
const list = page.getByRole('list')
const taps = page.getByRole('status')

const here = [0, 0] as const
const beside = [150, 0] as const

/** Real time, as the browser measures it. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 300))

function Booth() {
  const [taps, setTaps] = useState<string[]>([])
  const draw = (name: string, height: number) => (
    <button
      type="button"
      style={{ display: 'block', width: 200, height }}
      onClick={() => setTaps((taps) => [...taps, name])}
    >
      {name}
    </button>
  )
  return (
    <>
      <header ref={claimSideways} style={{ height: 200, touchAction: 'none' }}>
        {draw('Face', 50)}
      </header>
      <ul style={{ width: 300, height: 200, overflow: 'auto' }}>
        <li>{draw('Song', 9000)}</li>
      </ul>
      {draw('Photo', 100)}
      <output>{taps.join()}</output>
    </>
  )
}

beforeEach(async () => {
  await render(<Booth />)
})

test.each<[when: string, tap: () => Promise<unknown>]>([
  ['nothing else goes on', () => touch(button)],
  ['another hand rests on the screen', async () => (await moveFingers(button, [beside], [beside, here]))()],
  ['another hand comes down meanwhile', async () => (await moveFingers(button, [here], [here, beside]))()],
  ['two fingers tap', async () => (await moveFingers(button, [here], [here, [30, 0]]))()],
  ['the finger slips a little', async () => (await moveFingers(button, [here], [[20, 5]]))()],
  ['a finger has wiped over the home', () => fling(page.getByRole('banner'), [0, 90]).then(() => touch(button))],
  ['a list still glides', () => fling(list, [0, -90]).then(() => touch(button))],
])('a tap counts once when %s', async (_, tap) => {
  await tap()
  await expect.element(taps).toHaveTextContent(/^Photo$/)
  await pause()
  await expect.element(taps).toHaveTextContent(/^Photo$/)
})

test.each<[what: string, move: () => Promise<unknown>]>([
  ['moves something', async () => (await moveFingers(page.getByText('Face'), [here], [[20, 0]]))()],
  ['scrolls', async () => (await moveFingers(list, [here], [[0, -20]], [[0, -25]]))()],
  ['stops what glides', () => fling(list, [0, -90]).then(() => touch(list))],
])('a finger that %s presses nothing', async (_, move) => {
  await move()
  await pause()
  await expect.element(taps).toBeEmptyDOMElement()
})

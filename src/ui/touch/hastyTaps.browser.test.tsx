/*
 * Taps, clicks and holds real buttons while the page changes under them, to see which presses
 * `dropHastyTaps` lets through. It tells a hasty press by time and place, or by what the finger
 * came down on, so the tests put new elements exactly where old ones were. `patience` outlasts its
 * 700 milliseconds whenever the next press has to count.
 */
import { useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { breathe } from '../../core/clock.ts'
import { moveFingers, tapAt, touch } from '../../test/finger.ts'
import { dropHastyTaps } from './hastyTaps.ts'

/** Real time: a tap after this is a new one. */
const patience = () => new Promise((resolve) => setTimeout(resolve, 800))

/**
 * The first tap swaps one button for another with a key of its own, so the second tap meets a new
 * element.
 */
function Booth() {
  const [taps, setTaps] = useState<string[]>([])
  const tap = (name: string) => () => setTaps([...taps, name])
  return (
    <>
      {taps.length === 0 ? (
        <button key="photo" type="button" onClick={tap('Photo')}>
          Photo
        </button>
      ) : (
        <button key="more" type="button" onClick={tap('More')}>
          Share
        </button>
      )}
      <p>{taps.join()}</p>
      <label>
        <input type="checkbox" /> I agree to all of it
      </label>
    </>
  )
}

/** Two taps at one place, whatever lies there. */
async function tapTwice() {
  // Measured once, so that both taps hit the same point even after the button has changed.
  const place = page.getByRole('button').element().getBoundingClientRect()
  tapAt(place)
  await breathe()
  tapAt(place, 300)
  await breathe()
}

test('the second of two quick taps does nothing to what has come in its place', async () => {
  dropHastyTaps()
  await render(<Booth />)
  const taps = page.getByRole('paragraph')
  await tapTwice()
  await expect.element(taps).toHaveTextContent(/^Photo$/)
  await patience()
  await tapTwice()
  // The first tap comes late enough to count. The second is just as quick as before, but the
  // button is still the same element, and pressing that again is no mistake.
  await expect.element(taps).toHaveTextContent(/^Photo,More,More$/)
  // A label presses its field.
  await touch(page.getByText('I agree'))
  // The browser follows the click on the text with one on the checkbox. `findPressed` leads from
  // both to the checkbox, so the second isn't taken for a hasty tap.
  await expect.element(page.getByRole('checkbox')).toBeChecked()
})

test('the second of two quick taps brings no keyboard up', async () => {
  dropHastyTaps()
  function Page() {
    const [open, setOpen] = useState(false)
    // Button and field share one fixed box, so the second click lands where the first did.
    const style = { position: 'fixed', inset: '50px auto auto 50px', width: 100, height: 50 } as const
    return open ? (
      <input style={style} />
    ) : (
      <button type="button" style={style} onClick={() => setOpen(true)}>
        Edit
      </button>
    )
  }
  await render(<Page />)
  await userEvent.click(page.getByRole('button'))
  const field = page.getByRole('textbox')
  await userEvent.click(field)
  // Focus comes with mousedown, before any click, so dropping the click alone would be too late.
  await expect.element(field).not.toHaveFocus()
  await patience()
  await userEvent.click(field)
  await expect.element(field).toHaveFocus()
})

// A new `screen` replaces the parent of the button too, so the press is dropped. A new `times`
// replaces the button alone: same parent, same name, and the press counts.
test.each<[what: string, change: () => void, pressed: string]>([
  ['another screen has come up', () => show('sharing', 0), ''],
  ['the button was drawn anew', () => show('session', 1), 'session'],
])('a finger lifts when %s', async (_, change, pressed) => {
  dropHastyTaps()
  await render(<Screens />)
  // The test before has tapped there.
  await patience()
  const lift = await moveFingers(page.getByRole('button'), [[0, 0]])
  change()
  await breathe()
  await lift()
  // Leaves time for a click that comes late, since the first case expects none.
  await patience()
  expect(page.getByRole('status').element().textContent).toBe(pressed)
})

/**
 * `Screens` puts its own setter here when it renders, so a test can change the screen while a
 * finger is down.
 */
let show = (_screen: string, _times: number) => {}

function Screens() {
  const [{ screen, times }, setScreen] = useState({ screen: 'session', times: 0 })
  const [pressed, setPressed] = useState('')
  show = (screen, times) => setScreen({ screen, times })
  return (
    <>
      <main key={screen}>
        <button key={times} type="button" onClick={() => setPressed(screen)}>
          Next
        </button>
      </main>
      <output>{pressed}</output>
    </>
  )
}

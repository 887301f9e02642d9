import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { App } from '../../app/App.tsx'
import { collectScreens } from '../../app/collectScreens.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { getKeyboardHeight } from '../../platform/browser/keyboard.ts'
import { EmailField } from '../../sharing/email/EmailField.tsx'
import { push, reset } from '../../shell/navigation.ts'
import { touch } from '../../test/finger.ts'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { followWindow } from '../layout.ts'
import { SettingsBottomSheet } from '../sheet/SettingsBottomSheet.tsx'
import { useTyping } from './useTyping.ts'

function Page() {
  const [open, setOpen] = useState(false)
  const [name, setName] = useState('')
  return (
    <div style={{ height: '100%', overflow: 'auto' }}>
      <SettingsHeader enableSearch />
      <button type="button" onClick={() => setOpen(true)}>
        Name: {name}
      </button>
      <form action={() => setName('sent')}>
        <input aria-label="Amount" inputMode="decimal" maxLength={4} />
      </form>
      <input aria-label="Sentences" autoCapitalize="sentences" />
      <textarea aria-label="Notes" style={{ display: 'block', marginTop: 1200 }} />
      <SettingsBottomSheet show={open} inputField value={name} onConfirm={setName} onClose={() => setOpen(false)} />
    </div>
  )
}

const EmailPage = () => <EmailField typing={useTyping()} />

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  reset('Gallery')
  await render(<App screens={{ ...collectScreens(), Gallery: { screen: Page }, ShareEmail: { screen: EmailPage } }} />)
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const field = (name: string) => page.getByRole('textbox', { name })
const keyboard = button('Hide keyboard')

/** The clock stands still: on a busy machine the finger would stay for a second letter. */
async function type(...keys: string[]) {
  setSpeed(0)
  for (const key of keys) await touch(button(key))
  setSpeed(1)
}

test('a finger types a name into a sheet that stays in view, and confirms there or with Enter', async () => {
  await touch(button('Name:'))
  await expect.element(keyboard).toBeVisible()
  await type('Shift', 'Z', 'Shift', 'o', 'Accents', 'ë')
  await expect.element(page.getByRole('dialog').getByRole('textbox')).toHaveValue('Zoë')
  const { bottom } = button('Confirm').element().getBoundingClientRect()
  expect(bottom).toBeLessThan(innerHeight - getKeyboardHeight())

  await touch(button('Confirm'))
  await expect.element(button('Name: Zoë')).toBeVisible()
  await expect.element(keyboard).not.toBeInTheDocument()
  expect(getKeyboardHeight()).toBe(0)

  // Until then the sheet takes it for a double tap.
  setSpeed(0)
  await pass(1000)
  setSpeed(1)
  await touch(button('Name: Zoë'))
  await expect.element(keyboard).toBeVisible()
  await type('Delete', 'Symbols', '$', '#', '~', 'Letters', 'Shift', 'K', 'Enter')
  await expect.element(button('Name: Zo$#~K')).toBeVisible()
  await expect.element(keyboard).not.toBeInTheDocument()
})

test('the search takes an address, until a real key is pressed', async () => {
  await touch(button('Search'))
  await expect.element(keyboard).toBeVisible()
  await type(...'https', 'Symbols', ':', '/', '/', 'Letters', ...'a.b', 'Symbols', ...'/?', 'Letters', 'c')
  await type('Symbols', '=', 'Letters', '1', 'Symbols', '&', 'Letters', 'd')
  await expect.element(field('Search')).toHaveValue('https://a.b/?c=1&d')

  await userEvent.keyboard('e')
  await expect.element(keyboard).not.toBeInTheDocument()
  await field('Search').click()
  await expect.element(field('Search')).toHaveValue('https://a.b/?c=1&de')
  await expect.element(keyboard).not.toBeInTheDocument()
  await touch(field('Search'))
  await expect.element(keyboard).toBeVisible()
  await touch(button('Clear'))
  await type('x', 'Hide keyboard')
  await expect.element(field('Search')).toHaveValue('x')
  await expect.element(keyboard).not.toBeInTheDocument()
})

test('a field far below comes into view, and takes several lines', async () => {
  const notes = field('Notes')
  notes.element().scrollIntoView()
  await touch(notes)
  await expect.element(keyboard).toBeVisible()
  const covered = () => notes.element().getBoundingClientRect().bottom - (innerHeight - getKeyboardHeight())
  await expect.poll(covered).toBeLessThan(1)
  await type('a', 'Enter', 'b', 'Cursor left', 'Cursor left', 'Symbols', '_')
  await expect.element(notes).toHaveValue('a_\nb')
})

test('sentences begin with a capital', async () => {
  await touch(field('Sentences'))
  await type('H', 'i', '.', 'a', 'Delete', 'Space', 'Y', 'Shift', 'O', 'U')
  await expect.element(field('Sentences')).toHaveValue('Hi. YOU')
})

test('a field for numbers gets a number pad, and a selection is replaced', async () => {
  await touch(field('Amount'))
  await expect.element(keyboard).toBeVisible()
  await expect.element(button('a')).not.toBeInTheDocument()
  await type('-', '1', '.', '5', '0')
  await expect.element(field('Amount')).toHaveValue('-1.5')
  ;(field('Amount').element() as HTMLInputElement).select()
  await type('7')
  await expect.element(field('Amount')).toHaveValue('7')
  await type('Enter')
  await expect.element(button('Name: sent')).toBeVisible()
})

test('a screen with a keyboard of its own gets no second one', async () => {
  await touch(field('Amount'))
  await expect.element(keyboard).toBeVisible()
  push('ShareEmail', { mediaPath: '' })
  await touch(field('Email address'))
  await expect.element(keyboard).not.toBeInTheDocument()
  // A long address scrolls with what is typed.
  const email = field('Email address')
  await email.fill('maximiliane.van.den.bergenhausen@photographers-and-friends.example')
  await type('Symbols', '+', 'Letters', 'c', 'o')
  await expect.element(email).toHaveValue('maximiliane.van.den.bergenhausen@photographers-and-friends.example+co')
  expect(email.element().scrollLeft).toBeGreaterThan(100)
})

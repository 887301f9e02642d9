import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { countDownLockOut } from '../../app/watchers/countDownLockOut.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { followWindow } from '../../ui/layout.ts'
import { GeneralSettings } from '../general/GeneralSettings.tsx'
import { Password } from './Password.tsx'

const onDone = vi.fn()
const onClose = vi.fn()
const button = (name: string) => page.getByRole('button', { name, exact: true })
const message = page.getByRole('status')

async function type(digits: string) {
  for (const digit of digits) await button(digit).click()
}

beforeEach(() => {
  setPreferences({ ...defaultPreferences, eventID: 7, passcode: '01234', passwordRequired: true })
  onDone.mockClear()
  onClose.mockClear()
})

test('the right passcode opens at its fifth digit, and forgets the wrong ones before', async () => {
  await render(<Password show onDone={onDone} onClose={onClose} />)
  await type('99999')
  await expect.element(message).toHaveTextContent('Incorrect Passcode. Please retry.')
  expect(readPreferences().passwordAttemps).toBe(1)
  await type('0123')
  await expect.element(message).toBeEmptyDOMElement()
  expect(onDone).not.toHaveBeenCalled()
  await type('4')
  expect(onDone).toHaveBeenCalledOnce()
  expect(readPreferences().passwordAttemps).toBe(0)
})

test('six wrong passcodes close the keypad for ten seconds, however they are typed and wherever it is shown', async () => {
  setSpeed(0)
  const stop = countDownLockOut()
  const { unmount } = await render(<Password show onDone={onDone} onClose={onClose} />)
  await userEvent.keyboard('11111'.repeat(6))
  await expect.element(message).toHaveTextContent('Too many failed attemps. Please wait 10 secs.')
  await pass(4000)
  await unmount()
  await render(<Password show onDone={onDone} onClose={onClose} />)
  await expect.element(message).toHaveTextContent('6 secs')
  await userEvent.keyboard('01234')
  await pass(6000)
  await expect.element(message).toBeEmptyDOMElement()
  expect(onDone).not.toHaveBeenCalled()
  await userEvent.keyboard('{Backspace}4')
  expect(onDone).toHaveBeenCalledOnce()
  stop()
})

test('a new passcode is shown while it is typed, keeps its zeros and protects the menu from then on', async () => {
  updatePreferences({ passwordRequired: false, qrRequired: true })
  await render(<Password show resetPassword onDone={onDone} onClose={onClose} />)
  await type('0000')
  await expect.element(button('Done')).toBeDisabled()
  await type('0')
  await expect.element(page.getByText('0', { exact: true }).nth(4)).toBeVisible()
  await button('Done').click()
  expect(onDone).toHaveBeenCalledOnce()
  expect(readPreferences()).toMatchObject({ passcode: '00000', passwordRequired: true, qrRequired: false })
})

test('an operator chooses to protect the menu, types a passcode, and takes the protection away', async () => {
  setSpeed(0)
  const childs = [{ key: 'app_protection_mode', option: 'listbox', title: 'Protection' }]
  const eventData = [{ key: 'menu_general', childs }]
  updatePreferences({ passwordRequired: false, passcode: null, restrictManageGallery: true, eventData })
  await render(<GeneralSettings pageKey="menu_general" />)
  const choose = async (name: string) => {
    await page.getByRole('button', { name: /^Protection/ }).click()
    await pass(1000)
    await button(name).click()
  }
  await choose('Passcode')
  await type('54321')
  await button('Done').click()
  expect(readPreferences()).toMatchObject({ passcode: '54321', passwordRequired: true })
  await choose('Disable App Protection Mode')
  expect(readPreferences()).toMatchObject({ passwordRequired: false, restrictManageGallery: false })
})

test('a PIN has four to eight digits, and is handed over as it was typed', async () => {
  updatePreferences({ passwordAttemptBlockedTime: 5 })
  await render(<Password show lockScreen onDone={onDone} onClose={onClose} />)
  await type('012')
  await expect.element(button('Done')).toBeDisabled()
  await userEvent.keyboard('3456789')
  await button('Done').click()
  expect(onDone).toHaveBeenCalledWith('01234567')
  await button('Close').click()
  expect(onClose).toHaveBeenCalledOnce()
})

test.each([
  [1280, 800],
  [1280, 720],
  [1024, 600],
  [800, 1280],
  [915, 412],
  [412, 915],
])('on %i × %i points the question, the message and the keys have places of their own', async (width, height) => {
  await page.viewport(width, height)
  const stopFollowing = followWindow()
  for (const mode of [{}, { resetPassword: true }]) {
    const { unmount } = await render(<Password show {...mode} onDone={onDone} onClose={onClose} />)
    const last = button(mode.resetPassword ? 'Done' : '0')
    const header = page.getByRole('heading').element().closest('header') as HTMLElement
    const pieces = [page.getByText(/^Enter a/), message, button('1'), last].map((piece) => piece.element())
    const edges = [header, ...pieces].flatMap((piece) => {
      const { top, bottom } = piece.getBoundingClientRect()
      return [top, bottom]
    })
    expect([0, ...edges, height]).toEqual([0, ...edges, height].sort((one, other) => one - other))
    await unmount()
  }
  stopFollowing()
})

import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { setSpeed } from '../../core/clock.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { useDialCode } from './useDialCode.tsx'

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const dialCode = button('dial code')
const onOpen = vi.fn()
const onClose = vi.fn()

function Page() {
  const { code, flag, openPicker, sheets } = useDialCode({ onOpen, onClose })
  return (
    <>
      <button type="button" aria-label="dial code" onClick={openPicker}>
        {flag} {code}
      </button>
      {sheets}
    </>
  )
}

async function open(country: string) {
  // A sheet takes no second tap within a second.
  setSpeed(100)
  setPreferences({ ...defaultPreferences, country })
  await render(<Page />)
}

test('guests find their country, which the picker marks the next time', async () => {
  await open('PR')
  await expect.element(dialCode).toHaveTextContent('🇺🇸 +1')
  await dialCode.click()
  expect(onOpen).toHaveBeenCalledOnce()
  await expect.element(button('Confirm')).toBeDisabled()
  await expect.element(page.getByPlaceholder('Search for country')).toHaveFocus()
  await page.getByPlaceholder('Search for country').fill('es')
  await button(/Spain/).click()
  expect(onClose).not.toHaveBeenCalled()
  await button('Confirm').click()
  expect(onClose).toHaveBeenCalledOnce()
  await expect.element(dialCode).toHaveTextContent('🇪🇸 +34')

  await dialCode.click()
  await expect.element(button(/Spain/)).toHaveAttribute('aria-pressed', 'true')
  await button(/Andorra/).click()
  await button('Close').click()
  await expect.element(dialCode).toHaveTextContent('🇪🇸 +34')
})

test('where a country has several codes, its guests choose theirs each time', async () => {
  await open('DO')
  await button('+1829').click()
  await expect.element(dialCode).toHaveTextContent('🇩🇴 +1829')
  for (const code of ['+1658', '+1876']) {
    await dialCode.click()
    await page.getByPlaceholder('Search for country').fill('jam')
    await button(/Jamaica/).click()
    await button('Confirm').click()
    await button(code).click()
    await expect.element(dialCode).toHaveTextContent(`🇯🇲 ${code}`)
  }
})

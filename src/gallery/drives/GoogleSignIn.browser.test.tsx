import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { externalCache, put } from '../../platform/files.ts'
import { readCodesInFile } from '../../platform/workers/codes.ts'
import { cloud } from '../../test/cloud.ts'
import { isUnderWay } from '../../ui/touch/underWay.ts'
import { FORGOTTEN } from '../../ui/touch/useIdle.ts'
import { GoogleSignIn } from './GoogleSignIn.tsx'

const onSignedIn = vi.fn()
const onFailure = vi.fn()
beforeEach(() => vi.resetAllMocks())
afterEach(() => cloud.mend('google'))

const open = () => render(<GoogleSignIn show onSignedIn={onSignedIn} onFailure={onFailure} />)
const readCode = async () => (await page.getByText(/^[A-Z]{4}-[A-Z]{4}$/).findElement()).textContent ?? ''

test('the operator finds the way with a phone, and the booth goes on by itself', async () => {
  await open()
  const code = await readCode()
  const base64 = await page.screenshot({ save: false, element: page.getByRole('img') })
  await put(`${externalCache}/code.png`, await (await fetch(`data:image/png;base64,${base64}`)).blob())
  const value = `${cloud.address}/google/device`
  expect(await readCodesInFile(`${externalCache}/code.png`)).toEqual([{ type: 'qr', value }])
  expect(isUnderWay()).toBe(true)
  await cloud.answerGoogle(code.toLowerCase().replace('-', ' '), 'allow')
  await expect.poll(() => onSignedIn.mock.calls).toHaveLength(1)
  expect(onFailure).not.toHaveBeenCalled()
})

test.each([
  { end: 'refuses on the phone', code: 'cancelled', act: async () => cloud.answerGoogle(await readCode(), 'refuse') },
  { end: 'closes the sheet', code: 'cancelled', act: () => page.getByRole('button', { name: 'Close' }).click() },
  {
    end: 'never comes back',
    code: 'cancelled',
    act: async () => {
      await readCode()
      setSpeed(0)
      await pass(FORGOTTEN)
    },
  },
])('an operator who $end has not signed in', async ({ code, act }) => {
  await open()
  await act()
  await expect.poll(() => onFailure.mock.calls).toEqual([[code]])
  expect(onSignedIn).not.toHaveBeenCalled()
})

test('without Google the sheet says so at once', async () => {
  await cloud.fail('google', { status: 503 })
  await open()
  await expect.poll(() => onFailure.mock.calls).toEqual([['unavailable']])
})

/*
 * Drives the tutorials screen in a real browser, from a press through the question to the call
 * that would open a page. The link functions are spied on, so the tests read the addresses they
 * were given.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { changeLanguage, t } from '../../../i18n/i18n.ts'
import { canOpen, open } from '../../../platform/internet/links.ts'
import { cloud } from '../../../test/cloud.ts'
import { Tutorials } from './Tutorials.tsx'

vi.mock('../../../platform/internet/links.ts', { spy: true })

const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  await cloud.forget('analytics')
  changeLanguage('en')
  // Answers yes without opening anything, so the test's own page stays where it is.
  vi.mocked(open).mockReset().mockResolvedValue(true)
  vi.mocked(canOpen).mockReset()
  await render(<Tutorials />)
})

// French is not among the three languages, so it gets the English path without a language prefix.
test.each([
  ['pt-BR', /\/pt\/tutoriais\/$/],
  ['fr', /[^/]\/tutorials\/$/],
])('in the language %s, all tutorials are on a page of its own', async (language, address) => {
  changeLanguage(language)
  await button(t('LANDINGS_TUTORIALS_BTN')).click()
  await button(t('OPEN_URL')).click()
  await expect.poll(() => vi.mocked(open).mock.calls).toEqual([[expect.stringMatching(address)]])
})

test('a tutorial opens after a question, and only when the system can open it', async () => {
  vi.mocked(canOpen).mockResolvedValue(false)
  await button('Integrated Solutions').click()
  await button('Cancel').click()
  // Cancel sends no report; only the confirmed question does.
  expect(await cloud.calls('analytics')).toEqual([])

  await button('Integrated Solutions').click()
  await button('Open URL').click()
  await expect.poll(() => cloud.calls('analytics')).toMatchObject([{ body: { name: 'show_support' } }, {}])
  expect(vi.mocked(canOpen).mock.calls).toEqual([[expect.stringMatching('/category/integrated-solutions/$')]])
  // The system was asked about the address and said no, so nothing may be opened.
  expect(open).not.toHaveBeenCalled()
})

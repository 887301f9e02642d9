import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { WorkflowStyle } from '../../../core/records.ts'
import type { StyleSelector } from './StyleSelector.tsx'
import { StyleWizard } from './StyleWizard.tsx'

const style = (id: number, name: string): WorkflowStyle => ({
  id,
  name,
  title: name,
  category: 'cartoon',
  preview: '',
  visible: true,
})
const comic = style(1, 'comic')
const figure = style(2, 'toy-box-figure')

vi.mock('./StyleSelector.tsx', () => ({
  StyleSelector: ({ styleChoice, setStyleChoice, setCustomizeStyle }: Parameters<typeof StyleSelector>[0]) => (
    <>
      <button type="button" aria-pressed={styleChoice === comic} onClick={() => setStyleChoice(comic)}>
        Comic
      </button>
      <button type="button" aria-pressed={styleChoice === figure} onClick={() => setCustomizeStyle(figure)}>
        Figure
      </button>
    </>
  ),
}))

const button = (name: string) => page.getByRole('button', { name })
const next = button('Next')
const logo = page.getByRole('textbox', { name: 'Top Logo' })
const color = page.getByRole('textbox', { name: 'Box Color' })
const onConfirm = vi.fn()

beforeEach(async () => {
  onConfirm.mockClear()
  await render(<StyleWizard onClose={() => {}} onConfirm={onConfirm} />)
})

test('a style is taken on as soon as one is chosen', async () => {
  await expect.element(next).toBeDisabled()
  await expect.element(page.getByRole('progressbar')).toHaveAttribute('value', '0')
  await button('Comic').click()
  await next.click()
  expect(onConfirm.mock.calls).toEqual([[{ styleChoice: comic, customStyleChoice: null }]])
})

test('a toy box is taken on with both of its texts, and they go with no other style', async () => {
  await button('Comic').click()
  await button('Figure').click()
  await expect.element(page.getByRole('progressbar')).not.toBeInTheDocument()
  await logo.fill('"Rosa" 🎉')
  await expect.element(page.getByText('9/10')).toBeVisible()
  await expect.element(next).toBeDisabled()
  // What is half written changes nothing.
  await button('Close').click()
  await expect.element(button('Comic')).toHaveAttribute('aria-pressed', 'true')

  await button('Figure').click()
  await expect.element(logo).toHaveValue('')
  await logo.fill('"Rosa" 🎉')
  await color.fill(' ')
  await next.click()
  await button('Close').click()
  await expect.element(button('Figure')).toHaveAttribute('aria-pressed', 'true')
  await button('Comic').click()
  await next.click()
  expect(onConfirm.mock.calls).toEqual([
    [{ styleChoice: figure, customStyleChoice: ['"Rosa" 🎉', ' '] }],
    [{ styleChoice: comic, customStyleChoice: null }],
  ])
})

import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pressBackKey } from '../../shell/navigation.ts'
import { LibraryModal } from './LibraryModal.tsx'

const fill = (title: string, prompts: string[]) => ({ title, prompts: prompts.map((prompt) => ({ prompt })) })
const library = [
  { id: 1, ...fill('Animals', ['A fox', 'An owl']) },
  { id: '2', ...fill('Places', ['A beach', 'A wood']) },
  { id: 3, ...fill('Winter', ['A fox', ...Array.from({ length: 200 }, (_, index) => `Snow ${index}`)]) },
]

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const card = (text: string) => page.getByRole('button', { name: new RegExp(`^(Animals|Places|Winter) ?${text}$`) })
const categories = page.getByRole('button', { name: /^Category/ })
const cards = () =>
  page
    .getByRole('button', { name: /^(Animals|Places|Winter) ?A/ })
    .elements()
    .map(({ textContent }) => textContent)
const pressed = () =>
  page
    .getByRole('button', { pressed: true })
    .elements()
    .map(({ textContent }) => textContent)

function Page() {
  const [prompt, setPrompt] = useState('nothing')
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  return (
    <div style={{ position: 'fixed', inset: 0 }}>
      <output>{prompt}</output>
      <button type="button" onClick={() => setOpen(true)}>
        Open
      </button>
      <LibraryModal
        showModal={isOpen}
        library={library}
        setNewPrompt={(text) => {
          setPrompt(text)
          close()
        }}
        closeModal={close}
      />
    </div>
  )
}

beforeEach(async () => {
  await render(<Page />)
  await button('Open').click()
})

test('a prompt is chosen and taken, and is forgotten when it is not taken', async () => {
  await expect.element(button('Confirm')).toBeDisabled()
  await card('A fox').first().click()
  expect(pressed()).toEqual(['AnimalsA fox', 'WinterA fox'])
  await card('A fox').last().click()
  expect(pressed()).toEqual([])
  await card('An owl').click()
  pressBackKey()
  await expect.element(categories).not.toBeInTheDocument()
  await button('Open').click()
  await expect.element(button('Confirm')).toBeDisabled()
  await card('A beach').click()
  await button('Confirm').click()
  await expect.element(page.getByRole('status')).toHaveTextContent('A beach')
})

test('categories narrow the list, and stay chosen', async () => {
  await expect.element(categories).toHaveTextContent('Category (3/3)')
  await categories.click()
  await button('Places').click()
  await button('Animals').click()
  await expect.element(categories).toHaveTextContent('Category (2/3)')
  expect(cards()).toEqual(['AnimalsA fox', 'AnimalsAn owl', 'PlacesA beach', 'PlacesA wood'])
  await button('Close').last().click()
  await button('Open').click()
  await expect.element(button('Places')).toHaveAttribute('aria-pressed', 'true')
  // The chips are in the way: the first tap only puts them away.
  await card('A wood').click()
  await expect.element(button('Places')).not.toBeInTheDocument()
  expect(pressed()).toEqual([])
  await categories.click()
  await button('Winter').click()
  await expect.element(button('All')).toHaveAttribute('aria-pressed', 'true')
  await expect.element(categories).toHaveTextContent('Category (3/3)')
})

test('the edge of a long list tells how far it is scrolled', async () => {
  const thumb = () => document.querySelector('[class*="track"] div')?.getBoundingClientRect()
  await expect.poll(thumb).toBeDefined()
  const { top = 0, height = 0 } = thumb() ?? {}
  expect(height).toBeLessThan(innerHeight / 10)
  card('A beach').element().closest('[class*="list"]')?.scrollBy(0, 100_000)
  await expect.poll(() => thumb()?.top).toBeGreaterThan(top + innerHeight / 3)
  await categories.click()
  await button('Places').click()
  await expect.poll(thumb).toBeUndefined()
})

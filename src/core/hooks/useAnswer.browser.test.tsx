import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { useAnswer } from './useAnswer.ts'

test('an answer stays until the next one, and one that comes too late never shows', async () => {
  const answers = new Map<string, (answer: string) => void>()
  const ask = (question: string) => new Promise<string>((resolve) => answers.set(question, resolve))
  const Show = ({ question }: { question: string }) => <p>{useAnswer(ask, question) ?? 'nothing yet'}</p>

  const { container, rerender } = await render(<Show question="a" />)
  expect(container.textContent).toBe('nothing yet')
  answers.get('a')?.('A')
  await expect.poll(() => container.textContent).toBe('A')

  await rerender(<Show question="b" />)
  await rerender(<Show question="c" />)
  answers.get('b')?.('B')
  await rerender(<Show question="c" />)
  expect(container.textContent).toBe('A')
  answers.get('c')?.('C')
  await expect.poll(() => container.textContent).toBe('C')
})

import { expect, test } from 'vitest'
import { checkStyles } from './checkStyles.ts'

const findLines = async (text: string) => (await checkStyles(text)).errors.map(({ line }) => line)

test.each([
  [
    'what any browser takes',
    'a { color: red !important; margin: 0 auto;; background: url(data:image/png;base64,aGk=) }',
  ],
  ['variables', ':root { --a: { b: c }; --d:; } a { color: var(--a); hanging-punctuation: var(--d) }'],
  ['nested rules', '.a { top: 0; &:hover { left: 0 } > img, .b & { top: 0 } @media (width > 9px) { top: 1px } }'],
  [
    'values of this browser',
    'a { color: oklch(from red l c h / 50%); width: calc(100cqi - env(x)); field-sizing: content }',
  ],
  [
    'what other browsers have',
    'a { hanging-punctuation: first; -moz-foo: bar; width: -moz-available } ::-moz-foo { top: 0 }',
  ],
  ['fonts', '@font-face { font-family: A; src: url(a.woff2) format("woff2") tech(variations); font-weight: 1 999 }'],
  ['animations', '@keyframes a { from { rotate: 0deg } 50.5% { top: 0 } } @-webkit-keyframes a { to { top: 0 } }'],
  ['conditions', '@supports (top: 0) and (not selector(:has(a))) { @container a (width > 9px) { a { top: 0 } } }'],
  ['other rules', '@layer a, b; @page :first { size: A4; @top-left { top: 0 } } @function --a(--b) { result: 1px }'],
  ['texts with brackets', '/* } */ .\\31 0, .a\\{ { content: "{("; background: url({) }'],
])('takes %s', async (_, text) => {
  expect(await checkStyles(text)).toEqual({ valid: true, errors: [] })
})

test.each([
  ['an unknown property and a wrong value', [2, 4], 'a {\n  colr: red; widht: var(--a);\n}\nb { color: rad }'],
  ['a missing semicolon', [2], 'a {\n  color: red\n  top: 0;\n}'],
  ['a missing colon', [1], 'a { color red }\nb { top: 0 }'],
  ['a missing blank', [1], 'a { width: calc(100%-20px) }'],
  ['a bracket too many', [2], 'a { top: 0 }\n}\nb { top: 0 }'],
  ['a rule that never ends', [2], 'a { top: 0 }\nb { top: 0;\nc { top: 0 }'],
  ['a comment that never ends', [2], 'a { top: 0 }\n/* b { top: 0 }\nc { top: 0 }'],
  ['a faulty selector', [1, 2], '..a { top: 0 }\nb { left: red }'],
  ['an unknown rule', [1], '@medai print { a { top: 0 } }'],
  ['a font without a file', [2], '@font-face {\n  src: ulr(a.woff2) }'],
  ['a page', [1], '</style><script>alert(1)</script>'],
])('names the line of %s', async (_, lines, text) => {
  expect(await findLines(text)).toEqual(lines)
})

test.each([
  ['rules', 'a{', '}'],
  ['brackets', 'a{top:calc(', ')'],
  ['selectors', ':not(', ')'],
])('%s within each other without end are a fault, too', async (_, start, end) => {
  // The brackets are balanced, so the depth of 20,000 alone is the fault. It must be an answer for
  // the only line, not an error that is thrown.
  expect(await findLines(start.repeat(20_000) + end.repeat(20_000))).toEqual([1])
})

test('the page goes on while a long text is checked', async () => {
  // A short check goes first, so that whatever only the first one costs stays out of the count.
  await checkStyles('a {}')
  let turns = 0
  // The timer can only tick when the check lets go of the thread, so its turns show how often that
  // happens.
  const timer = setInterval(() => turns++)
  // Ten lengths without a slash are no valid grid, so each of the 2000 lines is a fault of its
  // own.
  const lines = await findLines('a { grid: 1px 1px 1px 1px 1px 1px 1px 1px 1px 1px }\n'.repeat(2000))
  clearInterval(timer)
  expect(lines).toHaveLength(2000)
  expect(turns).toBeGreaterThan(3)
})

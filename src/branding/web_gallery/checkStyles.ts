// Finds the lines of a style sheet that browsers would silently pass over.
import type { Atrule, CssNode, Declaration, List } from '@eslint/css-tree'
import { breathe, now } from '../../core/clock.ts'

export type StyleCheck = { valid: boolean; errors: { line: number }[] }

type Parser = typeof import('@eslint/css-tree')

/** No style sheet needs more levels, and the parser calls itself for each until the memory for that is used up. */
const DEEPEST = 100

/** Milliseconds that the page may stand still. */
const LONGEST = 20

export async function checkStyles(text: string): Promise<StyleCheck> {
  const parser = await import('@eslint/css-tree')
  const { unclosed, tooDeep } = findUnclosed(text, parser)
  const lines = new Set(unclosed)
  if (!tooDeep) {
    const tree = parser.parse(text, { positions: true, parseValue: false })
    let pause = now() + LONGEST
    for (const { fault, line } of judge(tree, parser)) {
      if (fault) lines.add(line)
      if (now() < pause) continue
      await breathe()
      pause = now() + LONGEST
    }
  }
  const errors = [...lines].sort((one, other) => one - other).map((line) => ({ line }))
  return { valid: !errors.length, errors }
}

const pairs = new Map([
  ['(', ')'],
  ['[', ']'],
  ['{', '}'],
])

/** A comment, or the innermost bracket, that doesn't end. Both take in all that follows, and no parser complains. */
function findUnclosed(text: string, { tokenize, tokenTypes }: Parser) {
  const open: { end?: string; start: number }[] = []
  let tooDeep = false
  tokenize(text, (type, start, end) => {
    if (tooDeep) return
    if (type === tokenTypes.Comment && !text.slice(start + 2, end).endsWith('*/')) open.push({ start })
    // Brackets in texts and names are none.
    if (end - start > 1 && type !== tokenTypes.Function) return
    const last = text[end - 1] ?? ''
    if (pairs.has(last)) open.push({ end: pairs.get(last), start })
    else if (open.at(-1)?.end === last) open.pop()
    tooDeep = open.length > DEEPEST
  })
  return { unclosed: open.slice(-1).map(({ start }) => text.slice(0, start).split('\n').length), tooDeep }
}

type Judgement = { fault: boolean; line: number }

/** One rule or declaration after the other. `within` is the rule whose own words they are, such as "font-face". */
function* judge(node: CssNode, parser: Parser, within?: string): Generator<Judgement> {
  const children: Iterable<CssNode> = 'children' in node && node.children ? (node.children as List<CssNode>) : []
  for (const child of children) {
    const line = child.loc?.start.line ?? 1
    // What the parser couldn't read. A second semicolon does no harm.
    if (child.type === 'Raw') yield { fault: child.value.trim() !== ';', line }
    if (child.type === 'Declaration') yield { fault: !isTaken(child, parser, within), line }
    if (child.type === 'Rule') {
      const { prelude, block } = child
      yield { fault: prelude.type === 'Raw' && !CSS.supports(`selector(${prelude.value})`), line }
      yield* judge(block, parser)
    }
    if (child.type === 'Atrule') {
      const known = parser.lexer.getAtrule(child.name)
      const isRead = known && child.prelude?.type !== 'Raw'
      yield { fault: !isRead && !within && !isTakenHere(child, parser), line }
      // What only the browser knows can't be looked into.
      if (child.block && known) yield* judge(child.block, parser, known.descriptors ? known.name : undefined)
    }
  }
}

const PREFIX = /^-[a-z]+-/i
const PREFIXED = /(^|[\s,(])-[a-z]+-[a-z]/i
const CALCULATED = /\b(calc|min|max|clamp)\(/i

/** Guests have all kinds of browsers: it is enough when this one or the parser knows a property or a value. */
function isTaken({ property, value, important }: Declaration, { lexer }: Parser, within?: string) {
  // Such as "!importent".
  if (typeof important === 'string') return false
  if (property.startsWith('--') || PREFIX.test(property)) return true
  const text = value.type === 'Raw' ? value.value : ''
  if (within && !lexer.matchAtruleDescriptor(within, property, text).error) return true
  if (within && readHere(`@${within} { ${property}: ${text} }`)?.style?.length) return true

  const isKnownHere = CSS.supports(property, 'inherit')
  if (!isKnownHere && !lexer.getProperty(property)) return false
  if (CSS.supports(property, text) || PREFIXED.test(text)) return true
  const { error } = lexer.matchProperty(property, text)
  // Other errors say that the value depends on variables.
  if (error) return error.name !== 'SyntaxMatchError' && error.name !== 'SyntaxReferenceError'
  // The parser takes anything in these brackets, also "100%-20px".
  return !(isKnownHere && CALCULATED.test(text))
}

function isTakenHere({ name, prelude }: Atrule, { generate }: Parser) {
  if (PREFIX.test(name)) return true
  const rule = readHere(`@${name} ${prelude ? generate(prelude) : ''} {}`)
  return !!rule && !rule.media?.mediaText.includes('not all')
}

/** The rule as this browser understands it. */
function readHere(text: string) {
  const sheet = new CSSStyleSheet()
  sheet.replaceSync(text)
  return sheet.cssRules[0] as (CSSRule & Partial<CSSMediaRule & CSSFontFaceRule>) | undefined
}

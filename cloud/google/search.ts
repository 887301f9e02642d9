/** What a search asks for, as texts. */
export type Search = Partial<Record<'name' | 'mimeType' | 'parent' | 'trashed', string>>

const text = (name: string) => String.raw`'(?<${name}>(?:[^'\\]|\\.)*)'`
const term = new RegExp(
  String.raw`(?:name *= *${text('name')}|mimeType *= *${text('mimeType')}|${text('parent')} +in +parents|trashed *= *(?<trashed>true|false))(?: +and +(?=\S)|$)`,
  'g',
)

/** Terms that are joined by "and", as Drive writes them. Undefined when it is no such search. */
export function readSearch(query: string): Search | undefined {
  const terms = [...query.matchAll(term)]
  if (terms.map(([found]) => found).join('') !== query) return undefined
  const values = terms.flatMap(({ groups = {} }) => Object.entries(groups).filter(([, value]) => value !== undefined))
  return Object.fromEntries(values.map(([name, value]) => [name, value.replace(/\\(.)/g, '$1')]))
}

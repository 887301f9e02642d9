// Fields of the preferences by their names in tables, where "a.b" is a field of the record in `a`.
import { toCamel } from '../core/values/texts.ts'
import mapping from './mapping.json'

type Fields = Readonly<Record<string, unknown>>

export const readField = (fields: unknown, path: string): unknown =>
  path.split('.').reduce((value, name) => (value as Fields | null | undefined)?.[name], fields)

/** A copy with one field changed. */
export function withField<Record extends object>(fields: Record, path: string, value: unknown): Record {
  const [name = '', ...rest] = path.split('.')
  const inside = (fields as Fields)[name] as object | undefined
  return { ...fields, [name]: rest.length ? withField(inside ?? {}, rest.join('.'), value) : value }
}

const renamed = new Map<string, string[]>(Object.entries(mapping.renamed))

/** The fields that hold a setting of the event. */
export const fieldsOf = (key: string) => renamed.get(key) ?? [toCamel(key)]

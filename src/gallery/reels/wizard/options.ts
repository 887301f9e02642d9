// A look's options: what it asks the operator for, and what they have answered so far. They travel as JSON.
import { parseRecord } from '../../../core/values/json.ts'
import type { SheetFile } from '../../../ui/sheet/types.ts'
import type { MirteloTemplate } from '../records.ts'

type Options = Readonly<Record<string, unknown>>

/** Undefined for what can't be read. */
export const readOptions = ({ options }: Pick<MirteloTemplate, 'options'>) => parseRecord<Options>(options)

export type Field = {
  /** Of the options. */
  number: string
  input: 'text' | 'picture' | 'sound'
  text: string
  file?: SheetFile
  /** What the film says when the field stays empty. */
  example: string
}

/** The numbers of what the options ask for, in their order. */
const listNumbers = (options: Options) =>
  Object.keys(options).flatMap((key) => (key.startsWith('option') && options[key] !== null ? key.slice(6) : []))

/** What the operator can fill in. */
export function templateOptions(options: Options): Field[] {
  return listNumbers(options).flatMap((number) => {
    const input = findInput(options[`type${number}`])
    const [value, example] = [options[`value${number}`], options[`text${number}`]]
    if (!input) return []
    return { number, input, text: toText(value), file: isFile(value) ? value : undefined, example: toText(example) }
  })
}

function findInput(type: unknown): Field['input'] | undefined {
  if (type === 'string') return 'text'
  if (type === 'AUDIO') return 'sound'
  return toText(type).includes('IMAGE') ? 'picture' : undefined
}

export const toText = (value: unknown) => (typeof value === 'string' ? value : '')

export const isFile = (value: unknown): value is SheetFile & { uri: string } =>
  typeof value === 'object' && value !== null && 'uri' in value && typeof value.uri === 'string'

/** Whether everything that is asked for has an answer, also what has no row. */
export const validateFields = (options: Options) =>
  listNumbers(options).every((number) => (options[`value${number}`] ?? '') !== '')

/** The look with another answer. */
export function updateFieldText<Template extends Pick<MirteloTemplate, 'options'>>(
  template: Template,
  number: string,
  value: string | SheetFile,
): Template {
  const options = readOptions(template)
  return options ? { ...template, options: JSON.stringify({ ...options, [`value${number}`]: value }) } : template
}

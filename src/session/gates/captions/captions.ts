// The texts that guests can change on a frame. The operator marks each place for their words with double braces:
// "Love, {{your names climit20}}!" has room for 20 characters.
import type { TemplateLayout } from '../../../core/records.ts'

export type CaptionEntry = NonNullable<TemplateLayout['customTexts']>[number]

/** A piece of a caption: a field for guests, or what stays as it is. */
export interface CaptionPart {
  /** What the field asks for, with its limit. */
  name: string
  /** What the guest has typed. */
  value: string
  isCustom: boolean
}

export const splitCustomText = (text: string): CaptionPart[] =>
  [...text.matchAll(/\{\{(.*?)\}\}|[^{]+/g)].map(([part, name]) =>
    name === undefined ? { name: part, value: part, isCustom: false } : { name, value: '', isCustom: true },
  )

/** How many characters a field takes; undefined without a limit. */
export function extractClimit(name: string) {
  const [, digits] = /climit(\d+)/i.exec(name) ?? []
  return digits === undefined ? undefined : Number.parseInt(digits, 10)
}

/** What a field is called on the screen. */
export const stripClimit = (name: string) => name.replace(/\s*climit\d+\s*/i, ' ').trim()

/** The parts of each entry. Templates come from outside: an entry without a text has none. */
export const splitCaptions = (entries: readonly CaptionEntry[]) =>
  entries.map(({ options }) => splitCustomText(String(options?.text ?? '')))

/** The entries with what was typed. */
export const fillCaptions = (entries: readonly CaptionEntry[], captions: readonly CaptionPart[][]): CaptionEntry[] =>
  entries.map((entry, index) => {
    const text = (captions[index] ?? []).map(({ value }) => value).join('')
    return { ...entry, options: { ...entry.options, text } }
  })

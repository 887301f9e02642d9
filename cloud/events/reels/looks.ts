import { optionsOf, templates } from './film/templates.mjs'

export const formats = ['Portrait', 'Landscape', 'Square'] as const
export type Format = (typeof formats)[number]
export const isFormat = (text: unknown): text is Format => formats.includes(text as Format)

// biome-ignore lint/suspicious/noExplicitAny: typed with the films
export const looks = templates.map((template: any, index: number) => ({
  ...template,
  id: index + 1,
  options: optionsOf(template),
}))

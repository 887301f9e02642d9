/*
 * Turns a look, its answers and the chosen files into the list of form parts for one order. Four
 * parts describe the order as a whole, and ten pairs of a file name and an option follow.
 */
import type { FormPart } from '../../../platform/internet/http.ts'
import type { MirteloTemplate, TemplateFormat } from '../records.ts'
import { type MirteloMediaChoice, MOST_MEDIA } from './choices.ts'
import { isFile, readOptions, toText } from './options.ts'

type Order = {
  template: Pick<MirteloTemplate, 'id' | 'options'>
  format: TemplateFormat
  choices: readonly MirteloMediaChoice[]
  event: { eventID: number | string | null; userToken: string | null }
  /** In milliseconds since 1970. */
  time: number
}

/** The backend expects all fields in this order, however many the look asks for. */
export function createOrderForm({ template, format, choices, event, time }: Order): FormPart[] {
  const options = readOptions(template) ?? {}
  // Counts to the limit and not to the number of choices, so a missing file still gets its part,
  // with an empty value. The first choice fills `media1`.
  const pairs = Array.from({ length: MOST_MEDIA }, (_, index): FormPart[] => {
    const number = index + 1
    const option = { kind: options[`option${number}`], value: options[`value${number}`] }
    return [
      { name: `media${number}`, value: choices[index]?.name ?? '' },
      // No two files have the same name.
      { name: `option${number}`, ...createOption(option, time + index) },
    ]
  })
  return [
    { name: 'id_catalog', value: String(template.id) },
    { name: 'id_event', value: String(event.eventID) },
    { name: 'size', value: format.toLowerCase() },
    { name: 'token', value: String(event.userToken) },
    ...pairs.flat(),
  ]
}

/**
 * An option the look doesn't have is sent as the word `null`, and one without an answer as empty
 * text. With time 1000, a song in option 4 becomes `mirtelo_1003_audio.mp3`.
 */
function createOption({ kind, value }: { kind: unknown; value: unknown }, time: number) {
  if (!kind) return { value: 'null' }
  if (!isFile(value)) return { value: toText(value) }
  const { uri, type = '' } = value
  return { file: uri, fileName: `mirtelo_${time}_${kind === 'AUDIO' ? 'audio.mp3' : nameLogo(type)}`, type }
}

/**
 * A missing type arrives as an empty string and ends up as `.jpg`.
 */
function nameLogo(type: string) {
  if (type.includes('png')) return 'image.png'
  return type.includes('jpeg') ? 'image.jpeg' : 'image.jpg'
}

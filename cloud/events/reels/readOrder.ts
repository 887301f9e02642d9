import { type Format, formats } from './film/makeReel.ts'
import { findLook, type Wish } from './looks.ts'

/** Fields of each kind in a form, whether they are filled or not. */
const FIELDS = 10

export type Order = {
  /** Its id. */
  look: string
  format: Format
  /** Names in the event's folder of the storage. */
  media: string[]
  title: string
  text: string
  hasLogo: boolean
  hasSong: boolean
}

/** What a booth's form asks for; undefined when there is no such look, format or event, or nothing to show. */
export function readOrder(form: FormData, event: string) {
  const readText = (name: string) => {
    const value = form.get(name)
    return typeof value === 'string' ? value : ''
  }
  const id = readText('id_catalog')
  const look = findLook(id)
  const format = findFormat(readText('size'))
  const media = Array.from({ length: FIELDS }, (_, index) => readText(`media${index + 1}`)).filter(Boolean)
  if (!look || !format || !media.length || readText('id_event') !== event) return undefined

  const nameField = (wish: Wish) => `option${look.asks.indexOf(wish) + 1}`
  const readFile = (wish: Wish) => {
    const value = form.get(nameField(wish))
    return value instanceof File ? value : undefined
  }
  const [logo, song] = [readFile('logo'), readFile('song')]
  const [title, text] = [readText(nameField('title')), readText(nameField('text'))]
  const order: Order = { look: id, format, media, title, text, hasLogo: Boolean(logo), hasSong: Boolean(song) }
  return { look, order, logo, song }
}

/** Booths list looks for a "Portrait" and order one that is "portrait". */
export const findFormat = (named: string) => formats.find((format) => format.toLowerCase() === named.toLowerCase())

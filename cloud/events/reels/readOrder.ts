import { isFormat, looks } from './looks.ts'

const MOST = 10

/** What a booth's form asks for; undefined when nothing can be made of it. */
export async function readOrder(form: FormData, event: string) {
  const size = String(form.get('size'))
  const format = size.charAt(0).toUpperCase() + size.slice(1)
  // biome-ignore lint/suspicious/noExplicitAny: typed with the films
  const look = looks.find(({ id }: any) => String(id) === form.get('id_catalog'))
  const fields = Array.from({ length: MOST }, (_, index) => index + 1)
  const media = fields.flatMap((field) => String(form.get(`media${field}`) ?? '') || [])
  if (!look || !isFormat(format) || form.get('id_event') !== event || !media.length) return undefined
  const wishes: Record<string, FormDataEntryValue> = {}
  for (const [index, name] of look.asks.entries()) wishes[name] = form.get(`option${index + 1}`) || ''
  const read = (name: string) => (typeof wishes[name] === 'string' ? (wishes[name] as string) : '') || look.sample[name]
  return { event, look: look.id as number, format, media, title: read('title'), text: read('text') }
}

export type Order = NonNullable<Awaited<ReturnType<typeof readOrder>>>

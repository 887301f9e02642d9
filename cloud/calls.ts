import { appendFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

/** A call that a service was sent, without its headers: they hold credentials. */
export type Sent = {
  at: string
  method: string
  /** Below the service's address. */
  path: string
  query?: Record<string, string>
  /** Texts, forms and JSON as they are; of a file only its name, type and size. */
  body?: unknown
  /** What the service answered; missing when it kept silent. */
  status?: number
}

const kept = 500

const secrets = /("(?:code|password|passcode|client_secret|device_code|refresh_token)":")(?:[^"\\]|\\.)+/g

/** The last calls of a service. Tokens in an address or a form are credentials, too, as are application ids and passcodes. */
export function openCalls(path: string) {
  const calls = openRecords<Sent>(path)
  const hideTokens = (text: string) =>
    text.replace(/((?:access_token|app_id|user_token)(?:=|":"))[^&"]+/g, '$1…').replace(secrets, '$1…')
  return { ...calls, add: (call: Sent) => calls.add(JSON.parse(hideTokens(JSON.stringify(call)))) }
}

/** The last records of something, in a file with a line for each, so that a restart keeps them. */
export function openRecords<One>(path: string) {
  mkdirSync(dirname(path), { recursive: true })
  let records = read<One>(path)
  return {
    all: (): readonly One[] => records,
    add(record: One) {
      records.push(record)
      appendFileSync(path, `${JSON.stringify(record)}\n`)
      if (records.length < 2 * kept) return
      records = records.slice(-kept)
      writeFileSync(path, records.map((one) => `${JSON.stringify(one)}\n`).join(''))
    },
    clear() {
      records = []
      writeFileSync(path, '')
    },
  }
}

function read<One>(path: string): One[] {
  let text = ''
  try {
    text = readFileSync(path, 'utf8')
  } catch {
    // Nothing was sent yet.
  }
  return text.split('\n').flatMap((line) => {
    try {
      return [JSON.parse(line) as One]
    } catch {
      // The last line may be torn.
      return []
    }
  })
}

/** What a call's body says, in a form to read and to compare. Whoever answers can still read it. */
export async function describeBody(request: Request) {
  const type = request.headers.get('content-type') ?? ''
  try {
    if (type.includes('json')) return (await request.clone().json()) as unknown
    if (type.includes('form')) return describeForm(await request.formData())
    if (type.startsWith('text/')) return await request.clone().text()
  } catch {
    // It isn't what it says it is.
  }
  const size = Number(request.headers.get('content-length'))
  return size ? { type, size } : undefined
}

/** A name that comes several times gets a list. */
function describeForm(form: FormData) {
  const describe = (value: FormDataEntryValue) =>
    typeof value === 'string' ? value : { name: value.name, type: value.type, size: value.size }
  return Object.fromEntries(
    [...new Set(form.keys())].map((name) => {
      const values = form.getAll(name).map(describe)
      return [name, values.length > 1 ? values : values[0]]
    }),
  )
}

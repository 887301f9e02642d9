// Bodies of several parts, written while they are sent: no film has to fit into memory.
import { randomUUID } from 'node:crypto'
import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'

export type Part = {
  /** With their values as they are sent. */
  headers: Record<string, string>
  /** In bytes, as sent. */
  size: number
  read: () => Iterable<Uint8Array> | AsyncIterable<Uint8Array>
}

export function writeMultipart(kind: 'form-data' | 'related', parts: readonly Part[]) {
  const boundary = randomUUID()
  const heads = parts.map(({ headers }) => {
    const lines = Object.entries(headers).map(([name, value]) => `${name}: ${value}\r\n`)
    return Buffer.from(`--${boundary}\r\n${lines.join('')}\r\n`)
  })
  const lineEnd = Buffer.from('\r\n')
  const end = Buffer.from(`--${boundary}--\r\n`)
  async function* write() {
    for (const [position, part] of parts.entries()) {
      yield heads[position] as Buffer
      yield* part.read()
      yield lineEnd
    }
    yield end
  }
  const sizes = [...heads.map(({ length }) => length), ...parts.map(({ size }) => size + lineEnd.length)]
  return {
    type: `multipart/${kind}; boundary=${boundary}`,
    size: sizes.reduce((sum, size) => sum + size, end.length),
    write,
  }
}

export function textPart(headers: Part['headers'], text: string | Uint8Array): Part {
  const content = Buffer.from(text)
  return { headers, size: content.length, read: () => [content] }
}

/** The path is a real one. */
export async function filePart(headers: Part['headers'], path: string): Promise<Part> {
  const { size } = await stat(path)
  return { headers, size, read: () => createReadStream(path) }
}

export async function base64Part(headers: Part['headers'], path: string): Promise<Part> {
  const { size, read } = await filePart({}, path)
  return {
    headers: { 'Content-Transfer-Encoding': 'base64', ...headers },
    size: Math.ceil(size / 3) * 4,
    read: () => encode(read()),
  }
}

/** Three bytes become four letters: what is left of a piece begins the next one. */
async function* encode(pieces: ReturnType<Part['read']>) {
  let rest: Uint8Array = Buffer.alloc(0)
  for await (const piece of pieces) {
    const bytes = Buffer.concat([rest, piece])
    const end = bytes.length - (bytes.length % 3)
    rest = bytes.subarray(end)
    yield Buffer.from(bytes.toString('base64', 0, end), 'latin1')
  }
  yield Buffer.from(Buffer.from(rest).toString('base64'), 'latin1')
}

/** As browsers write the names of fields and files. */
export function nameField(name: string, fileName?: string) {
  const quote = (text: string) =>
    `"${text.replace(/[\r\n"]/g, (character) => `%${character.charCodeAt(0).toString(16).toUpperCase().padStart(2, '0')}`)}"`
  const file = fileName === undefined ? '' : `; filename=${quote(fileName)}`
  return { 'Content-Disposition': `form-data; name=${quote(name)}${file}` }
}

// JSON texts from outside. A broken one must not stop whoever reads it.

function parse(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? '')
  } catch {
    return undefined
  }
}

/** The entries of a list; none when the text holds no list. */
export function parseList<Entry>(text: string | null | undefined): Entry[] {
  const list = parse(text)
  return Array.isArray(list) ? list.filter((entry) => entry != null) : []
}

/** A record; undefined when the text holds none. */
export function parseRecord<Fields extends object>(text: string | null | undefined): Fields | undefined {
  const record = parse(text)
  return typeof record === 'object' && record && !Array.isArray(record) ? (record as Fields) : undefined
}

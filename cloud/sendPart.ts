/** Answers with a file, or the part of it that was asked for: phones play a film only when they can ask for parts. */
export function sendPart(content: Uint8Array, range: string | null, init: Record<string, string>) {
  const headers = new Headers({ ...init, 'accept-ranges': 'bytes' })
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? []
  const part = from ? content.subarray(Number(from), to ? Number(to) + 1 : undefined) : content
  headers.set('content-length', String(part.length))
  if (from) headers.set('content-range', `bytes ${from}-${Number(from) + part.length - 1}/${content.length}`)
  return new Response(new Uint8Array(part), { status: from ? 206 : 200, headers })
}

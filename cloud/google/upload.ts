/**
 * Splits the body of an upload into its parts, each with its type and its decoded content.
 * `takeApart` searches the raw bytes for the boundaries, since a picture would not survive being
 * turned into text, and hands what lies between two of them to `readPart`.
 */
type Part = { type: string; content: Buffer }

/** The parts of a multipart body. */
export function takeApart(contentType: string, body: Buffer): Part[] {
  const [, quoted, plain] = /boundary=(?:"([^"]+)"|([^;\s]+))/i.exec(contentType) ?? []
  const boundary = Buffer.from(`\r\n--${quoted ?? plain}`)
  // The first boundary has no line above it.
  const text = Buffer.concat([Buffer.from('\r\n'), body])
  const parts: Part[] = []
  let start = text.indexOf(boundary)
  for (;;) {
    const end = text.indexOf(boundary, start + 1)
    if (start < 0 || end < 0) return parts
    // The 2 skips the line break after the boundary. The closing boundary starts like the others,
    // so it ends the last part, and the next search finds nothing.
    parts.push(readPart(text.subarray(start + boundary.length + 2, end)))
    start = end
  }
}

function readPart(part: Buffer): Part {
  // An empty line parts headers from content; its two line breaks are the 4 bytes skipped below.
  const end = part.indexOf('\r\n\r\n')
  const headers = part.toString('latin1', 0, end)
  const content = part.subarray(end + 4)
  return {
    type: /^content-type: *([^;\r\n]+)/im.exec(headers)?.[1] ?? '',
    content: /^content-transfer-encoding: *base64/im.test(headers)
      ? Buffer.from(content.toString('latin1'), 'base64')
      : content,
  }
}

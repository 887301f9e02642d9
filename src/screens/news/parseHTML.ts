/** What the preview makes of the inside of a paragraph, one after the other. */
const changes: readonly [found: string | RegExp, put: string][] = [
  [/<br\s*\/?>/gi, ' '],
  [/<img[^>]*>/gi, ''],
  [/&lt;img[^&]*&gt;/gi, ''],
  [/<[^>]*>/g, ''],
  ['&iacute;', 'í'],
  ['&aacute;', 'á'],
  ['&eacute;', 'é'],
  ['&oacute;', 'ó'],
  ['&uacute;', 'ú'],
  ['&ntilde;', 'ñ'],
  ['&amp;', '&'],
  ['&quot;', '"'],
  ['&lt;', '<'],
  ['&gt;', '>'],
  ['&#39;', "'"],
  ['&nbsp;', ' '],
  [/\s+/g, ' '],
]

/** The plain text of a message for a list: its paragraphs and headings, a line each. */
export const parseHTML = (message: string) =>
  Array.from(message.matchAll(/<(p|h[123])>(.*?)<\/\1>/gi), ([, , inside = '']) =>
    changes.reduce((text, [found, put]) => text.replaceAll(found, put), inside).trim(),
  )
    .filter(Boolean)
    .join('\n')

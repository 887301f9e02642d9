/** A stretch of plain text, or a phrase that opens a legal page. */
export type TextPart = { text: string; page?: 'TERMS' | 'PRIVACY' }

/** Every wording that becomes a link. */
const pages: Record<string, TextPart['page']> = {
  't:Terms and Conditions': 'TERMS',
  't:Términos y Condiciones': 'TERMS',
  't:Termos e Condições': 'TERMS',
  'p:Privacy Policy': 'PRIVACY',
  'p:Política de Privacidad': 'PRIVACY',
  'p:Política de Privacidade': 'PRIVACY',
}

/** Splits a text at its tags for the legal pages. A tagged phrase in any other wording is left out. */
export function splitAtLinks(text: string): TextPart[] {
  const parts: TextPart[] = []
  let end = 0
  for (const found of text.matchAll(/<link-([tp])>(.*?)<\/link-\1>/g)) {
    const [tagged, kind, phrase = ''] = found
    if (found.index > end) parts.push({ text: text.slice(end, found.index) })
    const page = pages[`${kind}:${phrase}`]
    if (page) parts.push({ text: phrase, page })
    end = found.index + tagged.length
  }
  if (end < text.length) parts.push({ text: text.slice(end) })
  return parts
}

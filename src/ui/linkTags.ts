// Some texts hold a tagged phrase each for the terms and for the privacy policy.

type LegalPage = 'TERMS' | 'PRIVACY'
type Language = 'EN' | 'ES' | 'PT'

/** A stretch of plain text, or a phrase that opens the page under this name of the configuration. */
export type TextPart = { text: string; page?: `${LegalPage}_URL_${Language}` }

/** Every wording that becomes a link. */
const pages: Record<string, LegalPage> = {
  't:Terms and Conditions': 'TERMS',
  't:Términos y Condiciones': 'TERMS',
  't:Termos e Condições': 'TERMS',
  'p:Privacy Policy': 'PRIVACY',
  'p:Política de Privacidad': 'PRIVACY',
  'p:Política de Privacidade': 'PRIVACY',
}

const languages: Record<string, Language> = { 'es-ES': 'ES', 'pt-BR': 'PT' }

/** Splits a text at its tags. A tagged phrase in any other wording is left out. */
export function splitAtLinks(text: string, languageCode: string): TextPart[] {
  const parts: TextPart[] = []
  let end = 0
  for (const found of text.matchAll(/<link-([tp])>(.*?)<\/link-\1>/g)) {
    const [tagged, kind, phrase = ''] = found
    if (found.index > end) parts.push({ text: text.slice(end, found.index) })
    const page = pages[`${kind}:${phrase}`]
    if (page) parts.push({ text: phrase, page: `${page}_URL_${languages[languageCode] ?? 'EN'}` })
    end = found.index + tagged.length
  }
  if (end < text.length) parts.push({ text: text.slice(end) })
  return parts
}

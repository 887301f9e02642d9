/** A numbered point, or a paragraph without a number. */
export type ConsentLine = { number?: string; text: string }

/** The event's consent text, line by line. A text of digits arrives as a number. */
export const getConsentDescription = (text: string | number | null | undefined): ConsentLine[] =>
  String(text ?? '')
    .replace(/\r\n?/g, '\n')
    .replaceAll('\t', ' ')
    .split('\n')
    .filter((line) => line.trim())
    .map((line) => {
      const [, number, point] = /^(\d+)[.)]\s*(\S.*)$/s.exec(line) ?? []
      return point ? { number, text: point.trimEnd() } : { text: line }
    })

import { PageSizes, PDFDocument, type PDFFont, rgb, StandardFonts } from 'pdf-lib'

const [WIDTH, HEIGHT] = PageSizes.A4
const MARGIN = 50
const LINE_WIDTH = WIDTH - 2 * MARGIN
const FIRST_LINE = HEIGHT - 115

/** Answers a PDF in base64, with as many pages as the lines need. */
export async function drawReport(lines: readonly string[]) {
  const document = await PDFDocument.create()
  const body = await document.embedFont(StandardFonts.Helvetica)
  const bold = await document.embedFont(StandardFonts.HelveticaBold)
  const known = new Set(body.getCharacterSet())
  const fits = (text: string) => body.widthOfTextAtSize(text, 12) <= LINE_WIDTH

  let page = createPage(document, bold, body)
  let y = FIRST_LINE
  for (const line of lines) {
    for (const part of wrap(onlyKnown(line, known), fits)) {
      if (y <= MARGIN) {
        page = createPage(document, bold, body)
        y = FIRST_LINE
      }
      page.drawText(part, { x: MARGIN, y })
      y -= 14
    }
    y -= 7
  }
  return document.saveAsBase64()
}

/** A page with its frame and title, ready for lines. */
function createPage(document: PDFDocument, bold: PDFFont, body: PDFFont) {
  const page = document.addPage([WIDTH, HEIGHT])
  for (const y of [HEIGHT - MARGIN, MARGIN])
    page.drawLine({ start: { x: MARGIN, y }, end: { x: WIDTH - MARGIN, y }, thickness: 1 })
  page.drawRectangle({ x: MARGIN, y: HEIGHT - 90, width: LINE_WIDTH, height: 30, color: rgb(0.95, 0.95, 0.95) })
  const title = 'Sharing data'
  const x = (WIDTH - bold.widthOfTextAtSize(title, 22)) / 2
  page.drawText(title, { x, y: HEIGHT - 82.5, size: 22, font: bold })
  // Named with each text, the font would be listed anew each time.
  page.setFont(body)
  page.setFontSize(12)
  return page
}

/** The fonts that every reader has know Western letters alone, and refuse a text with others. */
const onlyKnown = (text: string, known: ReadonlySet<number>) =>
  Array.from(text.normalize('NFC'), (letter) => (known.has(letter.codePointAt(0) as number) ? letter : '?')).join('')

/** Breaks a line at its blanks. A word that is too long for any line is broken after its commas. */
function wrap(line: string, fits: (text: string) => boolean) {
  const words = line.split(/(?= )/).flatMap((word) => (fits(word.trimStart()) ? word : word.split(/(?<=,)/)))
  const lines: string[] = []
  let current = ''
  for (const word of words) {
    if (current && !fits(current + word)) {
      lines.push(current)
      current = word.trimStart()
    } else current += word
  }
  return [...lines, current]
}

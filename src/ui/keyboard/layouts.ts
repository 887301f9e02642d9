// The keys of the on-screen keyboards, row by row. A single character types itself, a word names a key that does
// something, and an empty text leaves its place free.
type Rows = readonly (readonly string[])[]

export type KeyboardLayout = {
  rows: Rows
  /** What stands in their place after a tap on the key of that name. */
  symbols?: Rows
  accents?: Rows
  /** Ten keys fit side by side. Others fill the width. */
  small?: boolean
}

/** Digits and last row stay. `spare` stands where letters have shift, which symbols don't need. */
function typewriter(lastRow: readonly string[], spare: string): KeyboardLayout {
  const between = (...rows: string[][]) => [[...'1234567890'], ...rows, lastRow]
  return {
    small: true,
    rows: between([...'qwertyuiop'], [...'asdfghjkl@'], ['shift', ...'zxcvbnm.', 'delete']),
    symbols: between([...'!?,:;/+=#&'], [...'$%*\'"`()<>'], [spare, ...'[]{}\\|^~', 'delete']),
    accents: between([...'àáâãäæçèéê'], [...'ëíîïñóôõöœ'], ['shift', ...'ùúûüÿ¿¡€', 'delete']),
  }
}

/** For addresses and short texts of guests. */
export const letters = typewriter(['symbols', 'back', 'forward', 'space', '-', '_'], 'accents')

/** For phone numbers and codes. */
export const numbers: KeyboardLayout = { rows: [[...'123'], [...'456'], [...'789'], ['', '0', 'delete']] }

const anyText = typewriter(['symbols', 'accents', 'back', 'forward', 'space', '-', 'hide', 'enter'], '_')

const numberPad = (left: string, right: string): KeyboardLayout => ({
  rows: [
    [...'123', 'delete'],
    [...'456', ''],
    [...'789', 'hide'],
    [left, '0', right, 'enter'],
  ],
})

const pads: Record<string, KeyboardLayout | undefined> = {
  numeric: numberPad('', ''),
  decimal: numberPad('-', '.'),
  number: numberPad('-', '.'),
  tel: numberPad('+', ''),
}

/** What a text field takes, as it tells the system's keyboards too. */
export const layoutFor = ({ inputMode, type }: { inputMode: string; type: string }) =>
  pads[inputMode || type] ?? anyText

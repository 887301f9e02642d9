// What somebody types on the keypad.

/** How many digits each kind of code has. */
export const lengths = { passcode: { least: 5, most: 5 }, pin: { least: 4, most: 8 } }

export type CodeKind = keyof typeof lengths

export type Entry = {
  readonly digits: string /** The last code was, and nothing has been typed since. */
  readonly wrong?: boolean
}

export const noEntry: Entry = { digits: '' }
export const wrongEntry: Entry = { digits: '', wrong: true }

export const isFull = ({ digits }: Entry, kind: CodeKind) => digits.length >= lengths[kind].most

export const withDigit = (entry: Entry, digit: string, kind: CodeKind): Entry =>
  isFull(entry, kind) ? entry : { digits: entry.digits + digit }

export const withoutLast = ({ digits }: Entry): Entry => ({ digits: digits.slice(0, -1) })

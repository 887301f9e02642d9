// The keys of the on-screen keyboards, row by row. A single character types itself, a word names a key that does
// something, and an empty text leaves its place free.
export type KeyboardLayout = {
  rows: readonly (readonly string[])[]
  /** Ten keys fit side by side. Others fill the width. */
  small?: boolean
}

/** For addresses and short texts. */
export const letters: KeyboardLayout = {
  small: true,
  rows: [
    [...'1234567890'],
    [...'qwertyuiop'],
    [...'asdfghjkl@'],
    ['shift', ...'zxcvbnm.', 'delete'],
    ['back', 'forward', 'space', '-', '_'],
  ],
}

/** For phone numbers and codes. */
export const numbers: KeyboardLayout = { rows: [[...'123'], [...'456'], [...'789'], ['', '0', 'delete']] }

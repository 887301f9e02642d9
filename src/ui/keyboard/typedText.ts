/** What is in a text field, and before which of its characters the next one comes. */
export type TypedText = { readonly text: string; readonly cursor: number }

export const nothingTyped: TypedText = { text: '', cursor: 0 }

export const addLetter = ({ text, cursor }: TypedText, letter: string): TypedText => ({
  text: text.slice(0, cursor) + letter + text.slice(cursor),
  cursor: cursor + letter.length,
})

export const removeLetter = ({ text, cursor }: TypedText): TypedText => ({
  text: text.slice(0, Math.max(0, cursor - 1)) + text.slice(cursor),
  cursor: Math.max(0, cursor - 1),
})

export const moveBack = ({ text, cursor }: TypedText): TypedText => ({ text, cursor: Math.max(0, cursor - 1) })

export const moveForward = ({ text, cursor }: TypedText): TypedText => ({
  text,
  cursor: Math.min(text.length, cursor + 1),
})

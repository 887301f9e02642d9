// Small changes and tests of texts.

/** "ANNA" and "anna" become "Anna". */
export const capitalize = <Text extends string | null | undefined>(text: Text) =>
  (text ? text.charAt(0).toUpperCase() + text.slice(1).toLowerCase() : text) as Text extends string ? string : Text

/**
 * The name of the preferences field for a backend setting: "timeout_sharing" becomes "timeoutSharing". A separator counts
 * only before a letter. Spaced, "mothers_day" becomes "mothers Day", for display.
 */
export const toCamel = (key: string, spaced = false) =>
  key.replace(/[-_]([a-z])/gi, (_, letter: string) => (spaced ? ' ' : '') + letter.toUpperCase())

/** The folder of a theme or an experience, by its key in the preferences: "wedding_1" lies in "Wedding 1". */
export const getThemeName = (key: string) => toCamel(capitalize(key), true).replace('_', ' ')

/** For searching: who types in a hurry leaves out capitals, accents and hyphens. */
export const simplify = (text: string | null | undefined) =>
  (text ?? '')
    .normalize('NFD')
    .replace(/[\p{M}-]/gu, '')
    .toLowerCase()

export const validateEmail = (text: string) => /^[^\s@]+@[^\s@.,]+(\.[^\s@.,]+)+$/.test(text)

export const removeSpecialCharacters = (text: string) => text.replace(/[^a-z0-9]/gi, '')

/** A name from outside as that of one file or folder, whatever it holds. */
export const safeName = (name: number | string) =>
  String(name)
    .replace(/[/\\\0]/g, '_')
    .replace(/^\.{0,2}$/, '_')

/** For file names in requests. "%" stays as it is, so this is no general encoding of addresses. */
export const encodeFileName = (name: string) =>
  name.replace(/[!'()*"; ]/g, (character) => `%${character.charCodeAt(0).toString(16).toUpperCase()}`)

/** Decodes a whole address, in which encoded separators stay encoded. Throws a URIError at a "%" that begins no code. */
export const decodeFileName = (text: string) => decodeURI(text)

type Id = number | string | null | undefined

/** Ids arrive as numbers and as texts. */
export const isSameId = (one: Id, other: Id) => String(one) === String(other)

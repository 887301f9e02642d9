/** The parts of "#591FE2" or "591FE2", each from 0 to 255. Throws for anything else. */
export function hexToRgb(color: string) {
  const digits = /^#?([\da-f]{6})$/i.exec(color)?.[1]
  if (!digits) throw new Error(`Invalid hex color: ${color}`)
  const part = (position: number) => Number.parseInt(digits.slice(position, position + 2), 16)
  return { r: part(0), g: part(2), b: part(4) }
}

/** A colour code with all its digits: "#fe0" becomes "#ffee00". Nothing for what is no code of 3, 6 or 8 digits. */
export function readHex(text: string) {
  if (/^#[\da-f]{3}$/i.test(text)) return text.replace(/[^#]/g, '$&$&')
  return /^#([\da-f]{6}|[\da-f]{8})$/i.test(text) ? text : undefined
}

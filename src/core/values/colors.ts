/** The parts of "#591FE2" or "591FE2", each from 0 to 255. Throws for anything else. */
export function hexToRgb(color: string) {
  const digits = /^#?([\da-f]{6})$/i.exec(color)?.[1]
  if (!digits) throw new Error(`Invalid hex color: ${color}`)
  const part = (position: number) => Number.parseInt(digits.slice(position, position + 2), 16)
  return { r: part(0), g: part(2), b: part(4) }
}

// The print box may list a paper under another name than the booth's.

const turn = (size: string) => size.replace(/^([^x]*)x([^x]*).*/s, '$2x$1')

/** All names of a paper, its own first: turned, with its "split" set apart, and with the point in its inches. */
export function generateSizeAliases(size: string) {
  const apart = size.replace(/(?<!\s)split$/i, ' split')
  const split = apart === size ? [] : [apart, `${turn(apart).replace(/\s*split(?=x)/, '')} split`]
  const inches = size.toLowerCase() === '5x35' ? ['5x3,5', '5x3.5', '3,5x5', '3.5x5'] : []
  return [...new Set([size, turn(size), ...split, ...inches])]
}

/** The name under which the box offers a paper. One that it doesn't offer is printed on its usual one. */
export const choosePageSize = (wanted: string, offered: readonly string[]) =>
  generateSizeAliases(wanted).find((size) => offered.includes(size)) ?? '6x4'

// Looks for photos, as colour matrices of 20 numbers, row by row.
import { notBuilt } from '../platform/notBuilt.ts'

export function oldEffect(): number[] | null {
  notBuilt('oldEffect')
  return null
}

export function enhanceEffect(): number[] | null {
  notBuilt('enhanceEffect')
  return null
}

// Looks for photos, as colour matrices of 20 numbers: rows for red, green, blue and alpha, each with an offset at its
// end, where 1 is the full colour.
import type { Preferences } from '../preferences.ts'
import filters from './colorFilters.json'
import matrices from './colorMatrices.json'

type Operation = { name: string; amount?: number }
/** The matrix is the sum of the constant and the slope times the amount; a rotation's depend on its angle in radians. */
type Generator = { constant: number[]; slope?: number[]; cos?: number[]; sin?: number[] }

const generators: Record<string, Generator | undefined> = matrices

function create({ name, amount = 1 }: Operation): number[] {
  const { constant = [], slope, cos, sin } = generators[name] ?? {}
  return constant.map(
    (value, index) =>
      value +
      amount * (slope?.[index] ?? 0) +
      Math.cos(amount) * (cos?.[index] ?? 0) +
      Math.sin(amount) * (sin?.[index] ?? 0),
  )
}

/** One matrix that does what all of them do, the first one first. The empty list changes nothing. */
const concatenate = (chain: readonly (readonly number[])[]): number[] =>
  chain.reduce<number[]>((done, next) => (done.length ? multiply(next, done) : [...next]), [])

function multiply(after: readonly number[], before: readonly number[]) {
  return after.map((offset, index) => {
    const column = index % 5
    const row = after.slice(index - column, index - column + 4)
    const sum = row.reduce((sum, factor, channel) => sum + factor * (before[channel * 5 + column] ?? 0), 0)
    return column === 4 ? sum + offset : sum
  })
}

const compose = (operations: Operation[]) => concatenate(operations.map(create))

export const glamEffect = () => compose(filters.looks.glamEffect)
export const oldEffect = () => compose(filters.looks.oldEffect)
export const enhanceEffect = () => compose(filters.looks.enhanceEffect)
export const defaultColorFilter = () => compose(filters.looks.defaultColorFilter)

/** The colour filters that an operator can choose, by their numbers. */
export const colorFilterPresets = filters.presets.map(({ id, operations }) => ({ id, filter: compose(operations) }))

// The amounts come from sliders between 0 and 1.
export const blackwhiteEffect = (amount: number) => create({ name: 'grayscale', amount })
export const hueEffect = (amount: number) => create({ name: 'hueRotate', amount })
export const saturateEffect = (amount: number) => create({ name: 'saturate', amount: replaceRange(amount) })
export const brightnessEffect = (amount: number) => create({ name: 'brightness', amount: replaceRange(amount) })
export const contrastEffect = (amount: number) => create({ name: 'contrast', amount: replaceRange(amount) })

/** The factor for a slider's amount: such effects only add. The text keeps 0.3 from becoming 1.2999999999999998. */
export const replaceRange = (amount: number) => (amount === 1 ? 2 : Number(String(amount).replace('0', '1')))

type Chosen = Pick<Preferences, 'selectedPhotoFilters'>

/** What the operator has chosen for photos, as one matrix; the empty list when nothing is on. */
export function photoColorChain({ selectedPhotoFilters: filters }: Chosen): number[] {
  const adjust = (on: unknown, [amount]: readonly number[] = [], effect: (amount: number) => number[]) =>
    on && amount ? effect(amount) : null
  return concatenate(
    [
      filters.colorFilter,
      filters.old,
      adjust(filters.blackwhite, filters.blackwhitePercentage, blackwhiteEffect),
      filters.glam && blackwhiteEffect(1),
      filters.enhance,
      adjust(filters.hue, filters.huePercentage, hueEffect),
      adjust(filters.saturate, filters.saturatePercentage, saturateEffect),
      adjust(filters.brightness, filters.brightnessPercentage, brightnessEffect),
      adjust(filters.contrast, filters.contrastPercentage, contrastEffect),
    ].filter((matrix) => !!matrix),
  )
}

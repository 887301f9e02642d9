// How quickly the booth answers guests, beside what the bare work takes without the booth. Each file in bench/ is an area.
import { env } from 'node:process'
import setUpBrowser from './browser.ts'
import openClouds from './clouds.ts'
import type { Goal, Note } from './measured.ts'

type Area = { goals: Record<string, Goal>; measure: (note: Note) => Promise<void> }

const files = import.meta.glob<Area>('./bench/*.ts', { eager: true, import: 'default' })
const areas = new Map(Object.entries(files).map(([file, area]) => [file.replace(/.*\/|\.ts$/g, ''), area]))

/** For one area, also on a busy machine. */
const LONGEST = 10 * 60_000

const median = (times: number[] = []) => times.sort((one, other) => one - other)[times.length >> 1] ?? Number.NaN
const show = (milliseconds: number) => milliseconds.toFixed(milliseconds < 10 ? 1 : 0)

/** Measures these areas, or all. */
export default async function bench(wanted: string[]) {
  const unknown = wanted.filter((name) => !areas.has(name))
  if (unknown.length > 0) throw new Error(`There is no ${unknown.join(', ')}, only ${[...areas.keys()].join(', ')}`)
  const closers = [await openClouds(), await setUpBrowser()]
  // Pages are built for people, while this file was loaded for development.
  env.NODE_ENV = 'production'
  for (const [name, area] of areas) if (wanted.length === 0 || wanted.includes(name)) await measure(area)
  for (const close of closers.reverse()) await close?.()
}

async function measure({ goals, measure }: Area) {
  const giveUp = () => {
    throw new Error('The booth no longer answers')
  }
  const limit = setTimeout(giveUp, LONGEST)
  const times: Record<string, number[]> = {}
  await measure((what, milliseconds) => {
    times[what] = [...(times[what] ?? []), milliseconds]
  })
  clearTimeout(limit)

  for (const [what, given] of Object.entries(goals)) {
    const [bare, allowed] = Array.isArray(given) ? given : [given, 2]
    const goal = typeof bare === 'string' ? allowed * median(times[bare]) : bare
    const time = `${show(median(times[what]))} ms`
    console.log(`${what.padEnd(48)} ${time.padStart(8)}${goal ? `   (goal: ${show(goal)} ms)` : ''}`)
  }
}

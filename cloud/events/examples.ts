import type { Event, OldEvent } from './event.ts'

/** By the names of their files. */
const byName = <One>(modules: Record<string, One>) =>
  new Map(Object.entries(modules).map(([path, event]) => [path.replace(/.*\/|\.ts$/g, ''), event]))

export const examples = byName(import.meta.glob<Event>('./examples/*.ts', { eager: true, import: 'default' }))
export const oldExamples = byName(import.meta.glob<OldEvent>('./examples/old/*.ts', { eager: true, import: 'default' }))

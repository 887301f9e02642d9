import type { Event, OldEvent } from './event.ts'

/** By the names of their files. The demos have the lowest ids, so they come first. */
const byName = <One>(modules: Record<string, One>, idOf: (event: One) => number) =>
  new Map(
    Object.entries(modules)
      .sort(([, one], [, other]) => idOf(one) - idOf(other))
      .map(([path, event]) => [path.replace(/.*\/|\.ts$/g, ''), event]),
  )

export const examples = byName(
  import.meta.glob<Event>('./examples/*.ts', { eager: true, import: 'default' }),
  ({ id }) => id,
)
export const oldExamples = byName(
  import.meta.glob<OldEvent>('./examples/old/*.ts', { eager: true, import: 'default' }),
  ({ description }) => description.event.id,
)

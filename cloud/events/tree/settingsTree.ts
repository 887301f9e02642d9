// The settings tree that an event is sent with: the complete one with the event's own values, in its language.
import type { EventDataNode } from '../../../src/core/records.ts'
import { buildNodes, defaultTree } from '../../../src/core/tree/defaultTree.ts'
import { listNodes } from '../../../src/core/tree/settingsTree.ts'
import type { Event } from '../event.ts'

type Values = {
  settings: Event['settings']
  /** Puts a file on offer, and answers how settings name it. */
  offer: (name: string) => { id: number; filename: string }
}

type Options = Values & {
  /** The text under a key, or the key itself. */
  t: (key: string) => string
}

/** All settings that there are, with what they hold. */
const options = new Map(listNodes(defaultTree).map(({ key, option }) => [key, option]))

/** The event's own values, by key, as its tree holds them. */
export function buildValues({ settings, offer }: Values) {
  const unknown = Object.keys(settings).filter((key) => !options.has(key))
  if (unknown.length) throw new Error(`there are no such settings: ${unknown.join(', ')}`)
  const build = (key: string) => {
    const value = settings[key]
    if (typeof value === 'function') return JSON.stringify(value((name) => offer(name).id))
    return options.get(key) === 'file' ? JSON.stringify([value].flat().map(String).map(offer)) : String(value)
  }
  // In the tree's order: tests and booths know the files by the ids that they get here.
  return new Map([...options.keys()].flatMap((key) => (key in settings ? [[key, build(key)]] : [])))
}

export function buildEventTree({ t, ...event }: Options): EventDataNode[] {
  const values = buildValues(event)
  return buildNodes(defaultTree, t, ({ key = '' }) => values.get(key))
}

// The settings tree that an event is sent with: the complete one with the event's own values, in its language.
import type { EventDataNode } from '../../src/core/records.ts'
import { buildNodes, defaultTree } from '../../src/core/tree/defaultTree.ts'
import type { Event } from './event.ts'

type Options = {
  settings: Event['settings']
  /** The text under a key, or the key itself. */
  t: (key: string) => string
  /** Puts a file on offer, and answers how settings name it. */
  offer: (name: string) => { id: number; filename: string }
}

export function buildEventTree({ settings, t, offer }: Options): EventDataNode[] {
  const used = new Set<string>()
  const tree = buildNodes(defaultTree, t, ({ key = '', option }) => {
    const value = settings[key]
    if (value === undefined) return undefined
    used.add(key)
    if (typeof value === 'function') return JSON.stringify(value((name) => offer(name).id))
    return option === 'file' ? JSON.stringify([value].flat().map(String).map(offer)) : String(value)
  })
  const unknown = Object.keys(settings).filter((key) => !used.has(key))
  if (unknown.length) throw new Error(`there are no such settings: ${unknown.join(', ')}`)
  return tree
}

// The settings tree that an event is sent with: assets/settings.json with the event's own values, in its language.
import settingsTree from '../../assets/settings.json'
import type { EventDataNode } from '../../src/core/records.ts'
import type { Event } from './event.ts'

/** Titles and other texts are keys of the application's texts, or finished. */
type Setting = {
  key: string
  option?: string
  title?: string
  description?: string
  placeholder?: string
  default?: string
  detail?: Record<string, string | unknown[] | Record<string, string>>
  childs?: Setting[]
}

type Options = {
  settings: Event['settings']
  /** The text under a key, or the key itself. */
  t: (key: string) => string
  /** Puts a file on offer, and answers how settings name it. */
  offer: (name: string) => { id: number; filename: string }
}

export function buildTree({ settings, t, offer }: Options): EventDataNode[] {
  const used = new Set<string>()

  const build = ({ key, title, description, placeholder, detail, childs, ...node }: Setting): EventDataNode => ({
    key,
    ...node,
    title: title && t(title),
    description: description && t(description),
    placeholder: placeholder && t(placeholder),
    value: writeValue(key, node.option),
    detail: detail && Object.entries(detail).map(buildDetail),
    childs: childs?.map(build),
  })

  function writeValue(key: string, option?: string) {
    const value = settings[key]
    if (value === undefined) return undefined
    used.add(key)
    return option === 'file' ? JSON.stringify([value].flat().map(String).map(offer)) : String(value)
  }

  function buildDetail([key, value]: [string, string | unknown[] | Record<string, string>]) {
    if (typeof value === 'string') return { key, default: t(value), type: key === 'size' ? 'MB' : undefined }
    if (Array.isArray(value)) return { key, values: JSON.stringify(value) }
    const labels = Object.entries(value).map(([choice, label]) => [choice, t(label)])
    return { key, values: JSON.stringify(Object.fromEntries(labels)) }
  }

  const tree = (settingsTree as Setting[]).map(build)
  const unknown = Object.keys(settings).filter((key) => !used.has(key))
  if (unknown.length) throw new Error(`there are no such settings: ${unknown.join(', ')}`)
  return tree
}

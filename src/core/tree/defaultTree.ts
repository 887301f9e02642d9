// The complete settings tree that ships with the booth: assets/settings.json in the shape in which events bring theirs.
import settings from '../../../assets/settings.json'
import type { EventDataNode } from '../records.ts'

/** Titles and other texts are keys of the application's texts, or finished. */
export type Setting = {
  key: string
  option?: string
  title?: string
  description?: string
  placeholder?: string
  default?: string
  detail?: Record<string, string | unknown[] | Record<string, string>>
  childs?: Setting[]
}

export const defaultTree: readonly Setting[] = settings as Setting[]

/** `t` answers the text under a key, or the key itself. */
export function buildNodes(
  nodes: readonly Setting[],
  t: (key: string) => string,
  readValue: (node: EventDataNode) => EventDataNode['value'],
) {
  const build = ({ key, title, description, placeholder, detail, childs, ...rest }: Setting): EventDataNode => {
    const node: EventDataNode = {
      key,
      ...rest,
      title: title && t(title),
      description: description && t(description),
      placeholder: placeholder && t(placeholder),
      detail: detail && Object.entries(detail).map(buildDetail),
    }
    return { ...node, value: readValue(node), childs: childs?.map(build) }
  }

  function buildDetail([key, value]: [string, string | unknown[] | Record<string, string>]) {
    if (typeof value === 'string') return { key, default: t(value), type: key === 'size' ? 'MB' : undefined }
    if (Array.isArray(value)) return { key, values: JSON.stringify(value) }
    const labels = Object.entries(value).map(([choice, label]) => [choice, t(label)])
    return { key, values: JSON.stringify(Object.fromEntries(labels)) }
  }

  return nodes.map(build)
}

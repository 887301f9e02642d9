import type { EventDataNode } from '../../../src/core/records.ts'
import { defaultTree } from '../../../src/core/tree/defaultTree.ts'
import { listNodes } from '../../../src/core/tree/settingsTree.ts'
import { readHex } from '../../../src/core/values/colors.ts'
import { parseFileList } from '../../../src/event/files/fileLists.ts'

/** A setting as the gallery keeps it. */
export type Stored = Pick<EventDataNode, 'key' | 'value' | 'default'>

export type Settings = ReturnType<typeof openSettings>

const isOfGallery = ({ key }: EventDataNode) => !!key && (key === 'event_name' || key.startsWith('tab_'))

/** What of an event's settings concerns the gallery. */
export const pickSettings = (tree: readonly EventDataNode[]): Stored[] =>
  listNodes(tree)
    .filter(isOfGallery)
    .map(({ key, value, default: usual }) => ({ key, value, default: usual }))

/** All settings that there are, with their choices and limits. */
const known = new Map(listNodes(defaultTree).map((setting) => [setting.key, setting]))

/** All files that the gallery can show. Their ids become names on its disk. */
export const listFiles = (stored: readonly Stored[]) =>
  stored
    .flatMap(({ key = '', value }) => (known.get(key)?.option === 'file' ? parseFileList(value) : []))
    .filter(({ id }) => /^[\w-]{1,64}$/.test(String(id)))

/** The settings as values that pages can rely on, whatever is stored. */
export function openSettings(stored: readonly Stored[]) {
  const settings = new Map(stored.map((setting) => [setting.key, setting]))
  /** An emptied text is empty. */
  const text = (key: string) => String(settings.get(key)?.value ?? settings.get(key)?.default ?? '').trim()

  return {
    text,
    isOn: (key: string) => text(key) === 'true',
    files: (key: string) => parseFileList(text(key)),

    choice(key: string) {
      const choice = text(key)
      const { detail, default: usual = '' } = known.get(key) ?? {}
      return Object.hasOwn(Object(detail?.values), choice) ? choice : usual
    },

    number(key: string) {
      const number = Number(text(key))
      const { detail, default: usual } = known.get(key) ?? {}
      if (!Number.isFinite(number) || number <= 0) return Number(usual)
      return Math.min(Math.max(number, Number(detail?.min)), Number(detail?.max))
    },

    /** Undefined as long as nobody has chosen one. */
    color: (key: string) => readHex(String(settings.get(key)?.value ?? '').trim())?.toLowerCase(),
  }
}

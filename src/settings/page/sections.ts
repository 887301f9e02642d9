// From the event's settings tree to what a settings page draws.
import { Stabilisation } from '../../core/enums.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { buildNodes, defaultTree, type Setting } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { parseEventDataValue } from '../../core/tree/settingValues.ts'
import { withOwnText } from '../../event/consentTexts.ts'
import { fieldsOf, readField } from '../../event/fields.ts'
import { translateIfKey } from '../../i18n/i18n.ts'

/** A row of a settings page. */
export type SettingsItem = Omit<EventDataNode, 'default'> & {
  /** Decoded, as the value is. */
  default?: EventDataNode['value']
  minValue?: number
  maxValue?: number
  step?: number
  /** The unit, such as "secs". */
  valueType?: string
}

const numeric = ['dialpicker', 'input_number', 'input_range']

/** The row's own value, or what counts without one. A wheel stands at its lowest then. */
export function getValue({ value, option = '', minValue, default: byDefault }: SettingsItem) {
  // The tree has null for 0.
  if (value === null && numeric.includes(option) && !(minValue && minValue > 0)) return 0
  return value ?? (option === 'dialpicker' ? minValue : undefined) ?? byDefault
}

export type SectionBody = { key?: string; title?: string; items: SettingsItem[] }

type Keys = readonly (string | null)[]

type Value = EventDataNode['value']

/** Settings that the preferences hold in another form than the tree, or in another field. */
const storedValues: Record<string, ((stored: Readonly<Preferences>) => Value) | undefined> = {
  app_protection_mode: ({ qrRequired, passwordRequired }) =>
    qrRequired ? 'qr_code' : passwordRequired ? 'passcode' : 'disabled',
  // A number, or the tree's own word after a live change.
  video_stabilisation: ({ videoStabilisation: level }) => Stabilisation[level]?.toLowerCase() ?? level,
  printing_selector_none: (stored) => !stored.printingSelectorQuenvar && !stored.printingSelectorPrint,
  webgallery_sharing_email: (stored) => stored.webGallerySharingMethodEmail,
  webgallery_sharing_whatsapp: (stored) => stored.webGallerySharingMethodWhatsapp,
  webgallery_sharing_download: (stored) => stored.webGallerySharingMethodDownload,
  webgallery_email_subject: (stored) => stored.sharingMethodsEmailSubject,
  webgallery_email_message: (stored) => stored.sharingMethodEmailBody,
}

function readStored(node: EventDataNode) {
  const { key = '' } = node
  const stored = readPreferences()
  const [field = ''] = fieldsOf(key)
  return storedValues[key]?.(stored) ?? (readField(stored, field) as Value) ?? decodeDefault(node)
}

const buildStored = (nodes: readonly Setting[] = []) => buildNodes(nodes, translateIfKey, readStored)
const findDefault = (key: string) => listNodes(defaultTree).find((node) => node.key === key)

/** The same from the tree that ships with the booth, with the stored values: for events that bring none. */
export const getDefaultPageData = (key: string) => buildStored(findDefault(key)?.childs)

/** The settings of a page in that tree. */
export const listShippedKeys = (page: string) =>
  (findDefault(page)?.childs ?? []).filter(({ option }) => option !== 'title').map(({ key }) => key)

/** Rows of that tree by their keys, for pages that no event describes. */
export const getDefaultRows = (keys: readonly string[]) =>
  buildStored(keys.flatMap((key) => findDefault(key) ?? [])).map(toRow)

const decodeDefault = (node: EventDataNode) => parseEventDataValue({ ...node, value: null }, true)

export const menuPathExists = (key: string | undefined, keys: Keys) => key !== undefined && keys.includes(key)

/** Shown whole with their rows: the row stands at the end of the section before, whoever allows it. */
const composites = ['app_branding_button_designs', 'pe_photo_effects']
/** Become a section of their own, with their rows. */
const groups = ['app_branding_attract_screen', 'mirrorbooth_voice_over_options', 'mirrorbooth_attract_screen']

/**
 * Puts the rows of a page whose keys are allowed into sections. Only a page that passes the preferences shows what stands
 * behind the guests' consent, and only while they have to give it.
 */
export function getPageSections(
  nodes: readonly EventDataNode[],
  keys: Keys,
  preferences?: Pick<Preferences, 'disclaimerAllFunctions'>,
): SectionBody[] {
  const sections: SectionBody[] = []
  const add = (...rows: EventDataNode[]) => {
    if (!sections.length) sections.push({ items: [] })
    sections.at(-1)?.items.push(...rows.map(toRow))
  }
  const allowed = ({ key }: EventDataNode) => menuPathExists(key, keys)

  for (const node of nodes) {
    const { key = '', title, option, childs = [] } = node
    if (key === 'seperator_gdpr' && !preferences?.disclaimerAllFunctions) break
    if (composites.includes(key)) add(node, ...childs.filter(allowed))
    else if (groups.includes(key)) {
      if (allowed(node)) sections.push({ key, title, items: childs.filter(allowed).map(toRow) })
    } else if (option === 'title') sections.push({ key, title, items: [] })
    else if (option === 'separator') sections.push({ items: [] })
    else if (allowed(node)) add(node)
  }
  return sections
}

function toRow(node: EventDataNode): SettingsItem {
  const row = { ...node, value: withOwnText(node), default: decodeDefault(node) }
  if (!numeric.includes(node.option ?? '')) return row
  const detail = new Map(node.detail?.map((entry) => [entry.key, entry.default]))
  const number = (key: string) => {
    const value = Number.parseFloat(detail.get(key) ?? '')
    return Number.isFinite(value) ? value : undefined
  }
  return {
    ...row,
    minValue: number('min'),
    maxValue: number('max'),
    step: number('step'),
    valueType: detail.get('measure'),
  }
}

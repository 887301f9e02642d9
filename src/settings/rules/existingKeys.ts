// Which rows of the event's settings tree a page may show. The tree may hold more than this booth can do.
import { forceGDPR } from '../../core/internet/analytics.ts'
import type { Preferences } from '../../core/preferences.ts'
import { MMKV_PREFERENCES } from '../../core/storageKeys.ts'
import { readJson } from '../../core/store.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import table from './existingKeys.json'

/** Rows that stand together; with `when`, only while that field or rule holds, or with "!" doesn't. */
type Group = { when?: string; keys: string[] }
const pages = new Map<string, Group[]>(Object.entries(table))

type Stored = Readonly<Partial<Preferences>>

/** Whether the web gallery lies on a picture, or on a colour. */
const hasPicture = ({ eventData }: Stored) => {
  const type = listNodes(eventData ?? []).find(({ key }) => key === 'tab_background_select_type')?.value
  return (type ?? 'static_video') === 'static_video'
}

const rules: Record<string, ((stored: Stored) => unknown) | undefined> = {
  mosaicPositioning: (stored) => stored.photoMosaicTabLayout && !stored.mosaicLayoutFitImage,
  stationReachable: (stored) => stored.activateDrovana && stored.drovanaDeviceIP !== '',
  noPrinter: (stored) => !stored.printingSelectorQuenvar && !stored.printingSelectorPrint,
  consentWanted: (stored) => !!stored.disclaimerAllFunctions || forceGDPR(stored),
  galleryPicture: hasPicture,
  galleryColor: (stored) => !hasPicture(stored),
}

function evaluate({ when }: Group, stored: Stored) {
  if (!when) return true
  if (when.startsWith('!')) return !stored[when.slice(1) as keyof Stored]
  return (rules[when] ?? ((now) => now[when as keyof Stored]))(stored)
}

// Not the defaults that stand in for a missing record: what nobody has decided hides nothing.
const readStored = () => readJson<Partial<Preferences>>(MMKV_PREFERENCES) ?? {}

/** The rows of a page, or of a tab, in order: null stands for one that is hidden now. */
export function getExistingKeys(page: string): (string | null)[] {
  const stored = readStored()
  return (pages.get(page) ?? []).flatMap((group) => {
    const value = evaluate(group, stored)
    return value || value === undefined ? group.keys : group.keys.map(() => null)
  })
}

/** All rows that a page may ever show: for an event without a settings tree, where none of them is hidden. */
export const listKeys = (page: keyof typeof table) => table[page].flatMap(({ keys }): string[] => keys)

/** Whoever is led to a row of the mosaic gets its tab opened: which one was open last hides nothing. */
const openTabs = { photoMosaicTabLayout: true, photoMosaicTabMarking: true, photoMosaicTabExport: true }

/** What the search may lead to: a key that one page shows counts everywhere. */
export function getSearchableKeys(): Set<string> {
  const stored = { ...readStored(), ...openTabs }
  const groups = [...pages.values()].flat()
  return new Set(groups.filter((group) => evaluate(group, stored) !== false).flatMap(({ keys }) => keys))
}

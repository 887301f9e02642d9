// What the television can show, as tabs of its settings page. Each is also the setting that switches it on.
import { sendLogEvent } from '../../core/internet/analytics.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { readTelevision, type TvMode } from '../modes.ts'

export type Tab = `tv_functions_${'no_tv' | 'standby' | 'show_session' | 'slideshow' | 'show_both' | 'mosaic'}`

const tabs: Record<Tab, { mode?: TvMode; report?: string }> = {
  tv_functions_no_tv: {},
  tv_functions_standby: { mode: 'standby', report: 'tv_functions_tab_standby' },
  tv_functions_show_session: { mode: 'showSession', report: 'tv_functions_tab_session' },
  tv_functions_slideshow: { mode: 'slideshow', report: 'tv_functions_tab_slideshow' },
  tv_functions_show_both: { mode: 'showBoth', report: 'tv_functions_tab_both' },
  tv_functions_mosaic: { mode: 'mosaic', report: 'tv_functions_tab_mosaic' },
}

const keys = Object.keys(tabs) as Tab[]

export const isTab = (key: string | undefined): key is Tab => keys.includes(key as Tab)

/** Those that the event has, as it calls them. */
export const listTabs = (rows: readonly EventDataNode[]) =>
  rows.flatMap(({ key, title = '' }) => (isTab(key) ? { value: key, label: title } : []))

/** None when the event has a television, but nothing for it to show. */
export function findTab(now: Readonly<Preferences>): Tab | undefined {
  if (now.tvFunctionsNoTv) return 'tv_functions_no_tv'
  const { mode } = readTelevision(now)
  return mode && keys.find((key) => tabs[key].mode === mode)
}

export function chooseTab(next: Tab, current: Tab | undefined) {
  const { report } = tabs[next]
  if (report) sendLogEvent(report)
  if (next !== current) dataUploader(keys.map((key) => ({ key, val: key === next })))
}

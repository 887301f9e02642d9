// The application's only banner. Anybody may show one; the shell draws it.
import { useSyncExternalStore } from 'react'
import { after } from '../core/clock.ts'
import { createListeners } from '../core/listeners.ts'

export type BannerKind = 'success' | 'error'

const SHOWN_FOR = { success: 3000, error: 4000 }

/** A hidden banner keeps its text while it slides away. `number` tells it from the one that it replaces. */
let banner = { key: '', kind: 'success' as BannerKind, visible: false, number: 0 }
let cancelHiding = () => {}
const changes = createListeners()

/** Shows the text of a translation key for some seconds, in place of the banner before. A finished text shows as it is. */
export function showBanner(key: string, kind: BannerKind = 'error', milliseconds = SHOWN_FOR[kind]) {
  cancelHiding()
  cancelHiding = after(milliseconds, hideBanner)
  banner = { key, kind, visible: true, number: banner.visible ? banner.number + 1 : banner.number }
  changes.tell()
}

export function hideBanner() {
  cancelHiding()
  banner = { ...banner, visible: false }
  changes.tell()
}

export const useBanner = () => useSyncExternalStore(changes.add, () => banner)

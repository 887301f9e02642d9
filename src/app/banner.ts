// The application's only banner. Anybody may show one; the shell draws it.
import { useSyncExternalStore } from 'react'
import { after } from '../core/clock.ts'
import { createListeners } from '../core/listeners.ts'

export type BannerKind = 'success' | 'error'
export type Banner = { readonly key: string; readonly kind: BannerKind }

const SHOWN_FOR = { success: 3000, error: 4000 }

let banner: Banner | undefined
let cancelHiding = () => {}
const changes = createListeners()

/** Shows the text of a translation key for some seconds, in place of the banner before. A plain text shows as it is. */
export function showBanner(key: string, kind: BannerKind = 'error', milliseconds = SHOWN_FOR[kind]) {
  cancelHiding()
  cancelHiding = after(milliseconds, hideBanner)
  banner = { key, kind }
  changes.tell()
}

export function hideBanner() {
  cancelHiding()
  banner = undefined
  changes.tell()
}

export const useBanner = () => useSyncExternalStore(changes.add, () => banner)

// The application's only banner. Anybody may show one; the shell draws it.
import { useSyncExternalStore } from 'react'
import { after } from '../core/clock.ts'
import { createListeners } from '../core/listeners.ts'
import type { Message, TextKey } from '../i18n/i18n.ts'

export type BannerKind = 'success' | 'error'

const SHOWN_FOR = { success: 3000, error: 4000 }

/** A hidden banner keeps its text while it slides away. `number` tells it from the one that it replaces. */
let banner = {
  message: { text: '' } as Message,
  title: undefined as TextKey | undefined,
  kind: 'success' as BannerKind,
  visible: false,
  number: 0,
}
let cancelHiding = () => {}
const changes = createListeners()
/** Calls the listener whenever a banner comes or goes. Answers the function that removes it. */
export const onBanner = changes.add

/** Shows a message for some seconds, in place of the banner before. */
export function showBanner(
  message: Message,
  kind: BannerKind = 'error',
  milliseconds = SHOWN_FOR[kind],
  title?: TextKey,
) {
  cancelHiding()
  cancelHiding = after(milliseconds, hideBanner)
  banner = { message, title, kind, visible: true, number: banner.visible ? banner.number + 1 : banner.number }
  changes.tell()
}

export function hideBanner() {
  cancelHiding()
  banner = { ...banner, visible: false }
  changes.tell()
}

export const getBanner = () => banner
export const useBanner = () => useSyncExternalStore(onBanner, getBanner)

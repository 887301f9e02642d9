import { useState } from 'react'
import { after } from '../core/clock.ts'
import type { MessageAction, SharingEntry } from '../core/records.ts'
import { hideKeyboard } from '../platform/browser/keyboard.ts'
import { showBanner } from '../shell/banner.ts'
import { getRoute, goBack } from '../shell/navigation.ts'
import type { RouteName } from '../shell/screens.ts'
import { messageKinds } from '../statistics/share.ts'
import { updateStats } from '../statistics/statistics.ts'
import { collect } from './requests.ts'
import { getSharedFile, type SharedResult } from './sharedResult.ts'

/** So long the page stays, for the guest to see that it has worked. The banner stands over the next one too. */
const SUCCESS = 1000

/** Keeps what guests ask for on a page over the sharing screen, tells them, and leads back. */
export function useSending(route: RouteName, result: SharedResult) {
  const [sending, setSending] = useState(false)

  function leave() {
    hideKeyboard()
    // The booth may have gone on to the next guest meanwhile.
    if (getRoute() === route) goBack()
  }

  async function send(entries: readonly SharingEntry<MessageAction>[]) {
    hideKeyboard()
    setSending(true)
    if (await collect(result, entries)) {
      count(result, entries)
      showBanner('SHARING_SENT_SUCESS', 'success')
      after(SUCCESS, leave)
    } else {
      showBanner('ERROR_GENERIC')
      setSending(false)
    }
  }

  return { sending, send, close: () => !sending && leave() }
}

function count(
  { multiShare, listFiles = [], ...result }: SharedResult,
  entries: readonly SharingEntry<MessageAction>[],
) {
  const files = multiShare ? listFiles.map(({ path }) => path) : [getSharedFile(result) ?? '']
  for (const path of files) {
    for (const { action, email, phoneNr } of entries) updateStats(path, messageKinds[action], email ?? phoneNr)
  }
}

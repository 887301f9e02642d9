import { useEffect, useEffectEvent, useState } from 'react'
import { after } from '../core/clock.ts'
import type { MessageAction, SharingEntry } from '../core/records.ts'
import { hideKeyboard } from '../platform/browser/keyboard.ts'
import { showBanner } from '../shell/banner.ts'
import { getRoute, goBack } from '../shell/navigation.ts'
import type { RouteName } from '../shell/screens.ts'
import { messageKinds } from '../statistics/share.ts'
import { countShares } from '../statistics/statistics.ts'
import { collect } from './requests.ts'
import { getSharedFile, type SharedResult } from './sharedResult.ts'

/** So long the page stays, for the guest to see that it has worked. The banner stands over the next one too. */
const SUCCESS = 1000

/** Keeps what guests ask for on a page over the sharing screen, tells them, and leads back. */
export function useSending(route: RouteName, result: SharedResult) {
  const [stage, setStage] = useState<'sending' | 'sent'>()

  function leave() {
    hideKeyboard()
    if (getRoute() === route) goBack()
  }
  const onSent = useEffectEvent(leave)
  // The booth may go on to the next guest meanwhile, whose page is another one.
  useEffect(() => (stage === 'sent' ? after(SUCCESS, () => onSent()) : undefined), [stage])

  async function send(entries: readonly SharingEntry<MessageAction>[]) {
    hideKeyboard()
    setStage('sending')
    if (await collect(result, entries)) {
      count(result, entries)
      showBanner('SHARING_SENT_SUCESS', 'success')
      setStage('sent')
    } else {
      showBanner('ERROR_GENERIC')
      setStage(undefined)
    }
  }

  return { sending: !!stage, send, close: () => !stage && leave() }
}

function count(
  { multiShare, listFiles = [], ...result }: SharedResult,
  entries: readonly SharingEntry<MessageAction>[],
) {
  const files = multiShare ? listFiles.map(({ path }) => path) : [getSharedFile(result) ?? '']
  countShares(
    files.flatMap((path) =>
      entries.map(({ action, email, phoneNr }) => ({ path, kind: messageKinds[action], recipient: email ?? phoneNr })),
    ),
  )
}

import { useState } from 'react'
import { readPreferences } from '../../core/preferences.ts'
import { Password } from '../../settings/passcode/Password.tsx'
import { push } from '../../shell/navigation.ts'
import type { TapGuard } from '../../ui/touch/useTapGuard.ts'
import { type GalleryAccessTarget, getAccessCheck } from './access.ts'

/** `checkAccess` opens a target, perhaps after the passcode or the event's code. The screen draws `passcode`. */
export function useAccess(guard: TapGuard, open: (target: GalleryAccessTarget) => void) {
  const [asked, ask] = useState<GalleryAccessTarget>()

  function checkAccess(target: GalleryAccessTarget) {
    const preferences = readPreferences()
    const check = getAccessCheck(preferences)
    if (check === 'nothing') open(target)
    else if (check === 'passcode') ask(target)
    else
      guard(() =>
        push('ScanQREvent', {
          isTestingEvent: preferences.isTestingEvent,
          securityCheck: true,
          securityCheckGalleryManage: target === 'manageOptions' || undefined,
          securityCheckGalleryPending: target === 'pendingOverview' || undefined,
        }),
      )
  }
  const close = () => ask(undefined)
  function enter() {
    close()
    if (asked) open(asked)
  }
  return { checkAccess, asksPasscode: !!asked, passcode: <Password show={!!asked} onDone={enter} onClose={close} /> }
}

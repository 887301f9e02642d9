import { useState } from 'react'
import { readPreferences } from '../../core/preferences.ts'
import { Password } from '../../settings/passcode/Password.tsx'
import { push } from '../../shell/navigation.ts'
import type { TapGuard } from '../../ui/touch/useTapGuard.ts'
import { type GalleryAccessTarget, getAccessCheck } from './access.ts'

/**
 * `checkAccess` opens a target, perhaps after the passcode or the event's code, which counts until the visit ends. The
 * screen draws `passcode`, and calls `admit` when the code was read.
 */
export function useAccess(guard: TapGuard, open: (target: GalleryAccessTarget) => void) {
  const [admitted, setAdmitted] = useState(false)
  const [asked, ask] = useState<GalleryAccessTarget>()
  const [asksPasscode, setAsksPasscode] = useState(false)

  function checkAccess(target: GalleryAccessTarget) {
    const preferences = readPreferences()
    const check = admitted ? 'nothing' : getAccessCheck(preferences, target)
    if (check === 'nothing') return open(target)
    ask(target)
    if (check === 'passcode') return setAsksPasscode(true)
    const isPending = target === 'pendingOverview' || target === 'uploads'
    guard(() =>
      push('ScanQREvent', {
        isTestingEvent: preferences.isTestingEvent,
        securityCheck: true,
        securityCheckGalleryManage: !isPending || undefined,
        securityCheckGalleryPending: isPending || undefined,
      }),
    )
  }

  /** Goes on with what was asked for, or with a list that somebody else has opened the gallery for. */
  function admit(list?: GalleryAccessTarget) {
    setAsksPasscode(false)
    setAdmitted(true)
    const target = asked ?? list
    ask(undefined)
    if (target) open(target)
  }

  function endVisit() {
    setAsksPasscode(false)
    setAdmitted(false)
    ask(undefined)
  }

  const passcode = <Password show={asksPasscode} onDone={() => admit()} onClose={() => setAsksPasscode(false)} />
  return { checkAccess, admit, endVisit, asksPasscode, passcode }
}

// Who shows the finished result.
import { isBooth } from '../core/booths.ts'
import type { Preferences } from '../core/preferences.ts'
import { isMirrored } from '../external_screen/modes.ts'
import { getSmsSender, getWhatsappSender } from '../queue/messages/eventSenders.ts'
import { push } from '../shell/navigation.ts'

type WayOut = {
  name: string
  when: (preferences: Readonly<Preferences>) => unknown
  /** Opens a screen over the waiting. It calls the run's `share` when its guests are ready, or takes the result itself. */
  open: (run: number) => void
}

/** What never goes online reaches nobody. */
const sharesEarly = (now: Readonly<Preferences>) =>
  now.earlySharing && !now.gdprDisableUploads && (now.sharingMethodEmail || getSmsSender(now) || getWhatsappSender(now))

/** The first one that applies. Without a screen of its own, the sharing screen opens when the result is there. */
export const waysOut: WayOut[] = [
  {
    name: 'television',
    // Mirror and experience booths have animations of their own for the waiting, but none when guests share early.
    when: (now) => isMirrored(now) && (!isBooth(now) || sharesEarly(now)),
    open: (run) => push('ExternalProcess', { run }),
  },
  {
    name: 'earlySharing',
    when: sharesEarly,
    open: (run) => push('EarlySharing', { run }),
  },
]

export const chooseWayOut = (preferences: Readonly<Preferences>) => waysOut.find(({ when }) => when(preferences))

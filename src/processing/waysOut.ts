// Who shows the finished result.
import type { Preferences } from '../core/preferences.ts'
import { isMirrored } from '../external_screen/modes.ts'
import { getSmsSender, getWhatsappSender } from '../queue/messages/eventSenders.ts'
import { push } from '../shell/navigation.ts'

type WayOut = {
  name: string
  when: (preferences: Readonly<Preferences>) => unknown
  /** Opens a screen over the waiting, which calls the run's `share` when its guests are ready. */
  open?: (run: number) => void
}

/** The first one that applies. Without a screen of its own, the sharing screen opens when the result is there. */
export const waysOut: WayOut[] = [
  {
    name: 'television',
    when: isMirrored,
  },
  {
    name: 'earlySharing',
    // What never goes online reaches nobody.
    when: (now) =>
      now.earlySharing &&
      !now.gdprDisableUploads &&
      (now.sharingMethodEmail || getSmsSender(now) || getWhatsappSender(now)),
    open: (run) => push('EarlySharing', { run }),
  },
]

export const chooseWayOut = (preferences: Readonly<Preferences>) => waysOut.find(({ when }) => when(preferences))

import { KalvionSessionType } from '../core/enums.ts'
import { getTypeFromPath } from '../core/media/mediaNames.ts'
import type { MessageAction } from '../core/records.ts'

/** Empty for a file that has entered the send-out queue. The last two concern a session, not a file. */
export type ShareKind =
  '' | 'Email' | 'SMS' | 'Whatsapp' | 'QR' | 'General' | 'airdrop' | 'printed' | 'Cancel' | 'NewSession'

/** What the statistics call the messages that guests ask for. */
export const messageKinds = { email: 'Email', sms: 'SMS', whatsapp: 'Whatsapp' } satisfies Record<
  MessageAction,
  ShareKind
>

export type Share = { path: string | null; kind: ShareKind; recipient?: string }

/** A file's session type in the backends' words. Only for the animated GIF they are not the booth's own. */
export function typeWord(path: string, animatedGif: string) {
  const type = getTypeFromPath(path)
  return type === KalvionSessionType.animatedVideoGif ? animatedGif : type
}

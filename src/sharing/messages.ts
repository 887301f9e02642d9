// The texts of the messages with which guests get the link to their file.
import { KalvionSessionType } from '../core/enums.ts'
import { readPreferences } from '../core/preferences.ts'

const photo = { email: 'emailBodyPhoto', sms: 'smsPhotoTextMessage' } as const
const video = { email: 'emailBodyVideo', sms: 'smsVideoTextMessage' } as const

/** The preferences with the texts of each session type. The others have none. */
const fields = {
  [KalvionSessionType.photo]: photo,
  [KalvionSessionType.photoAI]: photo,
  [KalvionSessionType.video]: video,
  [KalvionSessionType.slomo]: video,
  [KalvionSessionType.animatedVideoGif]: { email: 'emailBodyPhotoBurst', sms: 'smsPhotoBurstTextMessage' },
  [KalvionSessionType.boomerang]: { email: 'emailBodyBoomerangGif', sms: 'smsBoomerangGifTextMessage' },
} as const

const fieldsOf = (type: KalvionSessionType) => (type in fields ? fields[type as keyof typeof fields] : undefined)

/** For e-mails. Events of the older backend have texts for each session type, in case that the common one is empty. */
export function getEmailMessage(type: KalvionSessionType): string {
  const preferences = readPreferences()
  const field = fieldsOf(type)?.email
  if (preferences.eventToken || preferences.sharingMethodEmailBody || !field) return preferences.sharingMethodEmailBody
  return preferences[field] ?? ''
}

/** For text messages. Events of the older backend have only texts for each session type. */
export function getSmsOrWhatsappMessage(type: KalvionSessionType): string {
  const preferences = readPreferences()
  if (preferences.eventToken) return preferences.sharingMethodSmsText
  const field = fieldsOf(type)?.sms
  return (field && preferences[field]) ?? ''
}

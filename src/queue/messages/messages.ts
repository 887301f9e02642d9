// The texts of the messages with which guests get the link to their file.
import type { KalvionSessionType } from '../../core/enums.ts'
import { readPreferences } from '../../core/preferences.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'

/** For e-mails. Events of the older backend have texts for each session type, in case that the common one is empty. */
export function getEmailMessage(type: KalvionSessionType): string {
  const preferences = readPreferences()
  const field = sessionTypes[type].messages?.email
  if (preferences.eventToken || preferences.sharingMethodEmailBody || !field) return preferences.sharingMethodEmailBody
  return preferences[field] ?? ''
}

/**
 * For text messages. Events of the older backend have only texts for each session type. Whoever started with their own code
 * gets the common one there, too, once an operator has written it.
 */
export function getSmsOrWhatsappMessage(type: KalvionSessionType, fromCode = false): string {
  const preferences = readPreferences()
  const { eventToken, sharingMethodSmsText } = preferences
  if (eventToken || (fromCode && sharingMethodSmsText)) return sharingMethodSmsText
  const field = sessionTypes[type].messages?.sms
  return (field && preferences[field]) ?? ''
}

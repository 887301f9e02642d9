import { isOfEvent, readEventCode } from '../../../activation/scanner/codes.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { QrToStartData } from '../../../core/records.ts'
import { parseRecord } from '../../../core/values/json.ts'

const readText = (value: unknown) => (typeof value === 'string' ? value : '')

/**
 * What a code says that starts a session: the event's own nothing else, a guest's where to send the result, as far as the
 * event sends there. Undefined for any other code.
 */
export function readStartCode(
  text: string,
  preferences: Readonly<Preferences>,
): { contact?: QrToStartData } | undefined {
  const { qr_trigger_version, ...fields } = parseRecord<Record<string, unknown>>(text) ?? {}
  const [email, sms, whatsapp] = [fields.email, fields.sms, fields.whatsapp].map(readText) as [string, string, string]
  if (qr_trigger_version && (email || sms || whatsapp)) {
    const { sharingMethodEmail, sharingMethodSms, sharingMethodWhatsapp } = preferences
    return {
      contact: {
        email: sharingMethodEmail ? email : '',
        sms: sharingMethodSms ? sms.replace('+', '') : '',
        whatsapp: sharingMethodWhatsapp ? whatsapp.replace('+', '') : '',
      },
    }
  }
  const event = readEventCode(text)
  return event && isOfEvent(event, preferences) ? {} : undefined
}

import { getFilePathForSharing } from '../../core/internet/addresses.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { MessageAction, SharingEntry } from '../../core/records.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'
import { config } from '../../platform/config.ts'
import type { Answer } from '../../platform/internet/http.ts'
import { getSmsSender, getWhatsappSender } from './eventSenders.ts'
import { getDynamicLink, sendEmail, sendSMS, sendWhatsapp } from './senders.ts'
import { chooseSmsSender } from './smsSender.ts'

type Event = Readonly<Preferences>

type Kind = {
  /** Sends the message; undefined when something that it needs is missing. */
  prepare: (request: SharingEntry, event: Event) => ((link: string) => Promise<Answer>) | undefined
  /** The text that the queue shows then. */
  missing: TextKey
  /** The status with which the service accepts a message. */
  accepted: number
}

const kinds: Record<MessageAction, Kind> = {
  email: {
    missing: 'ALERT_ERROR',
    accepted: 200,
    prepare(
      { email, body },
      { webgalleryBrandingName: name, sharingMethodsEmailSubject: subject, sharingMethodEmail },
    ) {
      if (!email || body === undefined || !name || !subject || !sharingMethodEmail) return undefined
      return (link) => sendEmail(name, subject, withLink(body, link), email)
    },
  },
  whatsapp: {
    missing: 'QUEUE_UPLOADING_ERROR',
    accepted: 201,
    prepare({ phoneNr }, event) {
      const from = getWhatsappSender(event)
      if (!phoneNr || !from) return undefined
      return (link) => sendWhatsapp(event.whatsappContentSID || templateFor(event.language), link, phoneNr, from)
    },
  },
  sms: {
    missing: 'ALERT_ERROR',
    accepted: 201,
    prepare({ phoneNr, body }, event) {
      if (!phoneNr || body === undefined || !getSmsSender(event)) return undefined
      const { sender, name } = chooseSmsSender(phoneNr, event)
      return (link) => sendSMS(withLink(body, link), phoneNr, sender, name)
    },
  },
}

/** Operators may leave the text empty: the link says enough. */
const withLink = (body: string, link: string) => `${body} ${link}`.trimStart()

/** The approved WhatsApp text in the event's language. */
function templateFor(language: string) {
  if (language === 'es-ES') return config.TWILIO_CONTENTSID_ES
  return language === 'pt-BR' ? config.TWILIO_CONTENTSID_BR : config.TWILIO_CONTENTSID_EN
}

/** What the queue should remember, and what the service has answered when it was asked. */
type Sent = { change: Partial<SharingEntry>; answer?: Answer }

/** Sends what a guest asked for, with the link to the file. */
export async function sendMessage(request: SharingEntry<MessageAction>, file: string, event: Event): Promise<Sent> {
  const { prepare, missing, accepted } = kinds[request.action]
  const send = prepare(request, event)
  if (!send) return { change: { uploaded: true, error: t(missing) } }
  const link = await getDynamicLink(getFilePathForSharing(file), event.env, event.useDynamiclinksService)
  const answer = await send(link)
  const { ok, status } = answer
  if (status === accepted) return { answer, change: { finished: true, uploaded: true, error: null } }
  return { answer, change: { uploaded: true, error: ok ? status : 'Error uploading' } }
}

// Each message is one request to the service that delivers it.
import { API_SHORTN_DEV, API_SHORTN_PROD, NEW_API_KALVION_DEV } from '../../core/constants.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { config } from '../../platform/config.ts'
import { type Answer, request } from '../../platform/internet/http.ts'
import { services } from '../../platform/internet/services.ts'
import { shortenLink } from '../../platform/internet/shortLinks.ts'
import { isLeftAlone, leaveAlone } from '../patience.ts'
import { toInternational } from './internationalNumber.ts'

/** A gateway that has accepted a message may still take its time to say so. Who gives up sends it again. */
const PATIENCE = 120_000

/** A text that holds a whole web page goes out as one. */
export async function sendEmail(name: string, subject: string, text: string, address: string) {
  const isPage = text.includes('</html>')
  const answer = await services.email.post('', {
    timeout: PATIENCE,
    json: {
      content: {
        from: { email: config.EMAIL_SENDER, name },
        subject,
        text: isPage ? null : text,
        html: isPage ? text : null,
      },
      recipients: [{ address }],
      options: { open_tracking: false, click_tracking: false },
    },
  })
  return note(answer, 'Email', 'email', address)
}

/** The text is that of the approved template; the link is its only variable. */
export async function sendWhatsapp(template: string, link: string, phone: string, sender: string) {
  const answer = await services.messages.post('', {
    timeout: PATIENCE,
    form: {
      Body: link,
      To: `whatsapp:${toInternational(phone)}`,
      From: `whatsapp:${sender}`,
      ContentSid: template,
      ContentVariables: JSON.stringify({ 1: link }),
    },
  })
  return note(answer, 'Whatsapp', 'whatsapp', `whatsapp:${phone}`)
}

/** A sender's name, where there is one, takes the place of the number. */
export async function sendSMS(text: string, phone: string, sender: string, senderName: string) {
  const answer = await services.messages.post('', {
    timeout: PATIENCE,
    form: { Body: text, To: toInternational(phone), From: senderName || sender },
  })
  return note(answer, 'Sms', 'sms', phone)
}

/** The long link itself when nobody can make a short one. */
export async function getDynamicLink(link: string, env: string, useService: boolean | null) {
  if (useService && !isLeftAlone('short links')) {
    const address = env === NEW_API_KALVION_DEV ? API_SHORTN_DEV : API_SHORTN_PROD
    const answer = await request(address, { method: 'POST', form: { url: link }, deadline: 5000 })
    if (answer.status === 0) leaveAlone('short links')
    const short = answer.ok && answer.json<{ shortUrl?: string }>()?.shortUrl
    if (short) return short
  }
  return (await shortenLink(link, config.SHORT_LINK_DOMAIN)) ?? link
}

function note(answer: Answer, kind: string, kindInside: string, recipient: string) {
  if (answer.ok) debugLog(`${kind} sent to ${recipient}`)
  else debugLog(`Error sending ${kindInside} to ${recipient}. Error: ${answer.reason ?? answer.status}`)
  return answer
}

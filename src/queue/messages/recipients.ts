import type { EarlySharingOption, QrToStartData } from '../../core/records.ts'

/** Numbers are kept without their "+" there. */
const withPlus = (number: string) => (number.startsWith('+') ? number : `+${number}`)

/** To whom the code with which a guest has started the session sends the result. */
export const readRecipients = ({ email, sms, whatsapp }: QrToStartData): EarlySharingOption[] =>
  [
    { type: 'email' as const, value: email },
    { type: 'sms' as const, value: sms && withPlus(sms) },
    { type: 'whatsapp' as const, value: whatsapp && withPlus(whatsapp) },
  ].flatMap(({ type, value }, id) => (value ? [{ type, value, id, fromCode: true }] : []))

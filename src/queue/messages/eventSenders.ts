// From whom an event's messages come. Undefined where it sends none: they are switched off, or its account has no sender.
import type { Preferences } from '../../core/preferences.ts'

export const getSmsSender = ({ sharingMethodSms, smsSender }: Readonly<Preferences>) =>
  (sharingMethodSms && smsSender) || undefined

export const getWhatsappSender = ({ sharingMethodWhatsapp, whatsappSender }: Readonly<Preferences>) =>
  (sharingMethodWhatsapp && whatsappSender) || undefined

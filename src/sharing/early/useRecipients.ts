import { useEffect, useEffectEvent, useState } from 'react'
import { date } from '../../core/clock.ts'
import type { EarlySharingOption } from '../../core/records.ts'
import type { ProcessingRun } from '../../processing/ProcessingRun.ts'
import { useConsent } from '../consent/useConsent.ts'
import type { Kind } from './Kinds.tsx'

/** Whom the guests name, and whether they have agreed. Only then somebody counts, and is noted with the result at once. */
export function useRecipients(processing: ProcessingRun) {
  const [recipients, setRecipients] = useState<readonly EarlySharingOption[]>([])
  const consents = { sms: useConsent('number'), whatsapp: useConsent('number'), email: useConsent('email') }
  const hasAgreed = ({ type }: EarlySharingOption) => consents[type].given

  const note = useEffectEvent(() => {
    const { stage } = processing.getState()
    // Of a result that has failed no note may stay, and a later screen adds to it.
    if (stage === 'working' || stage === 'late' || stage === 'finished') {
      processing.nameRecipients(recipients.filter(hasAgreed))
    }
  })
  useEffect(note, [recipients, consents.sms.given, consents.whatsapp.given, consents.email.given])

  return {
    recipients,
    consents,
    add: (type: Kind, value: string) => setRecipients((now) => [...now, { type, value, id: date().getTime() }]),
    remove: (id: number) => setRecipients((now) => now.filter((recipient) => recipient.id !== id)),
    /** Somebody of this kind waits for a consent. */
    unsettled: recipients.find((recipient) => !hasAgreed(recipient))?.type,
  }
}

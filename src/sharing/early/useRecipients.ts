import { useEffect, useEffectEvent, useState } from 'react'
import { date } from '../../core/clock.ts'
import type { EarlySharingOption } from '../../core/records.ts'
import type { ProcessingRun } from '../../processing/ProcessingRun.ts'
import { useConsent } from '../consent/useConsent.ts'

/** Whom the guests name, and whether they have agreed. Only then somebody counts, and is noted with the result at once. */
export function useRecipients(processing: ProcessingRun) {
  // Who is named from the start has agreed before.
  const [before] = useState(processing.named)
  const [recipients, setRecipients] = useState(before)
  const has = (kind: EarlySharingOption['type']) => before.some(({ type }) => type === kind)
  const consents = {
    sms: useConsent('number', has('sms')),
    whatsapp: useConsent('number', has('whatsapp')),
    email: useConsent('email', has('email')),
  }
  const hasAgreed = ({ type }: EarlySharingOption) => consents[type].given
  /** The kind of somebody who waits for a consent. */
  const findUnsettled = (recipients: readonly EarlySharingOption[]) =>
    recipients.find((recipient) => !hasAgreed(recipient))?.type

  function note(recipients: readonly EarlySharingOption[]) {
    const { stage } = processing.getState()
    // Of a result that has failed no note may stay, and a later screen adds to it.
    if (stage === 'working' || stage === 'late' || stage === 'finished') {
      processing.nameRecipients(recipients.filter(hasAgreed))
    }
  }
  const noteAnswers = useEffectEvent(() => note(recipients))
  useEffect(noteAnswers, [consents.sms.given, consents.whatsapp.given, consents.email.given])

  /** Answers who is unsettled then. */
  function change(next: readonly EarlySharingOption[]) {
    setRecipients(next)
    note(next)
    return findUnsettled(next)
  }

  return {
    recipients,
    consents,
    add: (named: Omit<EarlySharingOption, 'id'>) => change([...recipients, { ...named, id: date().getTime() }]),
    remove: (id: number) => change(recipients.filter((recipient) => recipient.id !== id)),
    unsettled: findUnsettled(recipients),
  }
}

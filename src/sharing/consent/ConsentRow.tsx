import { AgreementRow } from '../../session/gates/consent/AgreementRow.tsx'
import type { useConsent } from './useConsent.ts'

type Props = {
  consent: Pick<ReturnType<typeof useConsent>, 'needed' | 'ticked' | 'toggle'>
  /** In place of the event's own text. */
  text?: string
}

/** Asks for a guest's consent, where it is needed. */
export const ConsentRow = ({ consent, text }: Props) =>
  consent.needed && <AgreementRow ticked={consent.ticked} onToggle={consent.toggle} text={text} />

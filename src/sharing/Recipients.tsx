/*
 * Lists the recipients with a button to remove each, and draws nothing while there are none. The
 * list belongs to the parent.
 */
import type { EarlySharingOption } from '../core/records.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { Icon } from '../ui/Icon.tsx'
import css from './Recipients.module.css'

const labels = { sms: 'SHARE_SMS', whatsapp: 'SHARE_WHATSAPP', email: 'SHARE_EMAIL' } as const

type Props = {
  /** Without a type where all of them have the same. */
  recipients: readonly (Pick<EarlySharingOption, 'id' | 'value'> & Partial<EarlySharingOption>)[]
  /**
   * Gets the id, not the value, so the same address may be listed twice and one of them removed.
   */
  onRemove: (id: number) => void
}

/** Whom the guests have named so far. */
export function Recipients({ recipients, onRemove }: Props) {
  const { t } = useTranslation()
  // The comparison matters: a bare `length` of 0 would be drawn as the digit.
  return (
    recipients.length > 0 && (
      <section className={css.recipients}>
        <h2 data-text>{t('SHARING_TO')}</h2>
        <ul>
          {recipients.map(({ type, value, id }) => (
            <li key={id}>
              <span>{type ? `(${t(labels[type])}) ${value}` : value}</span>
              <button type="button" aria-label={t('BTN_DELETE')} onClick={() => onRemove(id)}>
                <Icon name="trash" size={24} />
              </button>
            </li>
          ))}
        </ul>
      </section>
    )
  )
}

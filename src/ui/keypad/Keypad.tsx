import type { Dispatch, SetStateAction } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { GuestButton } from '../guests/GuestButton.tsx'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { DigitKeys } from './DigitKeys.tsx'
import { type CodeKind, type Entry, isFull, lengths, withDigit, withoutLast } from './entry.ts'
import css from './Keypad.module.css'

type Props = {
  kind: CodeKind
  title: string
  /** How the sentence that asks for the code ends. */
  purpose?: string
  entry: Entry
  onType: Dispatch<SetStateAction<Entry>>
  /** The digits can be read. */
  readable?: boolean
  /** Seconds until the next code is looked at. */
  wait: number
  /** No key does anything until then. */
  stopped?: boolean
  onClose: () => void
  /** For codes that are handed over rather than checked. */
  done?: { enabled: boolean; onPress: () => void }
}

/** Fills the screen and takes a code. Real keyboards type too. Who shows it covers what lies beneath. */
export function Keypad({ kind, title, purpose, entry, onType, readable, wait, stopped, onClose, done }: Props) {
  const { t } = useTranslation()
  const full = stopped || isFull(entry, kind)

  function press(key: string) {
    if (stopped) return
    onType((entry) => (key === 'Backspace' ? withoutLast(entry) : withDigit(entry, key, kind)))
  }

  const word = kind === 'pin' ? t('SETTINGS_LOCK_PIN') : t('SETTINGS_APP_PASSCODE').toLowerCase()
  const slots = Array.from({ length: Math.max(lengths[kind].least, entry.digits.length) }, (_, place) => place)

  return (
    <section className={css.keypad} role="dialog" aria-modal="true" aria-label={title}>
      <SettingsHeader title={title} enableClose closeArrow onClose={onClose} />
      <div className={css.body}>
        <p className={css.prompt}>
          {t('SETTINGS_PASSWORD_ENTER')} <b>{word}</b> {purpose}
        </p>
        <div
          className={css.slots}
          data-wrong={entry.wrong || wait > 0 || undefined}
          data-readable={readable || undefined}
          aria-hidden="true"
        >
          {slots.map((place) => (
            <i key={place} data-next={place === entry.digits.length || undefined}>
              {readable ? entry.digits[place] : entry.digits[place] && '*'}
            </i>
          ))}
        </div>
        <output className={css.message}>
          {wait > 0
            ? `${t('SETTINGS_PASSWORD_RETRY')} ${wait} ${t('TYPE_SECONDS')}.`
            : entry.wrong && t('SETTINGS_PASSWORD_INCORRECT')}
        </output>
      </div>
      <div className={css.keys}>
        <DigitKeys full={full} stopped={stopped} onPress={press}>
          {done && (
            <div className={css.done}>
              <GuestButton disabled={!done.enabled} onPress={done.onPress}>
                {t('BTN_DONE')}
              </GuestButton>
            </div>
          )}
        </DigitKeys>
      </div>
    </section>
  )
}

/*
 * Covers the main screen with a countdown, or with a keypad once the operator asks to unlock. The
 * countdown and the right PIN both end in endLockScreen, which clears the lock's settings; locked
 * then turns false and the component renders nothing. usePin holds the typed digits, the wrong
 * tries and the wait, and lives here rather than in the keypad, so closing that loses none of
 * them.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { every } from '../../../core/clock.ts'
import { readPreferences, useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { formatSeconds, isLocked } from '../../../shell/lockTimes.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { type Entry, lengths, noEntry, wrongEntry } from '../../../ui/keypad/entry.ts'
import { Keypad } from '../../../ui/keypad/Keypad.tsx'
import { Tile } from '../../../ui/Tile.tsx'
import css from './LockScreen.module.css'
import { useSecondsLeft } from './useSecondsLeft.ts'

/** Keeps the booth closed until the event begins, or until the operator types the PIN. */
export function LockScreen() {
  const { t } = useTranslation()
  const locked = useFromPreferences(isLocked)
  const startTime = usePreference('idleLockScreenStartTime')
  const [open, setOpen] = useState(false)
  const { entry, setEntry, wait, forget } = usePin(locked && open, endLockScreen)
  const secondsLeft = useSecondsLeft(endLockScreen)
  // A lock that ends with the keypad open must not leave it open for the next lock.
  if (open && !locked) setOpen(false)

  function endLockScreen() {
    dataUploader([
      { key: 'idle_lock_screen', val: false },
      { key: 'idle_lock_screen_pin', val: '' },
      { key: 'idle_lock_screen_start_time', val: '00:00' },
    ])
    // The component may stay mounted, so a later lock must not inherit digits, wrong tries or a
    // wait.
    forget()
  }

  if (!locked) return null
  if (open) {
    return (
      <Keypad
        kind="pin"
        title={t('SETTINGS_LOCK_PIN_TITLE')}
        entry={entry}
        onType={setEntry}
        wait={wait}
        stopped={wait > 0}
        onClose={() => setOpen(false)}
      />
    )
  }
  return (
    <section className={css.closed} role="dialog" aria-modal="true" aria-label={t('LOCK_SCREEN_CLOSED')}>
      <Icon name="clock" className={css.clock} />
      <time className={css.left}>{formatSeconds(secondsLeft)}</time>
      <h1>{t('LOCK_SCREEN_CLOSED')}</h1>
      <p>
        {t('SETTINGS_LOCK_START_TIME')} {startTime}
      </p>
      <div className={css.unlock}>
        <Tile label={t('SETTINGS_LOCK_PIN_UNLOCK')} icon="lock" onPress={() => setOpen(true)} />
      </div>
    </section>
  )
}

/** From then on each wrong PIN closes the keypad for a while. */
const FREE_TRIES = 3
const LOCK_OUT_SECONDS = 10

/** What is typed while the keypad is open. It is kept while the keypad is closed, and so is the lock-out. */
function usePin(open: boolean, unlock: () => void) {
  const [entry, setEntry] = useState<Entry>(noEntry)
  const [wrong, setWrong] = useState(0)
  const [wait, setWait] = useState(0)
  const { digits } = entry

  const check = useEffectEvent((digits: string) => {
    if (!open || !digits) return
    // The PIN is read at the moment of checking and compared after each change of the digits, so a
    // short PIN opens at its last digit without a confirming key.
    if (digits === String(readPreferences().idleLockScreenPin)) return unlock()
    // A shorter entry may still become the PIN, so only a full one counts as wrong.
    if (digits.length < lengths.pin.most) return
    // wrong still holds the tries before this one: it is 3 at the fourth, which starts the wait.
    const stops = wrong >= FREE_TRIES
    setWrong(wrong + 1)
    setEntry(stops ? noEntry : wrongEntry)
    if (stops) setWait(LOCK_OUT_SECONDS)
  })
  useEffect(() => check(digits), [digits])

  // The effect depends on this boolean and not on wait, so one timer runs through all the seconds.
  // It stops when the keypad closes or the wait reaches 0.
  const waits = open && wait > 0
  useEffect(() => (waits ? every(1000, () => setWait((left) => left - 1)) : undefined), [waits])

  function forget() {
    setEntry(noEntry)
    setWrong(0)
    setWait(0)
  }
  return { entry, setEntry, wait, forget }
}

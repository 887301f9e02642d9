import { useEffect, useEffectEvent, useState } from 'react'
import { readPreferences, updatePreferences, usePreference } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { type Entry, lengths, noEntry, wrongEntry } from '../../ui/keypad/entry.ts'
import { Keypad } from '../../ui/keypad/Keypad.tsx'
import { countWrongCode, isPasscode } from './checkPasscode.ts'

/** Without a flag it asks for the event's passcode, and `onDone` means that it was right. */
type Mode =
  | { resetPassword?: boolean; lockScreen?: undefined; webGallerySettings?: undefined; onDone: () => void }
  /** These only take a code: the PIN of the idle lock, or the web gallery's passcode. */
  | { lockScreen: true; resetPassword?: undefined; webGallerySettings?: undefined; onDone: (code: string) => void }
  | { webGallerySettings: true; resetPassword?: undefined; lockScreen?: undefined; onDone: (code: string) => void }

type Props = Mode & { onClose: () => void }

/** The keypad that takes a passcode. Who shows it covers what lies beneath. */
export const Password = ({ show, ...props }: Props & { show: boolean }) => show && <PasswordKeypad {...props} />

function PasswordKeypad({ onClose, ...mode }: Props) {
  const { lockScreen, webGallerySettings, resetPassword } = mode
  const { t } = useTranslation()
  const wait = usePreference('passwordAttemptBlockedTime')
  const [entry, setEntry] = useState<Entry>(noEntry)
  const { digits } = entry
  const kind = lockScreen ? 'pin' : 'passcode'
  const handsOver = lockScreen || webGallerySettings || resetPassword
  const complete = digits.length >= lengths[kind].least

  const title =
    (lockScreen && 'SETTINGS_LOCK_PIN_TITLE') ||
    (webGallerySettings && 'SETTINGS_APP_PASSCODE') ||
    'SETTINGS_PASSWORD_TITLE'

  function confirm() {
    if (mode.lockScreen || mode.webGallerySettings) return mode.onDone(digits)
    if (mode.resetPassword) {
      dataUploader([
        { key: 'passcode', val: digits },
        { key: 'app_protection_mode', val: 'passcode' },
      ])
    } else if (isPasscode(digits, readPreferences().passcode)) updatePreferences({ passwordAttemps: 0 })
    else {
      setEntry(wrongEntry)
      return updatePreferences(countWrongCode)
    }
    mode.onDone()
  }

  // What was typed during a lock-out is looked at after its next change.
  const check = useEffectEvent((digits: string) => {
    if (!handsOver && digits.length === lengths.passcode.most && !readPreferences().passwordAttemptBlockedTime)
      confirm()
  })
  useEffect(() => check(digits), [digits])

  return (
    <Keypad
      kind={kind}
      title={t(title)}
      purpose={lockScreen || webGallerySettings ? undefined : t('SETTINGS_PASSCODE_MANAGE_EVENT')}
      entry={entry}
      onType={setEntry}
      readable={resetPassword}
      wait={wait}
      onClose={onClose}
      done={handsOver ? { enabled: complete && (lockScreen || wait <= 0), onPress: confirm } : undefined}
    />
  )
}

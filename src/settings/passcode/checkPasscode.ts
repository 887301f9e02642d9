import type { Preferences } from '../../core/preferences.ts'

/** From then on each wrong code in a row closes the keypad for a while. */
const FREE_TRIES = 5
const LOCK_OUT_SECONDS = 10

/** Whether something keeps guests out of the menu, and of all that is as good as the menu. */
export const isProtected = ({ qrRequired, passwordRequired }: Readonly<Preferences>) => qrRequired || passwordRequired

/** Whether the digits are the passcode. Older records hold it as a number, so zeros in front don't count. */
export function isPasscode(digits: string, passcode: Preferences['passcode']) {
  const stored = String(passcode ?? '').trim()
  return passcode !== 0 && /^\d+$/.test(stored) && Number(stored) === Number(digits)
}

/** What a wrong code leaves in the preferences. */
export const countWrongCode = ({ passwordAttemps: before }: Readonly<Preferences>): Partial<Preferences> => ({
  passwordAttemps: before + 1,
  ...(before >= FREE_TRIES && { passwordAttemptBlockedTime: LOCK_OUT_SECONDS }),
})

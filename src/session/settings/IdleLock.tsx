/*
 * Wraps a settings page with the sheet for the idle lock, a wheel for its start time and a pad for
 * its PIN. What is typed or chosen stays in local state, in front of the stored values, until
 * "Done" passes it to dataUploader; closing drops it. A single state says which input is open, so
 * the wheel and the pad never show together.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { usePreference } from '../../core/preferences.ts'
import { getTimeString, isTimeString } from '../../core/values/dates.ts'
import { twoDigits } from '../../core/values/numbers.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { Password } from '../../settings/passcode/Password.tsx'
import { Covered } from '../../ui/Covered.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

type Props = {
  show: boolean
  onClose: () => void
  /** The page beneath. */
  children: ReactNode
}

/**
 * The count itself is left out: 24 gives the hours 0 to 23.
 */
const numbers = (count: number) => Array.from({ length: count }, (_, number) => twoDigits(number))
const hoursAndMinutes = [numbers(24), numbers(60)] as const

/** What a lock that was reset has. Midnight can still be chosen. */
const NO_TIME = '00:00'

/** The sheet that closes the booth until its event begins. Nothing counts before "Done". */
export function IdleLock({ show, onClose, children }: Props) {
  const { t } = useTranslation()
  const locked = usePreference('idleLockScreen')
  const storedPin = usePreference('idleLockScreenPin')
  const startTime = usePreference('idleLockScreenStartTime')
  const storedTime = isTimeString(startTime) && startTime !== NO_TIME ? startTime : undefined

  const [typedPin, setTypedPin] = useState('')
  const [chosenTime, setChosenTime] = useState('')
  const [asked, setAsked] = useState<'pin' | { timeFrom: string }>()
  // An empty entry falls back to what is stored, so "Done" works at once when the lock was set
  // before. A midnight picked on the wheel counts, since "00:00" is ruled out just for the stored
  // time.
  const pin = typedPin || storedPin
  const time = chosenTime || storedTime

  function close() {
    setTypedPin('')
    setChosenTime('')
    setAsked(undefined)
    onClose()
  }

  // The lock can be ended elsewhere too.
  const follow = useEffectEvent(close)
  // This also runs on mount while the lock is off, so onClose must bear a call with nothing open.
  // The effect event calls the newest close without becoming a dependency.
  useEffect(() => {
    if (!locked) follow()
  }, [locked])

  // The parameters hide the pin and time above, which lets a reset pass its own values.
  function save(on: boolean, pin: string, time: string) {
    dataUploader([
      { key: 'idle_lock_screen', val: on },
      { key: 'idle_lock_screen_pin', val: pin },
      { key: 'idle_lock_screen_start_time', val: time },
    ])
    close()
  }

  // The pad stands outside Covered, because that covers the page and the sheet for as long as the
  // PIN is asked for.
  return (
    <>
      <Covered when={asked === 'pin'}>
        {children}
        <SettingsBottomSheet
          lockScreen
          show={show}
          title={t('SETTINGS_LOCK_TITLE')}
          onClose={close}
          lockOptions={[
            {
              title: t('SETTINGS_LOCK_START_TIME'),
              value: time ?? t('SETTINGS_LOCK_SET_TIME'),
              // The starting time is fixed at the tap, so the wheel doesn't move when a minute
              // passes.
              onPress: () => setAsked({ timeFrom: storedTime ?? getTimeString() }),
            },
            {
              title: t('SETTINGS_LOCK_PIN_UNLOCK'),
              value: pin || t('SETTINGS_LOCK_PIN_CONDITIONS'),
              icon: true,
              onPress: () => setAsked('pin'),
            },
          ]}
          lockButtons={[
            { title: t('BTN_RESET'), onPress: () => save(false, '', NO_TIME) },
            { title: t('BTN_DONE'), disabled: !pin || !time, onPress: () => pin && time && save(true, pin, time) },
          ]}
        />
        <SettingsBottomSheet
          doubleScrollWheel
          show={typeof asked === 'object'}
          title={t('SETTINGS_LOCK_START_TIME')}
          options={hoursAndMinutes}
          value={typeof asked === 'object' ? asked.timeFrom : ''}
          onConfirm={setChosenTime}
          onClose={() => setAsked(undefined)}
        />
      </Covered>
      <Password
        show={asked === 'pin'}
        lockScreen
        onDone={(code) => {
          // This only holds the code. The sheet's own "Done" stores it.
          setTypedPin(code)
          setAsked(undefined)
        }}
        onClose={() => setAsked(undefined)}
      />
    </>
  )
}

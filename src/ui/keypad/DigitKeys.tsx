import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../Icon.tsx'
import { useHeldKey } from '../touch/useHeldKey.ts'
import css from './DigitKeys.module.css'

type Props = {
  /** Receives a digit, or "Backspace". */
  onPress: (key: string) => void
  /** Takes no more digits. */
  full?: boolean
  stopped?: boolean
  /** Below the last row. */
  children?: ReactNode
}

/** The ten digits, for fingers and for real keyboards. */
export const DigitKeys = ({ onPress, full, stopped, children }: Props) => (
  <div ref={useRealKeys(onPress)} className={css.pad}>
    {[...'1234567890'].map((digit) => (
      <button key={digit} type="button" disabled={full} onClick={() => onPress(digit)}>
        {digit}
      </button>
    ))}
    <DeleteKey disabled={stopped} onPress={() => onPress('Backspace')} />
    {children}
  </div>
)

function DeleteKey({ disabled, onPress }: { disabled?: boolean; onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <button
      type="button"
      aria-label={t('BTN_DELETE')}
      disabled={disabled}
      {...useHeldKey(onPress)}
      // Screen readers press without a pointer.
      onClick={({ detail }) => detail === 0 && onPress()}
    >
      <Icon name="backspace" />
    </button>
  )
}

/** Digits and Backspace of a real keyboard, as long as nothing lies over the keypad. */
function useRealKeys(press: (key: string) => void) {
  const keypad = useRef<HTMLDivElement>(null)
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const { key, repeat, ctrlKey, altKey, metaKey, target } = event
    const isElsewhere = target instanceof HTMLInputElement || keypad.current?.closest('[inert]')
    if (repeat || ctrlKey || altKey || metaKey || isElsewhere) return
    if (/^(\d|Backspace)$/.test(key)) press(key)
  })
  useEffect(() => {
    const listener = (event: KeyboardEvent) => onKey(event)
    window.addEventListener('keydown', listener)
    return () => window.removeEventListener('keydown', listener)
  }, [])
  return keypad
}

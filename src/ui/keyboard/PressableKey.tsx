import { useEffect, useRef } from 'react'
import { after, every } from '../../core/clock.ts'
import { Icon, type IconName } from '../Icon.tsx'
import css from './PressableKey.module.css'

type Props = {
  text?: string
  icon?: IconName
  /** What the key does, for those who can't see its icon. */
  label?: string
  onPress: () => void
  /** Once, however long the finger stays; or when it has left, since a closed keyboard would pass the tap on. */
  acts?: 'once' | 'released'
  small?: boolean
  large?: boolean
  active?: boolean
}

/** A finger that stays on a key for so long wants more of it. */
const HOLD = 500
const REPEAT = 50

/** A key of an on-screen keyboard. The text field keeps its cursor while a finger is on it. */
export function PressableKey({ text, icon, label, onPress, acts, small, large, active }: Props) {
  const stop = useRef(() => {})
  const release = () => stop.current()
  useEffect(() => () => stop.current(), [])

  function press() {
    release()
    onPress()
    if (acts) return
    stop.current = after(HOLD, () => {
      stop.current = every(REPEAT, onPress)
    })
  }

  return (
    <button
      type="button"
      tabIndex={-1}
      aria-label={label}
      className={css.key}
      data-size={small ? 'small' : large ? 'large' : undefined}
      data-active={active || undefined}
      onPointerDown={acts === 'released' ? undefined : press}
      onPointerUp={release}
      onPointerLeave={release}
      onPointerCancel={release}
      onMouseDown={(event) => event.preventDefault()}
      // Screen readers press without a pointer.
      onClick={({ detail }) => (detail === 0 || acts === 'released') && onPress()}
    >
      <span className={css.face} data-word={(text && text.length > 1) || undefined}>
        {icon ? <Icon name={icon} /> : text}
      </span>
    </button>
  )
}

import { useState } from 'react'
import type { IconName } from '../Icon.tsx'
import css from './CustomKeyboard.module.css'
import { type KeyboardLayout, letters } from './layouts.ts'
import { PressableKey } from './PressableKey.tsx'

type Props = {
  addLetter: (letter: string) => void
  removeLetter: () => void
  moveBack: () => void
  moveForward: () => void
  layout?: KeyboardLayout
}

/** The booth's own keyboard, for screens without a real one. `useTyping` connects it with a text field. */
export function CustomKeyboard({ addLetter, removeLetter, moveBack, moveForward, layout = letters }: Props) {
  const [shift, setShift] = useState(false)
  const { rows, small } = layout

  const actions: Record<string, { icon: IconName; label: string; active?: boolean; onPress: () => void }> = {
    shift: { icon: 'shift', label: 'Shift', active: shift, onPress: () => setShift(!shift) },
    delete: { icon: 'backspace', label: 'Delete', onPress: removeLetter },
    back: { icon: 'cursor_left', label: 'Cursor left', active: true, onPress: moveBack },
    forward: { icon: 'cursor_right', label: 'Cursor right', active: true, onPress: moveForward },
  }

  function drawKey(key: string) {
    if (!key) return <span key="free" className={css.free} />
    if (key === 'space') return <PressableKey key={key} large text="Space" onPress={() => addLetter(' ')} />
    const action = actions[key]
    if (action) return <PressableKey key={key} small={small} {...action} />
    const letter = shift ? key.toLocaleUpperCase() : key
    return <PressableKey key={key} small={small} text={letter} onPress={() => addLetter(letter)} />
  }

  return (
    <div className={`${css.keyboard} ${small ? '' : css.pad}`}>
      {rows.map((row) => (
        <div key={row.join()} className={css.row}>
          {row.map(drawKey)}
        </div>
      ))}
    </div>
  )
}

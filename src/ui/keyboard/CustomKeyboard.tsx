/*
 * Draws the rows of a layout and turns each key name into a gap, the space bar, an action or a
 * letter. It holds just the shift state and the page on show; the text and the cursor belong to
 * the caller, who is told of each press through callbacks. Letters and blanks go through one
 * function, which also leads back from the accents.
 */
import { type ComponentProps, useEffect, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import css from './CustomKeyboard.module.css'
import { type KeyboardLayout, letters } from './layouts.ts'
import { PressableKey } from './PressableKey.tsx'

type Props = {
  addLetter: (letter: string) => void
  removeLetter: () => void
  moveBack: () => void
  moveForward: () => void
  /** These two have their keys in some layouts only. */
  enter?: () => void
  hide?: () => void
  layout?: KeyboardLayout
  /** A sentence begins. Shift is pressed by itself until its first letter stands there. */
  capital?: boolean
}

const nothing = () => {}

/** The booth's own keyboard, for screens without a real one. `typeInto` connects it with a text field. */
export function CustomKeyboard({
  layout = letters,
  enter = nothing,
  hide = nothing,
  capital = false,
  ...typing
}: Props) {
  const { t } = useTranslation()
  const [shift, setShift] = useState(capital)
  // Runs when capital changes, not after each letter. Shift pressed by hand therefore stays on
  // until it is pressed again or capital changes.
  useEffect(() => setShift(capital), [capital])
  const [page, setPage] = useState<'symbols' | 'accents'>()
  const { small } = layout
  // A layout that lacks the chosen page goes on showing its normal rows.
  const rows = (page && layout[page]) ?? layout.rows

  // Looked up by the names that layouts use for their keys. Keys without acts are the ones that
  // may repeat while held: delete and the two cursor keys.
  const actions: Record<string, ComponentProps<typeof PressableKey>> = {
    shift: { icon: 'shift', label: t('LABEL_SHIFT'), active: shift, acts: 'once', onPress: () => setShift(!shift) },
    symbols: {
      text: page ? 'abc' : '!?#',
      label: t(page ? 'LABEL_LETTERS' : 'LABEL_SYMBOLS'),
      active: true,
      acts: 'once',
      // From the accents, too, this leads to the letters, since any open page is closed first.
      onPress: () => setPage(page ? undefined : 'symbols'),
    },
    accents: { text: 'éñ', label: t('LABEL_ACCENTS'), active: true, acts: 'once', onPress: () => setPage('accents') },
    delete: { icon: 'backspace', label: t('BTN_DELETE'), onPress: typing.removeLetter },
    back: { icon: 'cursor_left', label: t('LABEL_CURSOR_LEFT'), active: true, onPress: typing.moveBack },
    forward: { icon: 'cursor_right', label: t('LABEL_CURSOR_RIGHT'), active: true, onPress: typing.moveForward },
    enter: { icon: 'enter', label: t('LABEL_ENTER'), active: true, acts: 'released', onPress: enter },
    hide: { icon: 'arrow_down', label: t('LABEL_HIDE_KEYBOARD'), active: true, acts: 'released', onPress: hide },
  }

  function type(letter: string) {
    typing.addLetter(letter)
    // Accents come one at a time, and after a blank comes a word.
    if (page === 'accents' || letter === ' ') setPage(undefined)
  }

  // The order matters: names like "space" or "shift" must be caught before the last line, which
  // would type them out as text.
  function drawKey(key: string, place: number) {
    // Several gaps in a row share the same empty name, so their place serves as the React key. The
    // other names must be unique within their row.
    if (!key) return <span key={place} className={css.free} />
    if (key === 'space') return <PressableKey key={key} large text={t('KEYBOARD_SPACE')} onPress={() => type(' ')} />
    const action = actions[key]
    if (action) return <PressableKey key={key} small={small} {...action} />
    const letter = shift ? key.toLocaleUpperCase() : key
    return <PressableKey key={key} small={small} text={letter} onPress={() => type(letter)} />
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
